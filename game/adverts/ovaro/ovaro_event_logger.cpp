/*
 * Sends each advert event to the ad-revenue service as JSON, and hands on the configuration that
 * the answer may hold. LogEvent completes the event's fields with the sender, times, session and
 * configuration id, then starts a routine that posts the text and waits for the answer. The caller
 * doesn't wait. Its handler is called only if the request succeeds and the answer can be read as a
 * configuration.
 */
#include "game/adverts/ovaro/ovaro_event_logger.h"

#include "engine/net/http.h"
#include "engine/scene/routine.h"
#include "engine/text/strings.h"
#include "game/adverts/ovaro/ovaro.h"
#include "game/adverts/ovaro/ovaro_fields.h"
#include "game/adverts/ovaro/ovaro_internal.h"
#include "game/adverts/ovaro/ovaro_remote_config_fetcher.h"

namespace Zorv::Adverts {
namespace {

using engine::Json;
using OvaroFields::SetUnlessBlank;

constexpr double kTimeoutSeconds = 5;

// Takes its arguments by value because it goes on after LogEvent has returned, when references
// could dangle.
engine::Routine PostEvent(std::string url, std::string body, engine::Action<OvaroAdUnitsConfig> onConfigUpdated) {
  const engine::HttpCall call =
      engine::Http::Send({std::move(url), kTimeoutSeconds, std::move(body), "application/json"});
  co_await engine::Until([&call] { return call->IsDone(); });
  // There is no second attempt, and the handler isn't called.
  if (!call->Succeeded()) co_return Ovaro::Log("Event log failed: " + call->error);
  if (const auto config = OvaroEventLogger::TryParseConfigUpdateResponse(call->body)) onConfigUpdated(*config);
}

}  // namespace

// The address and platform are settled here, while the providers are kept for later. The address
// is read through this->config, since the parameter has already been moved from.
OvaroEventLogger::OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, TextProvider configIdProvider,
                                   TimestampProvider initializationTimestampProvider, TextProvider sessionIdProvider)
    : config(std::move(config)),
      eventUrl(OvaroAddress(this->config->BaseUrl(), "/event")),
      platform(Ovaro::GetPlatformName()),
      configIdProvider(std::move(configIdProvider)),
      initializationTimestampProvider(std::move(initializationTimestampProvider)),
      sessionIdProvider(std::move(sessionIdProvider)) {}

OvaroEventLogger::OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, TextProvider configIdProvider)
    : OvaroEventLogger(std::move(config), std::move(configIdProvider), &Ovaro::InitializationTimestamp,
                       &Ovaro::SessionId) {}

OvaroEventLogger::OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, const std::string& configId)
    : OvaroEventLogger(std::move(config), [configId] { return configId; }) {}

// The body is built before the routine starts, so it shows the state at the time of the event and
// not of the answer.
void OvaroEventLogger::LogEvent(const Json& eventData, engine::Action<OvaroAdUnitsConfig> onConfigUpdated) {
  OvaroInternal::Instance().StartRoutine(PostEvent(eventUrl, BuildPayloadJson(eventData), std::move(onConfigUpdated)));
}

std::string OvaroEventLogger::BuildPayloadJson(const Json& eventData) const {
  Json body = eventData;
  std::erase_if(body.Members(), [](const Json::Member& field) { return engine::IsBlank(field.name); });
  for (const auto& [key, value] : OvaroFields::Sender(config->UserId, platform)) body.Set(key, value);
  body.Set("event_timestamp", OvaroFields::UnixMillisecondsNow());
  // A missing provider is checked first, because calling an empty std::function throws.
  if (const auto start = initializationTimestampProvider ? initializationTimestampProvider() : std::nullopt) {
    body.Set("initialization_timestamp", *start);
  }
  if (sessionIdProvider) SetUnlessBlank(body, "session_id", sessionIdProvider());
  SetUnlessBlank(body, "mediation_country", Ovaro::GetMediationCountry());
  if (configIdProvider) SetUnlessBlank(body, "config_id", configIdProvider());
  return body.Print(Json::Style::Standard);
}

// Answers are read by the same parser as the remote configuration, so both must have the same
// form.
std::optional<OvaroAdUnitsConfig> OvaroEventLogger::TryParseConfigUpdateResponse(std::string_view payload) {
  return OvaroRemoteConfigFetcher::TryParseRemoteConfig(payload);
}

}  // namespace Zorv::Adverts
