// Tells the game that the player was shown that withdrawals are open.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

// No screen carries it yet.
class WithdrawUnlockShownBroadcaster : public engine::Component {
 public:
  static engine::Event<>& WithdrawUnlockShown() { return state->withdrawUnlockShown; }

 private:
  struct State {
    engine::Event<> withdrawUnlockShown;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::GoldenKPI
