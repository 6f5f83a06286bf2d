// Levels items up as far as their experience goes, and reports what that took.
#pragma once

#include <vector>

#include "game/analytics/events/economy_events.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"

namespace Gameplay::Cosmetics {

// The items' own levels alone: CosmeticManager::SendItemLevelUp tells everybody else.
class ItemUpgradeReport {
 public:
  // Gives the number of levels.
  int LevelUp(CosmeticInstanceData& item);
  // Once, for all items.
  void Send();

 private:
  std::vector<Zorv::Analytics::EventGameItem> spent;
  std::vector<Zorv::Analytics::EventGameItem> earned;
};

}  // namespace Gameplay::Cosmetics
