#include "game/framework/web/parameters/parameter_value_info.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Zorv::Web {

bool ParameterValueInfo::ValidOnCurrentPlatform() const {
  const engine::RuntimePlatform current = engine::Platform::Get<engine::AppFacts>().platform;
  return !limitToPlatforms || std::ranges::count(limitedToPlatforms, current) > 0;
}

void ParameterValueInfo::Describe(engine::TypeOf<ParameterValueInfo>& type) {
  type.Field("limitToPlatforms", &ParameterValueInfo::limitToPlatforms)
      .Field("limitedToPlatforms", &ParameterValueInfo::limitedToPlatforms);
}

void ParameterValueInfoString::Describe(engine::TypeOf<ParameterValueInfoString>& type) {
  type.Base<ParameterValueInfo>().Field("parameterValue", &ParameterValueInfoString::parameterValue);
}

void ParameterValueInfoParameterClass::Describe(engine::TypeOf<ParameterValueInfoParameterClass>& type) {
  type.Base<ParameterValueInfo>().Field("parameterType", &ParameterValueInfoParameterClass::parameterType);
}

}  // namespace Zorv::Web
