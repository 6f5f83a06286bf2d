// The levels of the stage's generators.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

// TODO(floor): it doesn't know the stage's products: the list grows as levels are added, and no spawner slots come with
// them.
class UpgradeManager {
 public:
  // 0 for a generator that isn't built, and for an index that names none.
  static int GetProductUpgradeLevel(int productIndex);
  // Charges nothing.
  static void AddProductLevels(int itemId, int amount);

  // When the stage's levels are loaded.
  static inline engine::StaticEvent<> UpgradesInitialised;
  // After a level was added.
  static inline engine::StaticEvent<> ProductUpgraded;
};

}  // namespace Gameplay::Economy
