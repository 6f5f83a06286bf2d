/*
 * Puts together the user agent text from facts about the app and the device, preferring the
 * system's own text on Android.
 */
#include "game/framework/web/user_agent_helper.h"

#include "engine/platform/app_facts.h"

namespace Zorv::Web {

// Needs no choice of platform here, because the Android method tests the platform itself and uses
// the fallback elsewhere.
std::string UserAgentHelper::GetUserAgent() { return GetAndroidUserAgent(); }

std::string UserAgentHelper::GetAndroidUserAgent() {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  const bool hasProperty = facts.platform == engine::RuntimePlatform::Android && !facts.httpAgent.empty();
  return hasProperty ? facts.httpAgent : GetFallbackUserAgent();
}

std::string UserAgentHelper::GetIOSUserAgent() { return GetFallbackUserAgent(); }

std::string UserAgentHelper::GetFallbackUserAgent() {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  return facts.engineName + "/" + facts.engineVersion + " (" + facts.operatingSystem + "; " + facts.deviceModel + ")";
}

}  // namespace Zorv::Web
