// When the player last withdrew sats, and how often.
#pragma once

#include "engine/time/date_time.h"

namespace Game::Vuz {

// Its times are local, by the trusted clock. It needs no scene: an answer may come while none with a wallet is loaded.
class VuzWithdrawData {
 public:
  // Before the first withdrawal, the moment at which this was first asked.
  static engine::DateTime LastWithdrawal();
  static void SetLastWithdrawal(engine::DateTime value);
  static int SecondsSinceLastWithdrawal();

  static int TotalWithdrawals();
  static void SetTotalWithdrawals(int value);

  // After each successful withdrawal.
  static void TrackCurrent();
};

}  // namespace Game::Vuz
