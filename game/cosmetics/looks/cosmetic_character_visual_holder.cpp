/*
 * Replaces the object shown on a character when its slot changes. OnSlotUpdated filters by slot,
 * destroys the old object and puts on the item that ItemInSlot finds, either in the helper's
 * outfit or among what the player wears. The base class subscribes to nothing, so a derived one
 * has to pass it the updates, as CosmeticCharacterVisualHolder does from its start.
 */
#include "game/cosmetics/looks/cosmetic_character_visual_holder.h"

#include "engine/types/describe.h"
#include "game/cosmetics/looks/worn_item.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"

namespace Gameplay::Cosmetics {

void BaseCosmeticCharacterVisualHolder::OnSlotUpdated(const std::string& slotId) {
  if (!CosmeticManager::CosmeticsEnabled() || slotId != SlotToDisplay()) return;
  if (currentObject) currentObject->Destroy();
  currentObject = {};
  currentObject = PutOn(ItemInSlot(), SlotToDisplay(), *parentTransform, Owner().Layer());
}

std::string BaseCosmeticCharacterVisualHolder::ItemInSlot() const {
  if (SourceType() == CosmeticSourceType::Helper) {
    const auto worn = HelperOutfit::ItemIn(SlotToDisplay());
    return worn ? worn->itemId : "";
  }
  // An empty slot gives an empty id; by then OnSlotUpdated has already removed the old object.
  const CosmeticRecord worn = CosmeticManager::GetSlotItem(SlotToDisplay());
  return worn ? worn->itemId : "";
}

void CosmeticCharacterVisualHolder::WhenStarted() {
  CosmeticManager::OnSlotUpdated() += {this, &CosmeticCharacterVisualHolder::OnSlotUpdated};
  // Items worn before this point would otherwise wait for the slot's next update.
  OnSlotUpdated(SlotToDisplay());
}

void BaseCosmeticCharacterVisualHolder::Describe(engine::TypeOf<BaseCosmeticCharacterVisualHolder>& type) {
  type.Base<engine::Component>()
      .Field("slotToDisplay", &BaseCosmeticCharacterVisualHolder::slotToDisplay)
      .Field("parentTransform", &BaseCosmeticCharacterVisualHolder::parentTransform);
}
void CosmeticCharacterVisualHolder::Describe(engine::TypeOf<CosmeticCharacterVisualHolder>& type) {
  type.Base<BaseCosmeticCharacterVisualHolder>();
}
static const engine::Registered<CosmeticCharacterVisualHolder> registered;

}  // namespace Gameplay::Cosmetics
