// Query parameters that an address carries only on some platforms.
#pragma once

#include <vector>

#include "engine/platform/app_facts.h"
#include "game/framework/web/parameters/dropdown_parameter.h"

namespace Zorv::Web {

class ParameterValueInfo {
 public:
  bool LimitToPlatforms() const { return limitToPlatforms; }
  const std::vector<engine::RuntimePlatform>& LimitedToPlatforms() const { return limitedToPlatforms; }
  bool ValidOnCurrentPlatform() const;

  static void Describe(engine::TypeOf<ParameterValueInfo>& type);

 private:
  bool limitToPlatforms = false;
  std::vector<engine::RuntimePlatform> limitedToPlatforms;
};

class ParameterValueInfoString : public ParameterValueInfo {
 public:
  const std::string& ParameterValue() const { return parameterValue; }

  static void Describe(engine::TypeOf<ParameterValueInfoString>& type);

 private:
  std::string parameterValue;
};

class ParameterValueInfoParameterClass : public ParameterValueInfo {
 public:
  // The class name.
  const std::string& ParameterType() const { return parameterType.Value(); }

  static void Describe(engine::TypeOf<ParameterValueInfoParameterClass>& type);

 private:
  General::Parameters::DropdownParameter parameterType;
};

}  // namespace Zorv::Web
