// Remembers that the player has withdrawn sats.
#pragma once

#include "engine/base/event.h"

namespace Game::GoldenKPI {

class HasWithdrawnListener {
 public:
  static void Initialize();
  static bool HasCompletedFirstWithdrawal();
  static void OnWithdrawSuccess();

  // Once ever.
  static inline engine::StaticEvent<> CompletedFirstWithdrawal;
};

}  // namespace Game::GoldenKPI
