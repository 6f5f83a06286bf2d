// Starts Facebook's kit, tells it whenever the game comes to the front, and keeps it to the player's privacy choices.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Zorv::Facebook {

class FacebookManager {
 public:
  static bool IsInitialized();
  static std::string AppId();

  static inline engine::StaticEvent<> PreActivateFacebookAction;
  // Once, after the first activation.
  static inline engine::StaticEvent<> InitCompleteAction;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : InitCompleteAction().Resubscribe(action);
  }
};

}  // namespace Zorv::Facebook
