// The levels of the stage's generators, and the spawners that come with them.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"

namespace Gameplay::Economy {

using ProductUpgradeNotify = engine::StaticEvent<>;

// A spawner is absent until its level is reached, then waits on a process timer, if it has an unlock time, and then
// works. A challenge has levels of its own.
class UpgradeManager {
 public:
  // 0 for a generator that isn't built, and for an index that names none.
  static int GetProductUpgradeLevel(int productIndex);
  static bool AreProductLevelsPopulated();
  // No station stands yet, so nothing earns.
  static bool IsMineEmpty();
  // What has its time, as a boost has, waits for it. A challenge's floor begins empty, too, but the mine earns
  // meanwhile, and pays for that time with what still runs afterwards.
  static bool AwaitsFirstStation();
  static bool GetAnyGeneratorsUpgradable();
  // Charges nothing, and knows no highest level.
  static void AddProductLevels(int itemId, int amount);

  // Whether it works.
  static bool GetProductSpawnerUnlocked(int productIndex, int slotIndex);
  static std::string GetProductSpawnerUnlockTimerId(int productIndex, int slotIndex);
  // The products with a spawner that works; {0} when there is none.
  static std::vector<int> GetUnlockedIds();
  // The products with a spawner that doesn't. One that isn't built counts only as the first of them.
  static std::vector<int> GetNonMaxedIds();

  static void DeleteCurrentUpgrades();

  // A level-up raises these four in turn; a change of stage only the first.
  static inline ProductUpgradeNotify ProductUpgraded;
  static inline engine::StaticEvent<int, int> OnSpecificProductUpgraded;      // Product, new level.
  static inline engine::StaticEvent<int, int> OnSpecificProductUpgradeDelta;  // Product, levels added.
  static inline ProductUpgradeNotify PostProductUpgraded;

  // Product and slot of a spawner that came to be, working or waiting. Raised again at each load, as the next is.
  static inline engine::StaticEvent<int, int> SpawnerActivated;
  // Product, slot, and whether the player skipped its wait; a skip is followed by a second raise without the flag.
  static inline engine::StaticEvent<int, int, bool> SpawnerUnlocked;
  static inline engine::StaticEvent<> UpgradesInitialised;
};

}  // namespace Gameplay::Economy
