/*
 * Keeps the ladder's chosen cosmetics in one saved record and leaves looking up and entering to
 * the shared ladder functions. An item is sought by the rarity and offset it was registered with.
 */
#include "game/cavern/rewards/cc_current_ladder_cosmetic_rewards.h"

#include "game/events/ladder/ladder_cosmetics.h"
#include "game/save/saved.h"

namespace Events::CrystalCavern {

namespace LadderCosmetics = Gameplay::Events::LadderCosmetics;

// Both methods work on this record. It is saved under the quoted name, so another name would not
// find earlier choices.
static Zorv::Save::StaticSaved<CCCurrentLadderCosmeticRewards, LadderCosmetics::Saved> saveCurrentItemsForRarity(
    "CC Current Ladder Cosmetics");

std::optional<std::string> CCCurrentLadderCosmeticRewards::TryGetItemForRarity(const std::string& rarity, int offset) {
  return LadderCosmetics::TryGetItem(*saveCurrentItemsForRarity, rarity, offset);
}

void CCCurrentLadderCosmeticRewards::RegisterSetItemForRarity(const std::string& rarity, int offset,
                                                              const std::string& id) {
  LadderCosmetics::RegisterItem(*saveCurrentItemsForRarity, rarity, offset, id);
}

}  // namespace Events::CrystalCavern
