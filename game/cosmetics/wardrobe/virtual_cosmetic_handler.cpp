/*
 * Makes an unlocked item of its own and hands it to CosmeticManager to put on or take off. The
 * item is made in WhenCreated, and the other methods rely on it. While it's off, its display
 * rarity is overridden with None.
 */
#include "game/cosmetics/wardrobe/virtual_cosmetic_handler.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "ids/data_ids_rarity.h"

namespace Gameplay::Cosmetics {

void VirtualCosmeticHandler::WhenCreated() {
  cosmeticInstance = std::make_shared<CosmeticInstanceData>(cosmeticID.Value());
  cosmeticInstance->unlocked = true;
  cosmeticInstance->SetOverrideDisplayRarity(::Data::DataIdsRarity::None);
}

void VirtualCosmeticHandler::WhenDestroyed() {
  // Skipped if the item is already off.
  if (equipped && automaticallyUnequipWhenDestroyed) UnequipVirtualCosmetic();
}

void VirtualCosmeticHandler::EquipVirtualCosmetic() {
  // Marked first, so that the manager receives a record that already says it is worn.
  cosmeticInstance->equipped = true;
  CosmeticManager::EquipVirtualItem(cosmeticInstance);
  equipped = true;
  cosmeticInstance->ClearOverrideDisplayRarity();
}

// Doesn't look at the flag, so it may be called for an item that is off.
void VirtualCosmeticHandler::UnequipVirtualCosmetic() {
  cosmeticInstance->equipped = false;
  CosmeticManager::UnequipVirtualItem(cosmeticInstance);
  equipped = false;
  cosmeticInstance->SetOverrideDisplayRarity(::Data::DataIdsRarity::None);
}

void VirtualCosmeticHandler::SetLevel(int level) {
  // With a maximum of 10, 12 becomes 10 and -1 becomes 0. With allowExceedMaxLevel neither bound
  // applies.
  cosmeticInstance->level = allowExceedMaxLevel ? level : std::clamp(level, 0, CosmeticsDataAccessor::GetMaxLevel());
}

void VirtualCosmeticHandler::Describe(engine::TypeOf<VirtualCosmeticHandler>& type) {
  type.Base<engine::Component>()
      .Field("cosmeticID", &VirtualCosmeticHandler::cosmeticID)
      .Field("automaticallyUnequipWhenDestroyed", &VirtualCosmeticHandler::automaticallyUnequipWhenDestroyed)
      .Field("allowExceedMaxLevel", &VirtualCosmeticHandler::allowExceedMaxLevel);
}
static const engine::Registered<VirtualCosmeticHandler> registered;

}  // namespace Gameplay::Cosmetics
