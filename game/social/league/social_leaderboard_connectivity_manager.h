// Whether the league can be reached.
#pragma once

#include <optional>

#include "engine/base/event.h"

namespace Game::Social {

// Asks the device in every frame.
// TODO(social): it doesn't count the time spent offline.
class SocialLeaderboardConnectivityManager {
 public:
  static bool IsConnected();

  // Also after the first check.
  static inline engine::StaticEvent<> OnConnectivityChanged;

  static void RuntimeInitialize();

 private:
  static void Check();
};

}  // namespace Game::Social
