// Remembers that the player has withdrawn sats.
#pragma once

#include "engine/base/event.h"

namespace Game::GoldenKPI {

// TODO(sats): the wallet has no withdrawals to tell it of.
class HasWithdrawnListener {
 public:
  static bool HasCompletedFirstWithdrawal();
  static void OnWithdrawSuccess();

  // Once ever.
  static inline engine::StaticEvent<> CompletedFirstWithdrawal;
};

}  // namespace Game::GoldenKPI
