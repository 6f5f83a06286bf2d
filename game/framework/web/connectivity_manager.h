// Whether the device is online right now.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::Web {

// A phone can report a network that leads nowhere, so a ping every five seconds has a say too. The game starts offline.
class ConnectivityManager {
 public:
  static bool IsConnected() { return state->isConnectedReachability && state->lastPingResultSuccessful; }
  static engine::Event<>& OnConnectivityChanged() { return state->onConnectivityChanged; }

  // Seconds of game time since the connection was lost. The event tells them in every frame offline but the first.
  static float TotalDisconnectedTime() { return state->totalDisconnectedTime; }
  static engine::Event<float>& DisconnectedTimeUpdatedAction() { return state->disconnectedTimeUpdatedAction; }
  static void ResetDisconnectedTime() { state->totalDisconnectedTime = 0; }

  static bool IsConnectedReachability() { return state->isConnectedReachability; }
  static bool LastPingResultSuccessful() { return state->lastPingResultSuccessful; }
  static bool LastConnectedCheck() { return state->lastConnectedCheck; }
  static bool HasStateChanged() { return state->hasStateChanged; }

  static const std::string& PingTargetUrl();
  // Pings now, and from then on, beside the loop that runs from the start.
  static void StartPingLoop() { RunPing(); }
  static void PingUrl(std::string url, engine::Action<> onSuccess, engine::Action<> onFail, engine::Action<> onTimeout);

  static void RuntimeInitialize();

 private:
  static void Check();
  static void RunPing();

  struct State {
    bool lastConnectedCheck = false;
    float totalDisconnectedTime = 0;
    bool isConnectedReachability = false;
    bool lastPingResultSuccessful = false;
    bool hasStateChanged = false;
    engine::Event<> onConnectivityChanged;
    engine::Event<float> disconnectedTimeUpdatedAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Web
