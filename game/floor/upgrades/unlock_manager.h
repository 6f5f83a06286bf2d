// The stage's global unlocks, each of which is bought once.
#pragma once

#include <string_view>

namespace Gameplay::Economy {

// TODO(floor): no stage has any unlocks.
class UnlockManager {
 public:
  // What the collected unlocks of that kind add up to, for one product or for the whole stage.
  static double GetUpgradeValue(std::string_view id, std::string_view /*productId*/ = {}) {
    return id == "valueBoost" || id == "productSpeed" ? 1 : 0;
  }
  // Whether that much buys one that is neither collected nor pending.
  static bool GetHasAffordableUnlock(double /*availableCurrency*/) { return false; }
};

}  // namespace Gameplay::Economy
