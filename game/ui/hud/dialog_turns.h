// Turns for dialogs that open by themselves: each of them asks here. Bubbles ask by their component, hud/Bubble.
#pragma once

#include "engine/base/event.h"
#include "game/ui/hud/attention.h"

namespace Gameplay::Economy {

// The mine's OfflineEarningsProcessor decides who may open, and when. Elsewhere nobody does, and a request is lost.
class PostOfflineEarningsDisplayRequestHandler {
 public:
  using Weight = Game::UI::Weight;

  // Calls `display` when its turn comes: the view is clear, and a minute of play has passed since the last dialog that
  // opened by itself, such as the claim screen. The weightiest goes first.
  //   Guide           needs an answer, answers what the player has just done, or introduces something new, once
  //   Reward, Event   stand behind a door, with a dot, and open only to who has just come back
  //   Offer           may also come while the player digs
  // Of the last three kinds one opens a day. By then the reason may be gone, so look again in `display`. Nothing is
  // kept for the next start of the game.
  static void RequestDisplayPostOfflineEarnings(const engine::Action<>& display, Weight weight = Weight::Event) {
    OnRequestDisplayPostOfflineEarnings().Raise(display, weight);
  }
  static bool HasQueue() { return OnRequestDisplayPostOfflineEarnings().HasHandlers(); }

  // For a screen that sends the player out of the game and has news for them when they are back. Call it as it opens.
  static void HoldClaimUntilViewIsClear() { OnRequestHoldClaim().Raise(); }

  static inline engine::StaticEvent<engine::Action<>, Weight> OnRequestDisplayPostOfflineEarnings;
  static inline engine::StaticEvent<> OnRequestHoldClaim;
};

}  // namespace Gameplay::Economy
