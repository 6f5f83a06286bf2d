// Whether the league can be reached.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Game::Social {

// Asks the device in every frame. It doesn't count the time spent offline yet.
class SocialLeaderboardConnectivityManager {
 public:
  static bool IsConnected() { return state->lastConnectedCheck.value_or(false); }

  // Also after the first check.
  static engine::Event<>& OnConnectivityChanged() { return state->onConnectivityChanged; }

  static void RuntimeInitialize();

 private:
  static void Check();

  struct State {
    std::optional<bool> lastConnectedCheck;
    engine::Event<> onConnectivityChanged;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::Social
