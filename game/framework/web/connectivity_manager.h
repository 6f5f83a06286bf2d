// Whether the device is online right now.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Zorv::Web {

// A phone can report a network that leads nowhere, so a ping every five seconds has a say too. The game starts offline.
class ConnectivityManager {
 public:
  static bool IsConnected();
  static inline engine::StaticEvent<> OnConnectivityChanged;

  // Seconds of game time since the connection was lost. The event tells them in every frame offline but the first.
  static float TotalDisconnectedTime();
  static inline engine::StaticEvent<float> DisconnectedTimeUpdatedAction;
  static void ResetDisconnectedTime();

  static bool IsConnectedReachability();
  static bool LastPingResultSuccessful();
  static bool LastConnectedCheck();
  static bool HasStateChanged();

  static const std::string& PingTargetUrl();
  // Pings now, and from then on, beside the loop that runs from the start.
  static void StartPingLoop() { RunPing(); }
  static void PingUrl(std::string url, engine::Action<> onSuccess, engine::Action<> onFail, engine::Action<> onTimeout);

  static void RuntimeInitialize();

 private:
  static void Check();
  static void RunPing();
};

}  // namespace Zorv::Web
