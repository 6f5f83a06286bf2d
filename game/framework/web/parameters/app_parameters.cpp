/*
 * Supplies values about the app, asking the platform facts, the environment check or the clock on
 * each call and keeping nothing itself. The registrations at the end let the data of an address
 * name a class in full, as in Zorv.General.Parameters.ParameterDevMode.
 */
#include "game/framework/web/parameters/app_parameters.h"

#include "engine/platform/app_facts.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/logging/environment_detection.h"
#include "game/framework/time/time_helper.h"

namespace Zorv::General::Parameters {

std::string ParameterAppBundleId::Value() { return engine::Platform::Get<engine::AppFacts>().bundleId; }

std::string ParameterAppName::Value() { return engine::Platform::Get<engine::AppFacts>().productName; }

// Lower-cases the name and then puts underscores for spaces: Idle Mine becomes idle_mine. Other
// punctuation is left as it is.
std::string ParameterAppNameSnakeCase::Value() {
  return engine::Replace(engine::ToLower(engine::Platform::Get<engine::AppFacts>().productName), " ", "_");
}

std::string ParameterAppVersion::Value() { return engine::Platform::Get<engine::AppFacts>().appVersion; }

std::string ParameterBuildVersion::Value() { return engine::Platform::Get<engine::AppFacts>().appVersion; }

bool ParameterDevMode::Value() { return Debugging::EnvironmentDetection::IsDevelopment(); }

// Read anew on each call, so calls in different seconds give different numbers.
int ParameterTimestamp::Value() { return Timing::TimeHelper::GetCurrentUnixTime(); }

static const engine::Registered<ParameterAppBundleId> registeredAppBundleId;
static const engine::Registered<ParameterAppName> registeredAppName;
static const engine::Registered<ParameterAppNameSnakeCase> registeredAppNameSnakeCase;
static const engine::Registered<ParameterAppVersion> registeredAppVersion;
static const engine::Registered<ParameterBuildVersion> registeredBuildVersion;
static const engine::Registered<ParameterDevMode> registeredDevMode;
static const engine::Registered<ParameterTimestamp> registeredTimestamp;

}  // namespace Zorv::General::Parameters
