/*
 * Builds the JSON fields that describe who sends a request, and offers helpers for adding optional
 * text and for stamping the time.
 */
#include "game/adverts/ovaro/ovaro_fields.h"

#include "engine/platform/app_facts.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/ovaro/ovaro.h"

namespace Zorv::Adverts::OvaroFields {

using engine::Json;

Json::Object Sender(const std::optional<std::string>& userId, const std::string& platform) {
  const auto& app = engine::Platform::Get<engine::AppFacts>();
  // The key is present even without a user id and then holds a default Json value, so the order of
  // the fields is the same for each sender.
  return {{"user_id", userId ? Json(*userId) : Json()},
          {"platform", platform},
          {"package_name", app.bundleId},
          {"app_version", app.appVersion},
          {"sdk_version", Ovaro::Version},
          {"os_version", app.operatingSystem},
          {"device_type", engine::EnumName(app.deviceKind)},
          {"device_model", app.deviceModel},
          {"ram_available_mb", app.memoryMegabytes}};
}

void SetUnlessBlank(Json& fields, std::string_view key, const std::string& text) {
  if (!engine::IsBlank(text)) fields.Set(key, text);
}

std::int64_t UnixMillisecondsNow() {
  // The division leaves out whatever is smaller than one millisecond.
  return (engine::Time::UtcNow() - engine::DateTime::UnixEpoch()).Ticks() / engine::TimeSpan::kTicksPerMillisecond;
}

}  // namespace Zorv::Adverts::OvaroFields
