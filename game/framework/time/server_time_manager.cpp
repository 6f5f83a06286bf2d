/*
 * Once the first scene starts, a web request goes out for the time. An answer that holds both
 * values is stored in the shared state and the subscribers are raised; anything else leads to a
 * new request after a delay, as often as needed. The getters only read the stored answer, so they
 * give nothing until it is there.
 */
#include "game/framework/time/server_time_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/web/requests/response_with_object.h"
#include "game/framework/web/requests/web_request.h"
#include "game/framework/web/web_service_settings.h"

namespace Zorv::Timing {
namespace {

using Hub = Lifecycle::LifecycleEventBroadcaster;

const engine::StartupHook hook(&ServerTimeManager::Initialize);

struct State {
  std::optional<ServerTimeInfo> serverTimeReceived;
};
constinit engine::Static<State> state;

}  // namespace

void ServerTimeInfo::Describe(engine::TypeOf<ServerTimeInfo>& type) {
  type.Field("unixtime", &ServerTimeInfo::unixTime).Field("utc_datetime", &ServerTimeInfo::utcDateTime);
}

std::optional<engine::DateTime> ServerTimeManager::TryGetServerUtcDateTime() {
  if (!HasServerTime()) return std::nullopt;
  return state->serverTimeReceived->UtcDateTime().WithKind(engine::DateTimeKind::Utc);
}

std::optional<int> ServerTimeManager::TryGetServerUtcUnixTimestamp() {
  if (!HasServerTime()) return std::nullopt;
  return state->serverTimeReceived->UnixTime();
}

void ServerTimeManager::Initialize() { Hub::FirstSceneStartAction().Resubscribe(&OnFirstSceneStart); }

void ServerTimeManager::OnFirstSceneStart() {
  // Comes off the event first, so that another raise can't start a second chain of requests.
  Hub::FirstSceneStartAction() -= &OnFirstSceneStart;
  RequestTime(ServerTimeReceivedAction());
}

void ServerTimeManager::RequestTime(const engine::Event<>& onSuccess) {
  if (HasServerTime()) return onSuccess.Raise();

  const Web::RequestInfo request{
      .url = Web::WebServiceSettings::Get().serverTimeUrl, .timeout = Timeout, .alwaysRetryOnConnectionFailure = true};
  // The lambda holds its own copy of the event and hands it on to each retry, so the set of
  // handlers stays the same however many tries it takes.
  Web::WebRequest::Get<ServerTimeInfo>(request, [onSuccess](const Web::ResponseWithObject<ServerTimeInfo>& response) {
    // Success alone isn't enough: {"unixtime":60} parses but leaves utcDateTime at its default,
    // and is asked for again.
    if (!response.Success() || !response.ResponseData().TellsTheTime()) {
      // Unscaled, so that a time scale of 0 doesn't hold up the retry.
      TimeCallbackHandler::CallbackAfterUnscaledTime(
          RetryDelay, [onSuccess] { RequestTime(onSuccess); }, /*ignoreSceneLoadIncreasedDeltaTime=*/false);
      return;
    }
    // Stored before the raise, so that the handlers can already read the time.
    state->serverTimeReceived = response.ResponseData();
    onSuccess.Raise();
  });
}

bool ServerTimeManager::HasServerTime() { return state->serverTimeReceived.has_value(); }

}  // namespace Zorv::Timing
