// Tells the game that the player was shown that withdrawals are open.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

// TODO(sats): no screen carries it.
class WithdrawUnlockShownBroadcaster : public engine::Component {
 public:
  static inline engine::StaticEvent<> WithdrawUnlockShown;
};

}  // namespace Game::GoldenKPI
