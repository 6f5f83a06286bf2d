// Puts on a character what is worn in one slot.
#pragma once

#include <string>

#include "engine/scene/object.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/economy/worn_buffs.h"

namespace Gameplay::Cosmetics {

// It shows nothing until its slot's first update, and keeps what it shows until the next.
class BaseCosmeticCharacterVisualHolder : public engine::Component {
 public:
  // Whose items it shows.
  virtual CosmeticSourceType SourceType() const = 0;
  void OnSlotUpdated(const std::string& slotId);

  static void Describe(engine::TypeOf<BaseCosmeticCharacterVisualHolder>& type);

 protected:
  const std::string& SlotToDisplay() const { return slotToDisplay; }

 private:
  std::string ItemInSlot() const;

  CosmeticSlotId slotToDisplay;
  engine::Ref<engine::Object> parentTransform;
  engine::Ref<engine::Object> currentObject;
};

// For the player's own character.
class CosmeticCharacterVisualHolder : public BaseCosmeticCharacterVisualHolder {
 public:
  CosmeticSourceType SourceType() const override { return CosmeticSourceType::Player; }

  static void Describe(engine::TypeOf<CosmeticCharacterVisualHolder>& type);

 private:
  void WhenStarted() override;
};

}  // namespace Gameplay::Cosmetics
