/*
 * Collects what several level-ups cost and gave, then sends both lists and leaves them empty for
 * reuse.
 */
#include "game/cosmetics/wardrobe/item_upgrade.h"

#include "game/analytics/analytics_manager.h"

namespace Gameplay::Cosmetics {

int ItemUpgradeReport::LevelUp(CosmeticInstanceData& item) {
  const int formerLevel = item.level;
  int experience = 0;
  do {
    // The cost is read before the level changes. Costs of 10 and 20 make one entry of 30. The item
    // should be ready, as the first cost counts regardless.
    experience += item.NextLevelExp();
  } while (item.TryLevelUp() && item.LevelUpReady());
  spent.push_back({item.itemId + "_0", experience});
  earned.push_back({item.AnalyticsId(), 1});
  return item.level - formerLevel;
}

void ItemUpgradeReport::Send() {
  using Zorv::Analytics::AnalyticsManager;
  AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemSpend(std::exchange(spent, {})));
  AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn(std::exchange(earned, {})));
}

}  // namespace Gameplay::Cosmetics
