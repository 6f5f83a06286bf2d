#include "game/framework/web/parameters/dropdown_parameter.h"

#include "engine/types/describe.h"

namespace Zorv::General::Parameters {

void DropdownParameter::Describe(engine::TypeOf<DropdownParameter>& type) {
  type.Base<DropdownVariable>().Field("remoteKey", &DropdownParameter::remoteKey);
}

}  // namespace Zorv::General::Parameters
