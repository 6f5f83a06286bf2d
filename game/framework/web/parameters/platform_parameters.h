// The platform's name as a parameter, in the spellings that services want.
#pragma once

#include <map>

#include "engine/platform/app_facts.h"
#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

// A platform that its lookup lacks is "Unknown".
class ParameterAppPlatform : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  using Lookup = std::map<engine::RuntimePlatform, std::string>;

  std::string GetKey() const override { return "platform"; }
  virtual engine::RuntimePlatform GetPlatform() const;
  virtual Lookup CreatePlatformStringLookup() const;

 private:
  Lookup lookup;
};

class ParameterAppPlatformLowerCase : public ParameterAppPlatform {
 protected:
  Lookup CreatePlatformStringLookup() const override;
};

// Of the platform that the game was built for.
class ParameterAppPlatformBuildLowerCase : public ParameterAppPlatformLowerCase {
 protected:
  engine::RuntimePlatform GetPlatform() const override;
};

}  // namespace Zorv::General::Parameters
