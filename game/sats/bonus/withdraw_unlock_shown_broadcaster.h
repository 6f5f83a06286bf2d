// Tells the game that the player was shown that withdrawals are open.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

class WithdrawUnlockShownBroadcaster : public engine::Component {
 public:
  void SendWithdrawalUnlockShown() { WithdrawUnlockShown().Raise(); }

  static inline engine::StaticEvent<> WithdrawUnlockShown;

  static void Describe(engine::TypeOf<WithdrawUnlockShownBroadcaster>& type);
};

}  // namespace Game::GoldenKPI
