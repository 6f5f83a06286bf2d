// Tells the game that the player was shown that withdrawals are open.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

// No screen carries it yet.
class WithdrawUnlockShownBroadcaster : public engine::Component {
 public:
  static inline engine::StaticEvent<> WithdrawUnlockShown;
};

}  // namespace Game::GoldenKPI
