// Makes sure that the player may withdraw, which may take a login to VUZ.
#pragma once

#include <string>

#include "engine/base/action.h"

namespace Game::Vuz {

class PreWithdrawalCheckHandler {
 public:
  // Calls exactly one of the two, once. The reason is "pre_withdraw_check_timeout" or the name of a
  // WithdrawalAuthState.
  static void PerformWithdrawPreChecks(engine::Action<> onPassChecks, engine::Action<std::string> onFailChecks);
  // In unscaled seconds. It starts anew when the player comes back to the game: a login in the browser takes its time.
  static float ChecksTimeout();
};

}  // namespace Game::Vuz
