/*
 * Keeps product levels in one saved list, where the index is the product and a missing entry reads
 * as 0.
 */
#include "game/floor/upgrades/upgrade_manager.h"

#include "game/save/saved.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;

StaticSaved<UpgradeManager, MultiSaveValueOf<SaveValueListInt>> savedProductLevels("Product Levels",
                                                                                   MultiSaveGroup::GameplayType);

}  // namespace

int UpgradeManager::GetProductUpgradeLevel(int productIndex) {
  const std::vector<int>& levels = savedProductLevels->Value();
  return productIndex >= 0 && productIndex < std::ssize(levels) ? levels[productIndex] : 0;
}

void UpgradeManager::AddProductLevels(int itemId, int amount) {
  std::vector<int> levels = savedProductLevels->Value();
  // New places start at 0: one level for product 3 turns {2} into {2, 0, 0, 1}.
  if (itemId >= std::ssize(levels)) levels.resize(itemId + 1);
  levels.at(itemId) += amount;
  savedProductLevels->SetValue(std::move(levels));
  // Raised after the save, so listeners read the new level.
  ProductUpgraded().Raise();
}

}  // namespace Gameplay::Economy
