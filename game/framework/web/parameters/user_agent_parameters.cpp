// The browser's user agent as a parameter.
#include "engine/types/describe.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/framework/web/user_agent_helper.h"

namespace Zorv::Web {

class ParameterUserAgent : public General::Parameters::ReadyParameter<std::string> {
 public:
  std::string Value() override { return UserAgentHelper::GetAndroidUserAgent(); }

 protected:
  std::string GetKey() const override { return "userAgent"; }
};
static const engine::Registered<ParameterUserAgent> registered;

// The same on every device that the game runs on; data may name either.
class ParameterUserAgentForceMobile : public ParameterUserAgent {};
static const engine::Registered<ParameterUserAgentForceMobile> registeredForceMobile;

}  // namespace Zorv::Web
