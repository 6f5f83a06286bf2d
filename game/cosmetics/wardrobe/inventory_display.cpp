/*
 * Fills a scroll view with the items of one category and keeps it up to date. Initialise
 * subscribes to the inventory and to equipment changes, which lead through SetShouldRefresh to
 * RefreshTiles, at once or when the display is next enabled. SetCosmeticType closes the books on
 * the category being left before it turns to the next. The category and the excluded items are
 * remembered, so that a refresh can repeat the last choice.
 */
#include "game/cosmetics/wardrobe/inventory_display.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/wardrobe_calls.h"

namespace Gameplay::Cosmetics {

// What isn't owned is shown while it can be had from packs. Pets are a surprise.
static bool MayBeShown(const CosmeticInstanceData& item) {
  const CosmeticPackSet set = item.PackSet();
  return item.unlocked || set == CosmeticPackSet::standard ||
         (CosmeticDeliveryManager::AnySetActiveOrPreview() && set == CosmeticDeliveryManager::CurrentSet());
}

void InventoryDisplay::Initialise() {
  // Reached from WhenStarted and from SetCosmeticType, whichever comes first. The flag keeps the
  // subscriptions from being made twice.
  if (std::exchange(initialised, true)) return;
  CosmeticManager::OnInventoryUpdated() += {this, &InventoryDisplay::SetShouldRefresh};
  CosmeticManager::OnEquippedItemsChanged() += {this, &InventoryDisplay::SetShouldRefresh};
  if (scrollHandler) scrollHandler->OnSelectedChanged += {this, [this] { OnSelectedItemsChanged.Raise(); }};
  if (currentDisplayedCategory.empty()) currentDisplayedCategory = defaultCategory.Value();
  RefreshTiles({});
}

void InventoryDisplay::SetCosmeticType(const std::string& category, const Records& excluded) {
  Initialise();
  // This and the clearing below work on currentDisplayedCategory, so they must come before it
  // changes.
  MarkSeen();
  if (!currentDisplayedCategory.empty()) CosmeticManager::ClearUpgradedIds(currentDisplayedCategory);
  currentDisplayedCategory = category;
  RefreshTiles(excluded);
  OnCategoryChanged.Raise(category);
}

void InventoryDisplay::RefreshTiles(const Records& excluded) {
  // Kept for refreshes that come from events, which have no list of their own. Those pass this
  // very member back in, and the assignment then changes nothing.
  previousExcluded = excluded;
  if (scrollHandler) {
    scrollHandler->ClearSelected();
    Records items = CosmeticManager::GetItemsOfType(currentDisplayedCategory);
    // Takes out what may not be shown as well as what the caller excluded, before the rest is put
    // in order.
    std::erase_if(items, [&](const CosmeticRecord& item) {
      return !MayBeShown(*item) || std::ranges::count(excluded, item) > 0;
    });
    scrollHandler->SetDisplayedItems(CosmeticManager::InOrderOfWorth(std::move(items)));
    scrollHandler->JumpToStart();
  }
  OnDisplayedItemsChanged.Raise();
}

void InventoryDisplay::SetShouldRefresh() {
  // A hidden display puts the work off until WhenEnabled.
  if (IsActiveAndEnabled()) return RefreshTiles(previousExcluded);
  shouldRefresh = true;
}

// Where something calls, unless that is what was shown last.
void InventoryDisplay::WhenEnabled() {
  const std::string calling = WardrobeCalls::FirstCategory();
  // A category that calls and was shown last is kept, even if another comes earlier in the order.
  // If head and hand both call and hand was last, hand stays; if torso was last, the display turns
  // to head.
  const bool isShown = !currentDisplayedCategory.empty() && WardrobeCalls::From(currentDisplayedCategory);
  if (!calling.empty() && !isShown) {
    // Starts without exclusions, and also works before WhenStarted, since SetCosmeticType
    // initialises first.
    SetCosmeticType(calling);
  } else if (shouldRefresh) {
    RefreshTiles(previousExcluded);
  }
}

void InventoryDisplay::WhenDisabled() {
  MarkSeen();
  OnDisplayedItemsChanged.Raise();
}

void InventoryDisplay::MarkSeen() const {
  // There is no category yet if the display closes before it was ever filled.
  if (!currentDisplayedCategory.empty()) CosmeticManager::SetItemsOfTypeSeen(currentDisplayedCategory);
}

InventoryDisplay::Records InventoryDisplay::GetSelectedItems() const {
  return scrollHandler ? scrollHandler->GetSelectedInstances() : Records();
}

// A missing tile becomes an empty reference, which callers can test for.
static engine::Ref<engine::Object> ObjectOf(const CosmeticItemTile* tile) {
  return tile ? engine::Ref<engine::Object>(tile->Owner()) : engine::Ref<engine::Object>();
}

engine::Ref<engine::Object> InventoryDisplay::GetFirstTile() const {
  return scrollHandler ? ObjectOf(scrollHandler->GetFirstActiveTile()) : engine::Ref<engine::Object>();
}
engine::Ref<engine::Object> InventoryDisplay::GetTileForInstance(const CosmeticRecord& item) const {
  return scrollHandler ? ObjectOf(scrollHandler->GetTileForInstance(item)) : engine::Ref<engine::Object>();
}

void InventoryDisplay::Describe(engine::TypeOf<InventoryDisplay>& type) {
  type.Base<engine::Component>()
      .Field("defaultCategory", &InventoryDisplay::defaultCategory)
      .Field("scrollHandler", &InventoryDisplay::scrollHandler)
      .Operation("EventFriendlySetCosmeticType",
                 [](InventoryDisplay& display, const std::string& category) { display.SetCosmeticType(category); });
}
static const engine::Registered<InventoryDisplay> registered;

}  // namespace Gameplay::Cosmetics
