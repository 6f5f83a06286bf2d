#include "game/framework/web/parameters/user_agent_parameters.h"

#include "engine/types/describe.h"
#include "game/framework/web/user_agent_helper.h"

namespace Zorv::Web {

std::string ParameterUserAgent::Value() { return UserAgentHelper::GetAndroidUserAgent(); }

static const engine::Registered<ParameterUserAgent> registered;
static const engine::Registered<ParameterUserAgentForceMobile> registeredForceMobile;

}  // namespace Zorv::Web
