// The card of one item: what it does, and the buttons that wear it and level it up.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/sequence_player.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"
#include "game/cosmetics/wardrobe/cosmetic_item_stat_display.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Button;
}

namespace Gameplay::Cosmetics {

class CosmeticItemTile;

class CosmeticItemPopup : public Zorv::UI::UiScreen, public Zorv::UI::IUIScreenIdOverride {
 public:
  void DisplayItem(const CosmeticRecord& item);
  void RefreshDisplay() { DisplayItem(cachedItem); }
  // CriterionCosmeticUpgraded knows the screens of cosmetics by that word.
  std::string ScreenId() const override { return "CosmeticItem"; }

  static void Describe(engine::TypeOf<CosmeticItemPopup>& type);

 private:
  void OnHide() override;

  void ShowButtons() const;
  void ShowStats();
  // The displays of the item's buffs, in their order.
  std::vector<CosmeticItemStatDisplay*> BuffRows() const;
  void Equip();
  void Unequip();
  void Upgrade();
  // At the end of the upgrade's animation: the values count up.
  void UpgradeAnimationCompleted();
  void HideNextBuffValues() const;

  engine::Ref<CosmeticItemTile> itemDisplay;
  engine::Ref<engine::Image> cosmeticTypeIcon;  // May be none.
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Image> cardBackground;
  engine::Ref<engine::Object> unlockedHolder;
  engine::Ref<engine::Object> lockedHolder;
  engine::Ref<engine::Object> ownedHolder;  // May be none.
  engine::Ref<CosmeticItemStatDisplay> ownedBuffLabel;
  std::vector<engine::Ref<CosmeticItemStatDisplay>> buffLabels;
  engine::Ref<CosmeticPetAbilityDisplay> petAbilityDisplay;  // For a pet's second buff. May be none.
  engine::Ref<engine::Object> equipButton;
  engine::Ref<engine::Object> unequipButton;
  engine::Ref<engine::Button> upgradeButton;
  engine::Ref<engine::SequencePlayer> director;
  engine::SceneEvent<bool> onDisplayPet;
  engine::SceneEvent<CosmeticPackSet> onSetPackSet;

  CosmeticRecord cachedItem;
  int cachedPreviousLevel = 0;
};

}  // namespace Gameplay::Cosmetics
