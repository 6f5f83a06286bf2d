// One of the places on the player's character that hold an item.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "game/cosmetics/data/cosmetic_ids.h"

namespace Gameplay::Cosmetics {

class CosmeticSlot {
 public:
  CosmeticSlot() = default;
  // Locked and empty.
  CosmeticSlot(std::string_view slotId, std::string_view validType) : slotId(slotId), validType(validType) {}

  const std::string& SlotId() const { return slotId; }
  // The category of the items that fit.
  const std::string& ValidType() const { return validType; }
  // Empty when nothing is worn here.
  const std::string& EquippedInstanceId() const { return equippedInstanceId; }
  bool Unlocked() const { return unlocked; }

  // Runs the callback of what was worn here, and keeps this one for when the new item leaves.
  void SetEquippedItem(std::string_view instanceId, engine::Action<> onRemove);
  void ClearSlot();
  void Unlock() { unlocked = true; }
  // Empties it first.
  void Lock();
  // Callbacks aren't saved.
  void OnLoad(engine::Action<> onRemove) { onRemoveCallback = std::move(onRemove); }

  static void Describe(engine::TypeOf<CosmeticSlot>& type);

 private:
  CosmeticSlotId slotId;
  DropdownCosmeticTypeId validType;
  std::string equippedInstanceId;
  bool unlocked = false;
  engine::Action<> onRemoveCallback;
};

}  // namespace Gameplay::Cosmetics
