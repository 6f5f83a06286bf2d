// The stage's global unlocks, each of which is bought once.
#pragma once

namespace Gameplay::Economy {

// TODO(floor): no stage has any unlocks.
class UnlockManager {
 public:
  // Whether that much buys one that is neither collected nor pending.
  static bool GetHasAffordableUnlock(double /*availableCurrency*/) { return false; }
};

}  // namespace Gameplay::Economy
