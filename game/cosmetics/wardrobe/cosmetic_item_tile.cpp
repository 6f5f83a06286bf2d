/*
 * Draws one cosmetic record on a tile and keeps the drawing in step with CosmeticManager. Setup
 * stores the record and redraws the parts from it, while SetEmpty drops the record and shows the
 * empty look. After that, the manager's events refresh single marks, or the whole tile when its
 * own item levels up. A tap may toggle the selection and then opens the item's popup. The record
 * is shared with the inventory, so the handlers read its current state instead of receiving it.
 */
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_item_popup.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Cosmetics {

using engine::Color;
using engine::Object;
using engine::Ref;

// This and the two helpers below skip parts that a tile's layout leaves out, so callers need no
// checks of their own.
static void Show(const Ref<Object>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}
static void Write(const Ref<engine::Label>& label, const std::string& text) {
  if (label) label->SetText(text);
}
static void Paint(const Ref<engine::Image>& image, Color color) {
  if (image) image->SetColor(color);
}

void CosmeticItemTile::Setup(const CosmeticRecord& item, engine::Action<bool> onSelected) {
  if (!item) return SetEmpty();
  // Must come before the Show and Update calls, which read the item from this member.
  displayedItem = item;
  selectedStateChangedAction = std::move(onSelected);
  // A new setup starts unselected, and the selection action is not told of it.
  selected = false;
  Show(displayedItemParent, true);
  Show(emptyDisplay, false);
  Show(selectedHolder, false);
  ShowLook();
  ShowExperience();
  UpdateEquippedIndicator();
  UpdateNewItemIndicator();
  UpdateUpgradeIndicator();
}

// Needs a displayed item, since it is dereferenced without a check; Setup makes sure of that.
void CosmeticItemTile::ShowLook() const {
  const CosmeticInstanceData& item = *displayedItem;
  Write(levelLabel, item.unlocked ? item.DisplayLevel() : "?");
  Show(lockedVisuals, !item.unlocked);
  if (cosmeticIcon) {
    cosmeticIcon->SetSprite(CosmeticsDataAccessor::GetCosmeticIcon(item.itemId));
    cosmeticIcon->SetColor(item.unlocked ? Color::White() : Color{0, 0, 0, 0.5f});
  }
  const std::string rarity = item.DisplayRarity();
  if (rarityLabel) rarityLabel->SetText(Zorv::Localization::LocalizationManager::GetText("rarity_" + rarity));
  const RarityDefinition* look = PackDataAccessor::TryGetRarityDefinition(rarity);
  // A rarity without a definition leaves the colours, materials and sprites that the tile already
  // has.
  if (!look) return;
  for (const auto& label : {levelLabel, upgradeLevelCountDisplay})
    if (label) label->SetMaterial(look->rarityTextMaterial);
  Paint(rarityHolder, look->rarityColor);
  Paint(levelHolder, look->rarityColor);
  if (rarityBorder) rarityBorder->SetSprite(look->borderSprite);
  if (cosmeticBackground) cosmeticBackground->SetSprite(look->backgroundSprite);
}

// Like ShowLook, this needs a displayed item.
void CosmeticItemTile::ShowExperience() const {
  const CosmeticInstanceData& item = *displayedItem;
  Show(levelUpReadyBar, item.LevelUpReady());
  Show(levelUpReadyIndicator, item.LevelUpReady());
  Show(isMaxLevelHolder, item.IsMaxLevel());
  if (xpProgressBar) xpProgressBar->SetFillAmount(item.ExpProgressPercentage());
  // With 3 of 10 points this gives "3/10", and at the top level "MAX". Tiles that don't show
  // fractions write just "3".
  const std::string fraction =
      item.IsMaxLevel() ? "MAX" : std::to_string(item.exp) + "/" + std::to_string(item.NextLevelExp());
  Write(xpProgressLabel, displayXpValueAsFraction ? fraction : std::to_string(item.exp));
  if (!scValueLabel) return;
  // The rate is for one duplicate and each point of exp counts as one: at 200 coins apiece, an exp
  // of 3 is shown as worth 600.
  const double worth = CosmeticManager::GetSoftCurrencyConversionForDuplicateCosmetic(item.itemId) * item.exp;
  scValueLabel->SetText("+<sprite=0>" + Zorv::Helper::CurrencyHelper::CurrencyToString(worth));
}

void CosmeticItemTile::SetEmpty() {
  // With no record, the mark updates and Click do nothing, so later events can't bring marks back
  // onto an empty tile.
  displayedItem = nullptr;
  Show(displayedItemParent, false);
  for (const auto& mark : {equippedHolder, newItemIndicator, levelUpReadyIndicator, unopenedUpgradeIndicator})
    Show(mark, false);
  Show(emptyDisplay, true);
}

// This and the next two also run as event handlers, at times when the tile may be empty, hence
// their checks.
void CosmeticItemTile::UpdateEquippedIndicator() const {
  if (displayedItem) Show(equippedHolder, displayedItem->equipped);
}
// A locked item gets no new mark, even though it has not been seen.
void CosmeticItemTile::UpdateNewItemIndicator() const {
  if (displayedItem)
    Show(newItemIndicator, displayedItem->unlocked && !CosmeticManager::HasSeenItem(displayedItem->itemId));
}
// Goes by instance id, and the mark lasts until the manager drops that id, as OnOpenedInstance
// does.
void CosmeticItemTile::UpdateUpgradeIndicator() const {
  if (displayedItem) Show(unopenedUpgradeIndicator, CosmeticManager::HasNotViewedUpgrade(displayedItem->instanceId));
}

// A toggle: a second call takes the selection back. It doesn't call the selection action; Click
// does that.
void CosmeticItemTile::SetSelected() {
  selected = !selected;
  Show(selectedHolder, selected);
}

void CosmeticItemTile::Deselect() {
  selected = false;
  Show(selectedHolder, false);
}

void CosmeticItemTile::Click() {
  if (!displayedItem) return;
  // A worn item can't be selected by a tap, but its popup still opens below.
  if (allowSelection && !displayedItem->equipped) {
    SetSelected();
    if (selectedStateChangedAction) selectedStateChangedAction(selected);
  }
  if (itemPopup) itemPopup->Get<CosmeticItemPopup>().DisplayItem(displayedItem);
}

// WhenDisabled doesn't take these two back, so the new and worn marks stay current while the tile
// is disabled.
void CosmeticItemTile::WhenStarted() {
  CosmeticManager::OnNewItemsChanged() += {this, &CosmeticItemTile::UpdateNewItemIndicator};
  CosmeticManager::OnEquippedItemsChanged() += {this, &CosmeticItemTile::UpdateEquippedIndicator};
}

// Paired with WhenDisabled. Each handler added here must be removed there, or enabling the tile
// again would add it twice.
void CosmeticItemTile::WhenEnabled() {
  CosmeticManager::OnItemLevelUp() += {this, &CosmeticItemTile::OnItemLevelUp};
  CosmeticManager::OnItemInspected() += {this, &CosmeticItemTile::UpdateUpgradeIndicator};
}

void CosmeticItemTile::WhenDisabled() {
  CosmeticManager::OnItemLevelUp() -= {this, &CosmeticItemTile::OnItemLevelUp};
  CosmeticManager::OnItemInspected() -= {this, &CosmeticItemTile::UpdateUpgradeIndicator};
  // An animation cut off halfway would leave its parts in between, so it is taken to its last
  // frame.
  if (upgradeFXDirector && upgradeFXDirector->IsPlaying()) upgradeFXDirector->JumpToEnd();
}

void CosmeticItemTile::OnItemLevelUp(const std::string& instanceId, int levels) {
  if (!displayedItem) return;
  Write(upgradeLevelCountDisplay, "+" + std::to_string(levels));
  // With autoUpdate off, the tile keeps showing the old level and exp until something sets it up
  // again.
  if (!autoUpdate || displayedItem->instanceId != instanceId) return;
  if (upgradeFXDirector) upgradeFXDirector->Play();
  RefreshDisplay();
}

void CosmeticItemTile::Describe(engine::TypeOf<CosmeticItemTile>& type) {
  using Self = CosmeticItemTile;
  type.Base<engine::Component>()
      .Field("autoUpdate", &Self::autoUpdate)
      .Field("allowSelection", &Self::allowSelection)
      .Field("displayXpValueAsFraction", &Self::displayXpValueAsFraction)
      .Field("cosmeticIcon", &Self::cosmeticIcon)
      .Field("cosmeticBackground", &Self::cosmeticBackground)
      .Field("rarityBorder", &Self::rarityBorder)
      .Field("rarityHolder", &Self::rarityHolder)
      .Field("rarityLabel", &Self::rarityLabel)
      .Field("levelHolder", &Self::levelHolder)
      .Field("levelLabel", &Self::levelLabel)
      .Field("xpProgressBar", &Self::xpProgressBar)
      .Field("xpProgressLabel", &Self::xpProgressLabel)
      .Field("scValueLabel", &Self::scValueLabel)
      .Field("levelUpReadyBar", &Self::levelUpReadyBar)
      .Field("isMaxLevelHolder", &Self::isMaxLevelHolder)
      .Field("equippedHolder", &Self::equippedHolder)
      .Field("selectedHolder", &Self::selectedHolder)
      .Field("newItemIndicator", &Self::newItemIndicator)
      .Field("lockedVisuals", &Self::lockedVisuals)
      .Field("levelUpReadyIndicator", &Self::levelUpReadyIndicator)
      .Field("unopenedUpgradeIndicator", &Self::unopenedUpgradeIndicator)
      .Field("displayedItemParent", &Self::displayedItemParent)
      .Field("emptyDisplay", &Self::emptyDisplay)
      .Field("upgradeFXDirector", &Self::upgradeFXDirector)
      .Field("upgradeLevelCountDisplay", &Self::upgradeLevelCountDisplay)
      .Field("itemPopup", &Self::itemPopup)
      .Operation("Click", &Self::Click);
}
static const engine::Registered<CosmeticItemTile> registered;

}  // namespace Gameplay::Cosmetics
