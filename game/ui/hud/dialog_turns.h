// Turns for dialogs that open by themselves: each of them asks here, and dialog_rules.h says when its turn may come.
// Bubbles ask by their component, hud/Bubble.
#pragma once

#include "engine/base/event.h"
#include "game/ui/hud/attention.h"

namespace Gameplay::Economy {

// The mine's OfflineEarningsProcessor, which gives the turns, hears the requests here.
class PostOfflineEarningsDisplayRequestHandler {
 public:
  static void RequestDisplayPostOfflineEarnings(const engine::Action<>& display,
                                                Game::UI::Weight weight = Game::UI::Weight::Event) {
    OnRequestDisplayPostOfflineEarnings().Raise(display, weight);
  }

  static inline engine::StaticEvent<engine::Action<>, Game::UI::Weight> OnRequestDisplayPostOfflineEarnings;
  static inline engine::StaticEvent<> OnRequestHoldClaim;
};

}  // namespace Gameplay::Economy

namespace Game::UI {

class DialogTurns {
  using Requests = Gameplay::Economy::PostOfflineEarningsDisplayRequestHandler;

 public:
  // Calls `display` when its turn comes: the view is clear, nobody has guided the player for a minute, be it by hand or
  // by a bubble, and no other dialog has opened by itself for a quarter of an hour. The weightiest goes first.
  //   Urgent          waits for neither, nor does anybody wait for it: it answers the player, or was paid for
  //   Guide           needs an answer, or introduces something new, once
  //   Reward, Event   stand behind a door, with a dot, and open only to who has just come back
  //   Offer           may also come while the player digs, and is due a few times in a life
  //   Sale            the same, but there is always another: it lets everything else go first
  // Two open a day, a further guide after an hour of play, and of what stands below a guide one. So whoever asks again
  // and again starves those below: once a week is often enough. By then the reason may be gone, so look again in
  // `display`. Nothing is kept for the next start of the game.
  static void Ask(const engine::Action<>& display, Weight weight = Weight::Event) {
    Requests::RequestDisplayPostOfflineEarnings(display, weight);
  }
  // It opened, and is in front.
  static inline engine::StaticEvent<Weight> OnOpened;
  // Only the mine gives turns. Elsewhere a request is lost.
  static bool AreGiven() { return Requests::OnRequestDisplayPostOfflineEarnings().HasHandlers(); }

  // For a screen that sends the player out of the game and has news for them when they are back. Call it as it opens.
  static void HoldClaimUntilViewIsClear() { Requests::OnRequestHoldClaim().Raise(); }
};

}  // namespace Game::UI
