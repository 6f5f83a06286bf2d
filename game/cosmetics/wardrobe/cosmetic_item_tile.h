// One item on a tile: in the inventory, in a slot, or among what packs brought.
#pragma once

#include <string>

#include "engine/animation/sequence_player.h"
#include "engine/base/action.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zorv::UI {
class OnDemand;
}

namespace Gameplay::Cosmetics {

// Every part may be missing. It follows its item while it is shown, and a tap opens the item's card.
class CosmeticItemTile : public engine::Component {
 public:
  // `onSelected` hears of taps that select it, if it allows that.
  void Setup(const CosmeticRecord& item, engine::Action<bool> onSelected = {});
  void SetEmpty();
  void RefreshDisplay() { Setup(displayedItem); }
  // None on an empty tile.
  const CosmeticRecord& DisplayedItem() const { return displayedItem; }
  bool Selected() const { return selected; }
  void SetSelected();
  void Deselect();
  void Click();

  static void Describe(engine::TypeOf<CosmeticItemTile>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  void ShowLook() const;
  void ShowExperience() const;
  void UpdateEquippedIndicator() const;
  void UpdateNewItemIndicator() const;
  void UpdateUpgradeIndicator() const;
  void OnItemLevelUp(const std::string& instanceId, int levels);

  bool autoUpdate = true;
  bool allowSelection = false;
  bool displayXpValueAsFraction = false;
  engine::Ref<engine::Image> cosmeticIcon;
  engine::Ref<engine::Image> cosmeticBackground;
  engine::Ref<engine::Image> rarityBorder;
  engine::Ref<engine::Image> rarityHolder;
  engine::Ref<engine::Label> rarityLabel;
  engine::Ref<engine::Image> levelHolder;
  engine::Ref<engine::Label> levelLabel;
  engine::Ref<engine::Image> xpProgressBar;
  engine::Ref<engine::Label> xpProgressLabel;
  engine::Ref<engine::Label> scValueLabel;
  engine::Ref<engine::Object> levelUpReadyBar;
  engine::Ref<engine::Object> isMaxLevelHolder;
  engine::Ref<engine::Object> equippedHolder;
  engine::Ref<engine::Object> selectedHolder;
  engine::Ref<engine::Object> newItemIndicator;
  engine::Ref<engine::Object> lockedVisuals;
  engine::Ref<engine::Object> levelUpReadyIndicator;
  engine::Ref<engine::Object> unopenedUpgradeIndicator;
  engine::Ref<engine::Object> displayedItemParent;
  engine::Ref<engine::Object> emptyDisplay;
  engine::Ref<engine::SequencePlayer> upgradeFXDirector;
  engine::Ref<engine::Label> upgradeLevelCountDisplay;
  engine::Ref<Zorv::UI::OnDemand> itemPopup;  // With a CosmeticItemPopup.

  CosmeticRecord displayedItem;
  engine::Action<bool> selectedStateChangedAction;
  bool selected = false;
};

}  // namespace Gameplay::Cosmetics
