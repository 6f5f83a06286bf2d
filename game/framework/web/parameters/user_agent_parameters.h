// The browser's user agent as a parameter.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::Web {

class ParameterUserAgent : public General::Parameters::ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "userAgent"; }
};

// The same on every device that the game runs on; data may name either.
class ParameterUserAgentForceMobile : public ParameterUserAgent {};

}  // namespace Zorv::Web
