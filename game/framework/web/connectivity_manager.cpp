/*
 * Counts the device as online only when the platform reports a network and the latest ping
 * succeeded. Two loops feed one shared state: Check runs on each lifecycle update and turns the
 * combined answer into events and a disconnected time, while RunPing sends a request whose
 * callbacks store the result and arrange the next one. A ping's result is therefore announced only
 * by the next Check.
 */
#include "game/framework/web/connectivity_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/net/http.h"
#include "engine/platform/reachability.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/web/requests/timeout.h"
#include "game/framework/web/web_service_settings.h"

namespace Zorv::Web {
namespace {

constexpr float kSecondsBetweenPings = 5;
constexpr double kPingTimeout = 5;

const engine::StartupHook hook(&ConnectivityManager::RuntimeInitialize);

struct State {
  // The state as last announced. It starts false like the two signals, so starting offline raises
  // no event.
  bool lastConnectedCheck = false;
  float totalDisconnectedTime = 0;
  bool isConnectedReachability = false;
  bool lastPingResultSuccessful = false;
  bool hasStateChanged = false;
};
constinit engine::Static<State> state;

}  // namespace

void ConnectivityManager::RuntimeInitialize() {
  Lifecycle::LifecycleEventBroadcaster::UpdateAction().Resubscribe(&Check);
  RunPing();
}

void ConnectivityManager::Check() {
  state->isConnectedReachability = engine::Platform::Get<engine::Reachability>().IsConnected();
  // Comes before the event, so a listener that hears of a regained connection already reads a
  // total of 0.
  if (IsConnected()) ResetDisconnectedTime();

  state->hasStateChanged = IsConnected() != state->lastConnectedCheck;
  if (state->hasStateChanged) {
    // Guarded, or one failing listener would have the same change announced in every frame.
    OnConnectivityChanged().RaiseGuarded();
    // Stored after the event, so during it LastConnectedCheck still gives the previous state.
    state->lastConnectedCheck = IsConnected();
  } else if (!IsConnected()) {
    // Skipped in the frame of the change: three offline frames of 0.25 seconds give the change,
    // then 0.25, then 0.5.
    state->totalDisconnectedTime += engine::Time::Delta();
    DisconnectedTimeUpdatedAction().Raise(state->totalDisconnectedTime);
  }
}

const std::string& ConnectivityManager::PingTargetUrl() { return WebServiceSettings::Get().pingUrl; }

void ConnectivityManager::PingUrl(std::string url, engine::Action<> onSuccess, engine::Action<> onFail,
                                  engine::Action<> onTimeout) {
  engine::Http::Send({std::move(url), kPingTimeout}, [=](const engine::HttpResponse& response) {
    if (response.Succeeded()) {
      onSuccess();
    } else if (Timeout::IsTimeout(response)) {
      onTimeout();
    } else {
      onFail();
    }
  });
}

void ConnectivityManager::RunPing() {
  const auto noteAndWait = [](bool success) {
    return [success] {
      state->lastPingResultSuccessful = success;
      Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenPings, &RunPing, true);
    };
  };
  // An answer or an error waits five seconds before the next ping. A timeout has already used up
  // its five seconds, so it pings again at once.
  PingUrl(PingTargetUrl(), noteAndWait(true), noteAndWait(false), [] {
    state->lastPingResultSuccessful = false;
    RunPing();
  });
}

bool ConnectivityManager::IsConnected() { return state->isConnectedReachability && state->lastPingResultSuccessful; }

float ConnectivityManager::TotalDisconnectedTime() { return state->totalDisconnectedTime; }

void ConnectivityManager::ResetDisconnectedTime() { state->totalDisconnectedTime = 0; }

bool ConnectivityManager::IsConnectedReachability() { return state->isConnectedReachability; }

bool ConnectivityManager::LastPingResultSuccessful() { return state->lastPingResultSuccessful; }

bool ConnectivityManager::LastConnectedCheck() { return state->lastConnectedCheck; }

bool ConnectivityManager::HasStateChanged() { return state->hasStateChanged; }

}  // namespace Zorv::Web
