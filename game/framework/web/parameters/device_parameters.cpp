/*
 * Derives values about the device from the platform facts on each call. The system's description
 * is offered in three forms: whole, cut at the first slash without the Android prefix, and as the
 * leading Android number. Android OS 7.1.2 / API-25 thus gives the whole text, 7.1.2 and 7.
 */
#include "game/framework/web/parameters/device_parameters.h"

#include "engine/platform/app_facts.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::General::Parameters {

std::string OSVersionHelper::GetOSVersionFull() {
  // Static, so the pattern is built once. The digits end at the first point, which leaves only the
  // major version.
  static const engine::Regex kAndroidVersion("Android OS ([0-9]+)");
  const std::string& description = engine::Platform::Get<engine::AppFacts>().operatingSystem;
  const auto match = kAndroidVersion.FirstMatch(description);
  return match ? match->groups.at(0) : description;
}

std::string ParameterDeviceId::Value() { return engine::Platform::Get<engine::AppFacts>().deviceId; }

std::string ParameterDeviceModel::Value() { return engine::Platform::Get<engine::AppFacts>().deviceModel; }

std::string ParameterDeviceType::Value() {
  const engine::RuntimePlatform built = Helper::PlatformHelper::BuildRuntimePlatform();
  // Phones get fixed lower-case names according to the build platform. The fallback below uses the
  // platform in the app facts and the enumeration's own spelling.
  if (built == engine::RuntimePlatform::Android) return "android";
  if (built == engine::RuntimePlatform::IPhone) return "iphone";
  return engine::EnumName(engine::Platform::Get<engine::AppFacts>().platform);
}

std::string ParameterOS::Value() { return engine::Platform::Get<engine::AppFacts>().operatingSystem; }

std::string ParameterOSVersion::Value() {
  const std::string rest = engine::Replace(engine::Platform::Get<engine::AppFacts>().operatingSystem, "Android OS", "");
  // Without a slash, find gives npos and substr keeps the whole text, so a description such as iOS
  // 17.2 passes through unchanged.
  return engine::Trim(rest.substr(0, rest.find('/')));
}

std::string ParameterOSVersionFull::Value() { return OSVersionHelper::GetOSVersionFull(); }

static const engine::Registered<ParameterDeviceId> registeredDeviceId;
static const engine::Registered<ParameterDeviceModel> registeredDeviceModel;
static const engine::Registered<ParameterDeviceType> registeredDeviceType;
static const engine::Registered<ParameterOS> registeredOS;
static const engine::Registered<ParameterOSVersion> registeredOSVersion;
static const engine::Registered<ParameterOSVersionFull> registeredOSVersionFull;

}  // namespace Zorv::General::Parameters
