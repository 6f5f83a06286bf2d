/*
 * Keeps the id of what is worn along with a callback for its leaving, which runs when another item
 * replaces it or the slot is cleared or locked.
 */
#include "game/cosmetics/wardrobe/cosmetic_slot.h"

#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

void CosmeticSlot::SetEquippedItem(std::string_view instanceId, engine::Action<> onRemove) {
  // The callback runs while the slot still holds the old id.
  if (!equippedInstanceId.empty() && onRemoveCallback) onRemoveCallback();
  equippedInstanceId = instanceId;
  onRemoveCallback = std::move(onRemove);
}

void CosmeticSlot::ClearSlot() {
  // The callback stays stored, but the empty id keeps it from running twice.
  if (!equippedInstanceId.empty() && onRemoveCallback) onRemoveCallback();
  equippedInstanceId.clear();
}

void CosmeticSlot::Lock() {
  ClearSlot();
  unlocked = false;
}

void CosmeticSlot::Describe(engine::TypeOf<CosmeticSlot>& type) {
  type.Field("slotId", &CosmeticSlot::slotId)
      .Field("validType", &CosmeticSlot::validType)
      .Field("equippedInstanceId", &CosmeticSlot::equippedInstanceId)
      .Field("unlocked", &CosmeticSlot::unlocked);
}

}  // namespace Gameplay::Cosmetics
