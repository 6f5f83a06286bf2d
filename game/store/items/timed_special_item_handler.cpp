/*
 * Keeps one item of a list on sale, with its id and the number bought in the save. The base's
 * timer calls OnReset, which clears the count and draws another item. Cost and limit aren't saved
 * but looked up in the list by Refresh, so a Refresh has to follow wherever DrawItem may have
 * changed the id. OnPurchase hands over the current item and counts it.
 */
#include "game/store/items/timed_special_item_handler.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

namespace Gameplay::Offers {

void TimedSpecialItemHandler::WhenStarted() {
  // Fills the saved times and starts the timer that later leads to OnReset.
  TimedResettableHandler::WhenStarted();
  // For a new player, and for one whose item has left the list.
  if (std::ranges::count(possibleCosmetics, ItemId(), &SpecialItemData::CosmeticID) == 0) DrawItem();
  // Needed even when nothing was drawn, since the cached cost and limit begin at 0 on each start.
  Refresh();
}

void TimedSpecialItemHandler::DrawItem() {
  std::vector<std::string> others;
  for (const SpecialItemData& item : possibleCosmetics) {
    // Leaving out the current item makes a reset bring a different one. Of A, B and C with B on
    // sale, the draw is between A and C.
    if (!(item.CosmeticID == ItemId())) others.push_back(item.CosmeticID);
  }
  // With nothing else in the list, the saved item simply stays.
  if (!others.empty()) saveItemId->SetValue(others[engine::Random::Index(others.size())]);
}

void TimedSpecialItemHandler::Refresh() {
  const auto item = std::ranges::find(possibleCosmetics, ItemId(), &SpecialItemData::CosmeticID);
  // An id that isn't in the list leaves the cached values as they were, but the event is raised
  // all the same.
  if (item != possibleCosmetics.end()) {
    cachedCost = item->Cost;
    cachedMaxPurchaseCount = item->MaxPurchaseCount;
  }
  OnSpecialItemRefreshed.Raise();
}

void TimedSpecialItemHandler::OnReset() {
  // Cleared before Refresh raises its event, so that a listener who asks CanPurchase() no longer
  // meets the count of the former item.
  savePurchaseCount->SetValue(0);
  DrawItem();
  Refresh();
  OnPurchaseCountUpdated.Raise();
}

void TimedSpecialItemHandler::OnPurchase() {
  const Cosmetics::CosmeticRecord former = Cosmetics::CosmeticManager::GetCosmeticFromItemId(ItemId());
  // Asked before AddItem, because afterwards the player has the item in any case. An item without
  // a record counts as new.
  const bool isCopy = former && former->unlocked;
  Cosmetics::CosmeticManager::AddItem(ItemId());
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn({{ItemId(), 1}}));
  // Saved before the events, whose listeners may read the count.
  savePurchaseCount->SetValue(CurrentPurchaseCount() + 1);
  OnPurchaseCountUpdated.Raise();
  OnItemBought().RaiseGuarded(ItemId(), isCopy);
}

void SpecialItemData::Describe(engine::TypeOf<SpecialItemData>& type) {
  type.Field("CosmeticID", &SpecialItemData::CosmeticID)
      .Field("Cost", &SpecialItemData::Cost)
      .Field("MaxPurchaseCount", &SpecialItemData::MaxPurchaseCount);
}

void TimedSpecialItemHandler::Describe(engine::TypeOf<TimedSpecialItemHandler>& type) {
  using Self = TimedSpecialItemHandler;
  using Zorv::Save::ManagedSaveValueAttribute;
  type.Base<TimedResettableHandler>()
      .Field("specialItemInstanceId", &Self::specialItemInstanceId)
      .Field("possibleCosmetics", &Self::possibleCosmetics)
      .Field("savePurchaseCount", &Self::savePurchaseCount, ManagedSaveValueAttribute("PurchaseCount", true))
      .Field("saveItemId", &Self::saveItemId, ManagedSaveValueAttribute("ItemId", true));
}
static const engine::Registered<TimedSpecialItemHandler> registered;

}  // namespace Gameplay::Offers
