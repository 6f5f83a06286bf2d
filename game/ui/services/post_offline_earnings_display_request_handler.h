// Where whatever opens by itself waits its turn.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

// The mine's OfflineEarningsProcessor answers. Elsewhere nobody does, and a request is lost.
class PostOfflineEarningsDisplayRequestHandler {
 public:
  // Calls `display` after the claim screen, once the view is clear.
  static void RequestDisplayPostOfflineEarnings(const engine::Action<>& display) {
    OnRequestDisplayPostOfflineEarnings().Raise(display);
  }
  static bool HasQueue() { return OnRequestDisplayPostOfflineEarnings().HasHandlers(); }

  // For a screen that sends the player out of the game and has news for them when they are back. Call it as it opens.
  static void HoldClaimUntilViewIsClear() { OnRequestHoldClaim().Raise(); }

  static inline engine::StaticEvent<engine::Action<>> OnRequestDisplayPostOfflineEarnings;
  static inline engine::StaticEvent<> OnRequestHoldClaim;
};

}  // namespace Gameplay::Economy
