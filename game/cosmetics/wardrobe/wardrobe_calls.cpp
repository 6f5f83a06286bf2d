/*
 * Decides which wardrobe tab calls for the player: one with new items or, for pets, also one whose
 * nest condition is on.
 */
#include "game/cosmetics/wardrobe/wardrobe_calls.h"

#include <algorithm>
#include <array>

#include "ids/data_ids_cosmetic_category.h"

namespace Gameplay::Cosmetics {

using ::Data::DataIdsCosmeticCategory;
using Zorv::Conditions::ConditionManager;

bool WardrobeCalls::From(std::string_view category) {
  const bool isNest = category == DataIdsCosmeticCategory::CategoryPet;
  return CosmeticManager::HasNewItems(category) || (isNest && ConditionManager::IsConditionEnabled(kNest));
}

std::string WardrobeCalls::FirstCategory() {
  // The order is the priority: if torso and pet both call, torso wins. An empty result means that
  // none does.
  const std::array<std::string, 4> tabs{DataIdsCosmeticCategory::CategoryHead, DataIdsCosmeticCategory::CategoryTorso,
                                        DataIdsCosmeticCategory::CategoryHand, DataIdsCosmeticCategory::CategoryPet};
  const auto tab = std::ranges::find_if(tabs, &From);
  return tab == tabs.end() ? "" : *tab;
}

}  // namespace Gameplay::Cosmetics
