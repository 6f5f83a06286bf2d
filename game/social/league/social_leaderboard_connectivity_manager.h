// Whether the league can be reached.
#pragma once

#include "engine/base/event.h"

namespace Game::Social {

// Asks the device in every frame.
class SocialLeaderboardConnectivityManager {
 public:
  static bool IsConnected();
  // Seconds since the connection was lost; 0 while there is one.
  static float TotalDisconnectedTime();
  static void ResetDisconnectedTime();

  // The first check raises it, too.
  static inline engine::StaticEvent<> OnConnectivityChanged;

  static void RuntimeInitialize();
};

}  // namespace Game::Social
