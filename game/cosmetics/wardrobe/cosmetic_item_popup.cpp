/*
 * Fills a card with one item: its look, its buttons, and its buffs now and after the upgrade that
 * the experience allows. DisplayItem stores the record in cachedItem, and everything after it
 * reads from there, so it has to come before the other methods. Upgrade remembers the old level,
 * raises the item and plays the director if there is one; UpgradeAnimationCompleted then shows the
 * new values and counts them up from the old. Closing the card cuts a running animation short.
 */
#include "game/cosmetics/wardrobe/cosmetic_item_popup.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/item_upgrade.h"
#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_cosmetic_category.h"

namespace Gameplay::Cosmetics {

// Compares whole thousandths, as smaller differences count as equal: 0.1234 and 0.1239 both give
// 123.
static bool ReadAlike(const CosmeticBuff& first, const CosmeticBuff& second) {
  return std::floor(first.BuffValue * 1000) == std::floor(second.BuffValue * 1000);
}

// Puts the profit from mere owning into the form of a buff, so that it can be shown and counted up
// like the others.
static CosmeticBuff OwnedBuff(const CosmeticInstanceData& item, int level) {
  return {::Data::DataIdsCosmeticBuffID::BuffAllProfit, true, CosmeticManager::GetOwnedProfitBoost(item.itemId, level)};
}

static bool IsPet(const CosmeticInstanceData& item) {
  return item.CosmeticType() == ::Data::DataIdsCosmeticCategory::CategoryPet;
}

void CosmeticItemPopup::DisplayItem(const CosmeticRecord& item) {
  if (!item) return;
  // Must be set before ShowButtons and ShowStats, which take no item but read this one.
  cachedItem = item;
  itemDisplay->Setup(item);
  if (cosmeticTypeIcon) cosmeticTypeIcon->SetSprite(CosmeticsDataAccessor::GetCosmeticTypeIcon(item->CosmeticType()));
  nameLabel->SetText(item->unlocked ? CosmeticsDataAccessor::GetCosmeticName(item->itemId) : "???");
  // What is no record of the player's, such as a preview or what the game puts on by itself, has nothing to press.
  const bool isPlayers = CosmeticManager::GetCosmeticFromInstanceId(item->instanceId) == item;
  // Compares the records themselves, so a preview with the same id doesn't pass. An unlocked
  // preview shows neither of the two holders.
  unlockedHolder->SetActive(item->unlocked && isPlayers);
  lockedHolder->SetActive(!item->unlocked);
  // An unknown rarity leaves the material and colour as they were. The displayed rarity may be an
  // override, while the backing of the stats goes by the item's own.
  if (const RarityDefinition* look = PackDataAccessor::TryGetRarityDefinition(item->DisplayRarity())) {
    nameLabel->SetMaterial(look->rarityTextMaterial);
    if (cardBackground) cardBackground->SetColor(look->rarityCardBackgroundColor);
  }
  ShowButtons();
  ShowStats();
  onSetPackSet.Raise(item->PackSet());
  onDisplayPet.Raise(IsPet(*item));
  CosmeticManager::OnOpenedInstance(item->instanceId);
  // A card that is already open only gets its new content.
  if (!IsDisplaying()) Display(false);
}

void CosmeticItemPopup::ShowButtons() const {
  // One of the two shows at a time. The upgrade button stays in view and only stops reacting.
  equipButton->SetActive(!cachedItem->equipped);
  unequipButton->SetActive(cachedItem->equipped);
  upgradeButton->SetInteractable(cachedItem->LevelUpReady());
}

void CosmeticItemPopup::ShowStats() {
  const CosmeticInstanceData& item = *cachedItem;
  const bool isReady = item.LevelUpReady();
  // The available levels ignore the highest one, so the sum is capped: level 3 with 2 available
  // and a highest of 4 gives 4, not 5. With none available, this is the present level.
  const int nextLevel = std::min(item.level + item.GetAvailableLevels(), item.MaxLevel());
  const engine::Color backing = PackDataAccessor::GetRarityDefinition(item.Rarity()).rarityCardBackgroundColor;
  // The game keeps no record of what nobody can own.
  if (ownedHolder) ownedHolder->SetActive(CosmeticManager::GetCosmeticFromItemId(item.itemId) != nullptr);
  if (ownedBuffLabel) {
    const CosmeticBuff now = OwnedBuff(item, item.level);
    const CosmeticBuff next = OwnedBuff(item, nextLevel);
    ownedBuffLabel->SetStatDisplay(now, next, isReady);
    ownedBuffLabel->SetBackingColor(backing);
    ownedBuffLabel->SetStatActive(item.unlocked);
    if (ReadAlike(now, next)) ownedBuffLabel->HideNextStatValue();
  }
  const auto now = CosmeticsDataAccessor::GetCosmeticBuffs(item.itemId, item.level);
  // At the highest level there is nothing to come, and the empty list leaves each row without a
  // next value.
  const auto next =
      item.IsMaxLevel() ? std::vector<CosmeticBuff>() : CosmeticsDataAccessor::GetCosmeticBuffs(item.itemId, nextLevel);
  // The item shown before may have had more buffs, so all rows go off and the loop turns on those
  // in use.
  for (const auto& label : buffLabels) label->Owner().SetActive(false);
  if (petAbilityDisplay) petAbilityDisplay->Owner().SetActive(false);
  const std::vector<CosmeticItemStatDisplay*> rows = BuffRows();
  // Buffs beyond the number of rows are not shown, and rows beyond the number of buffs stay off.
  for (std::size_t i = 0; i < std::min(rows.size(), now.size()); ++i) {
    const auto nextBuff = i < next.size() ? std::optional(next[i]) : std::nullopt;
    rows[i]->Owner().SetActive(true);
    rows[i]->SetStatDisplay(now[i], nextBuff, isReady);
    rows[i]->SetBackingColor(backing);
    // These buffs work only while the item is worn, whereas the owned one above needs only an
    // unlocked item.
    rows[i]->SetStatActive(item.equipped);
    if (nextBuff && item.unlocked && ReadAlike(now[i], *nextBuff)) rows[i]->HideNextStatValue();
  }
}

// The order is that of the buffs. With an ability display, a pet's first buff goes to the first
// label and its second to that display, so there must be at least one label; other items use the
// labels alone.
std::vector<CosmeticItemStatDisplay*> CosmeticItemPopup::BuffRows() const {
  if (petAbilityDisplay && IsPet(*cachedItem)) return {buffLabels.at(0).Get(), petAbilityDisplay.Get()};
  std::vector<CosmeticItemStatDisplay*> rows;
  for (const auto& label : buffLabels) rows.push_back(label.Get());
  return rows;
}

void CosmeticItemPopup::Equip() {
  CosmeticManager::EquipItem(cachedItem->instanceId);
  // Comes after the manager's call, so that the card reads the changed state.
  RefreshDisplay();
}

void CosmeticItemPopup::Unequip() {
  CosmeticManager::UnequipItem(cachedItem->instanceId);
  RefreshDisplay();
}

void CosmeticItemPopup::Upgrade() {
  if (!cachedItem->LevelUpReady()) return;
  // Must be kept before LevelUp changes the record, as the count starts from this level.
  cachedPreviousLevel = cachedItem->level;
  ItemUpgradeReport report;
  const int levels = report.LevelUp(*cachedItem);
  report.Send();
  CosmeticManager::SendItemLevelUp(cachedItem->instanceId, levels);
  CosmeticManager::OnOpenedInstance(cachedItem->instanceId);
  // With a director the method ends here, and the new values wait until UpgradeAnimationCompleted
  // is called. Without one they are shown at once.
  if (director) return director->Play();
  UpgradeAnimationCompleted();
}

// What it would still do is of no use to a card that closes, and its pose would stay.
void CosmeticItemPopup::OnHide() {
  if (!director || !director->IsPlaying()) return;
  // The jump goes first, so that the pose taken is that of the end.
  director->JumpToEnd();
  director->PoseNow();
}

// The refresh can bring back the next values, so they are hidden after it and before the count.
// After an upgrade from level 2 to 4, the rows count from the buffs of level 2 to those of level
// 4, in one go.
void CosmeticItemPopup::UpgradeAnimationCompleted() {
  RefreshDisplay();
  HideNextBuffValues();
  const CosmeticInstanceData& item = *cachedItem;
  if (ownedBuffLabel)
    ownedBuffLabel->TweenCurrentBuff(OwnedBuff(item, item.level), OwnedBuff(item, cachedPreviousLevel));
  const auto now = CosmeticsDataAccessor::GetCosmeticBuffs(item.itemId, item.level);
  const auto before = CosmeticsDataAccessor::GetCosmeticBuffs(item.itemId, cachedPreviousLevel);
  const std::vector<CosmeticItemStatDisplay*> rows = BuffRows();
  // A buff that the earlier level lacked has no value to start from and gets none.
  for (std::size_t i = 0; i < std::min(now.size(), rows.size()); ++i)
    rows[i]->TweenCurrentBuff(now[i], i < before.size() ? std::optional(before[i]) : std::nullopt);
}

void CosmeticItemPopup::HideNextBuffValues() const {
  if (ownedBuffLabel) ownedBuffLabel->HideNextStatValue();
  for (const CosmeticItemStatDisplay* row : BuffRows()) row->HideNextStatValue();
}

// The compiler checks the member pointers but not the strings, so renaming a member leaves its
// string as it was.
void CosmeticItemPopup::Describe(engine::TypeOf<CosmeticItemPopup>& type) {
  using Self = CosmeticItemPopup;
  type.Base<UiScreen>()
      .Field("itemDisplay", &Self::itemDisplay)
      .Field("cosmeticTypeIcon", &Self::cosmeticTypeIcon)
      .Field("nameLabel", &Self::nameLabel)
      .Field("cardBackground", &Self::cardBackground)
      .Field("unlockedHolder", &Self::unlockedHolder)
      .Field("lockedHolder", &Self::lockedHolder)
      .Field("ownedHolder", &Self::ownedHolder)
      .Field("ownedBuffLabel", &Self::ownedBuffLabel)
      .Field("buffLabels", &Self::buffLabels)
      .Field("petAbilityDisplay", &Self::petAbilityDisplay)
      .Field("equipButton", &Self::equipButton)
      .Field("unequipButton", &Self::unequipButton)
      .Field("upgradeButton", &Self::upgradeButton)
      .Field("director", &Self::director)
      .Field("onDisplayPet", &Self::onDisplayPet)
      .Field("onSetPackSet", &Self::onSetPackSet)
      .Operation("Equip", &Self::Equip)
      .Operation("Unequip", &Self::Unequip)
      .Operation("Upgrade", &Self::Upgrade)
      .Operation("UpgradeAnimationCompleted", &Self::UpgradeAnimationCompleted);
}
static const engine::Registered<CosmeticItemPopup> registered;

}  // namespace Gameplay::Cosmetics
