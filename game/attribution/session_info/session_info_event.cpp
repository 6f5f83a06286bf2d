/*
 * Gathers the values of the "session_info" event and sends it once. The first new session creates
 * the parameters, and each is given TrySendEvent to call when its value changes. The event leaves
 * as soon as no value is awaited, or else when the timeout runs out that starts after the privacy
 * requests. Both ways end in SendEventData, and the flags in the shared State keep the work from
 * being done twice.
 */
#include "game/attribution/session_info/session_info_event.h"

#include <algorithm>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/new_session_detector.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"
#include "game/framework/web/parameters/app_parameters.h"
#include "game/framework/web/parameters/device_parameters.h"
#include "game/framework/web/parameters/platform_parameters.h"

namespace Zorv::Analytics::SessionInfo {

// The zone's standard offset, without a sign.
class ParameterUtcOffset : public General::Parameters::ReadyParameter<std::string> {
 public:
  // Five hours ahead of UTC and five hours behind it both read 05:00:00.
  std::string Value() override { return engine::Time::StandardUtcOffset().ToString(R"(hh\:mm\:ss)"); }

 private:
  std::string GetKey() const override { return "utcOffset"; }
};
static const engine::Registered<ParameterUtcOffset> registered;

namespace {

using namespace General::Parameters;
using Parameters = SessionInfoExternalParameterSource::Parameters;
using Privacy::PrivacyManager;
using Timing::TimeCallbackHandler;

struct State {
  // Set by the first new session and not cleared here, so a later session of the same run starts
  // nothing.
  bool isCompilingEvent = false;
  bool hasSentEvent = false;
  Parameters parameters;
  engine::Guid timeout;
};
constinit engine::Static<State> state;

Parameters CreateParameters() {
  // The order here is the order in the event: these four first, then the values of each source in
  // turn.
  Parameters parameters{std::make_shared<ParameterUtcOffset>(), std::make_shared<ParameterAppPlatform>(),
                        std::make_shared<ParameterOS>(), std::make_shared<ParameterAppVersion>()};
  for (const auto& source : Helper::AssemblyHelper::CreateInstancesOf<SessionInfoExternalParameterSource>()) {
    std::ranges::copy(source->CreateParameters(), std::back_inserter(parameters));
  }
  return parameters;
}

void SendEventData() {
  // The flag is set before anything is sent, so a call that comes in the middle of the sending
  // returns at once.
  if (std::exchange(state->hasSentEvent, true)) return;
  TimeCallbackHandler::CancelCallback(state->timeout);

  EventParameters pairs;
  for (const auto& parameter : state->parameters) {
    // Only a missing key leaves a parameter out. One whose value has not come by the timeout is
    // still sent, with what ValueObject() gives.
    if (parameter->Key().empty()) continue;
    std::visit([&](const auto& value) { pairs.push_back({parameter->Key(), value}); }, parameter->ValueObject());
  }
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventSessionInfo(std::move(pairs)));
  EventHandlerSessionInfo::SentEventAction().Raise();
}

void TrySendEvent() {
  const auto isAwaited = [](const auto& parameter) {
    // A parameter that does not fill by itself never holds the event up.
    return !parameter->HasParameter() && parameter->WillPopulateAutomaticallyFromStart();
  };
  if (std::ranges::none_of(state->parameters, isAwaited)) SendEventData();
}

void StartTimeout() {
  // All values may have come before the privacy flow ended; no timeout is needed then.
  if (state->hasSentEvent) return;
  state->timeout =
      TimeCallbackHandler::CallbackAfterUnscaledTime(EventHandlerSessionInfo::EventSendTimeout, &SendEventData);
}

void StartCompileAndSendEvent() {
  if (std::exchange(state->isCompilingEvent, true)) return;
  state->parameters = CreateParameters();
  // The list is complete before the first parameter starts, because a call back to TrySendEvent
  // looks at all of them.
  for (const auto& parameter : state->parameters) parameter->Initialize(&TrySendEvent, "");
  // Covers the case that nothing is awaited and no parameter calls back.
  TrySendEvent();
  PrivacyManager::EnsureRequestsComplete(&StartTimeout);
}

void Initialize() { Lifecycle::NewSessionDetector::DetectedNewSessionAction() += &StartCompileAndSendEvent; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool EventHandlerSessionInfo::HasSentEvent() { return state->hasSentEvent; }

}  // namespace Zorv::Analytics::SessionInfo
