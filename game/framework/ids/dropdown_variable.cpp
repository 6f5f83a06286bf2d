/*
 * Lets ids be read as text and loaded from data, keeping an unset id distinct from an empty one.
 */
#include "game/framework/ids/dropdown_variable.h"

#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace Zorv::Helper {

const std::string& DropdownVariable::Value() const {
  // Static, so the reference returned for an unset id stays valid after the call.
  static const std::string none;
  return value ? *value : none;
}

void DropdownVariable::Describe(engine::TypeOf<DropdownVariable>& type) {
  type.Field("value", &DropdownVariable::value).ShortForm([](DropdownVariable& id, const engine::Json& json) {
    id = json.IsNull() ? DropdownVariable() : DropdownVariable(json.AsText());
  });
}
static const engine::Registered<DropdownVariable> registered;

}  // namespace Zorv::Helper
