// How many sats one withdrawal may take where the player is.
#pragma once

#include "engine/base/event.h"

namespace Withdrawals {

// It counts only while variable limits are on: VuzManager::MaxClaimable has the limit in effect.
class WithdrawLimitManager {
 public:
  static bool UseVariableWithdrawLimits();
  // Whether the tables are loaded, which they are when variable limits first turn on.
  static bool IsInitialized();
  static bool CanWithdraw() { return !UseVariableWithdrawLimits() || IsInitialized(); }

  // 1 while the player's location is unknown.
  static int MaxLimit();
  static void RefreshWithdrawLimit();
  // After the limit was taken from the tables.
  static inline engine::StaticEvent<> RefreshedLimitAction;
};

}  // namespace Withdrawals
