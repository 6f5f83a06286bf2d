/*
 * Remembers which cosmetic was picked for a rarity and offset, in one saved record that both
 * methods share. They hand that record to LadderCosmetics, which does the lookup and the storing.
 */
#include "game/events/checklist/checklist_current_ladder_cosmetic_rewards.h"

#include "game/events/ladder/ladder_cosmetics.h"
#include "game/save/saved.h"

namespace Gameplay::Events::ChecklistEvent {

// Owned by a type in the checklist's namespace, so the picks go when a new week clears that
// namespace's saved values.
static Zorv::Save::StaticSaved<ChecklistCurrentLadderCosmeticRewards, LadderCosmetics::Saved> saveCurrentItemsForRarity(
    "Checklist Current Ladder Cosmetics");

std::optional<std::string> ChecklistCurrentLadderCosmeticRewards::TryGetItemForRarity(const std::string& rarity,
                                                                                      int offset) {
  return LadderCosmetics::TryGetItem(*saveCurrentItemsForRarity, rarity, offset);
}

void ChecklistCurrentLadderCosmeticRewards::RegisterSetItemForRarity(const std::string& rarity, int offset,
                                                                     const std::string& cosmeticId) {
  LadderCosmetics::RegisterItem(*saveCurrentItemsForRarity, rarity, offset, cosmeticId);
}

}  // namespace Gameplay::Events::ChecklistEvent
