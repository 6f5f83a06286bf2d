/*
 * Looks up items sold for gems by id, hands them over, and keeps a saved list of the ids that can
 * be bought only once. Purchase records the id first, then grants the reward, then raises a static
 * event with the id. The listener component turns ownership into scene events: it asks HasPurchase
 * when it starts and follows the static event from then on.
 */
#include "game/store/items/hard_currency_purchase_manager.h"

#include <algorithm>
#include <limits>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/save/saved.h"

namespace Gameplay::Offers {

using namespace Zorv::Save;
using Data::DataHardCurrencyPurchase;

static StaticSaved<HardCurrencyPurchaseManager, SaveValueListString> savedPurchaseHistory("Purchase History",
                                                                                          SaveOnChange());

const DataHardCurrencyPurchase* HardCurrencyPurchaseManager::TryGetPurchaseData(std::string_view id) {
  const auto* table = Zorv::Data::DataAccessor::GetData<Data::DataAssetHardCurrencyPurchases>();
  return table ? table->GetFirstDataForItemOrNull(id) : nullptr;
}

double HardCurrencyPurchaseManager::GetPrice(std::string_view id) {
  const DataHardCurrencyPurchase* item = TryGetPurchaseData(id);
  return item ? item->Cost : std::numeric_limits<double>::infinity();
}

double HardCurrencyPurchaseManager::GetValue(std::string_view id) {
  const DataHardCurrencyPurchase* item = TryGetPurchaseData(id);
  return item ? item->PurchaseResult.RewardMagnitude() : std::numeric_limits<double>::infinity();
}

bool HardCurrencyPurchaseManager::HasPurchase(std::string_view id) {
  const DataHardCurrencyPurchase* item = TryGetPurchaseData(id);
  // The saved list alone is not enough. An id in it whose row is no longer marked as a single
  // purchase does not count as owned, nor does one whose row has gone.
  return item && item->IsSinglePurchase && std::ranges::count(savedPurchaseHistory->Value(), id) > 0;
}

void HardCurrencyPurchaseManager::Purchase(const std::string& id, const std::vector<std::string>& analyticsCategories) {
  const DataHardCurrencyPurchase& item = *TryGetPurchaseData(id);
  // The HasPurchase check keeps an id from entering the list twice when such an item is handed
  // over again. The reward below is granted in either case.
  if (item.IsSinglePurchase && !HasPurchase(id)) {
    std::vector<std::string> history = savedPurchaseHistory->Value();
    history.push_back(id);
    savedPurchaseHistory->SetValue(std::move(history));
  }
  // A row of type none has nothing to hand over. For such an item, being in the history is the
  // whole purchase.
  if (item.PurchaseResult.RewardType() != Castle::CastleRewardType::none) {
    // Lives to the end of this block, so it is in place during the whole Reward call.
    const Castle::RewardsFlyLater celebrated;
    Castle::CastleRewardManager::Instance()->Reward(item.PurchaseResult, analyticsCategories);
  }
  // Comes last, so a listener that asks HasPurchase about a single purchase already gets true.
  OnPurchaseAction().RaiseGuarded(id);
}

// Tells a scene whether an item is owned: at the start, and when it is bought.
class HardCurrencyPurchaseListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<HardCurrencyPurchaseListener>& type) {
    using Self = HardCurrencyPurchaseListener;
    type.Base<engine::Component>()
        .Field("productId", &Self::productId)
        .Field("onPurchase", &Self::onPurchase)
        .Field("onPurchaseStateChange", &Self::onPurchaseStateChange)
        .Field("onLoadPurchase", &Self::onLoadPurchase);
  }

 private:
  void WhenStarted() override {
    const bool isOwned = HardCurrencyPurchaseManager::HasPurchase(productId);
    // Raised only for an item that was owned before this start. A purchase made later raises
    // onPurchase instead, while onPurchaseStateChange tells of both.
    if (isOwned) onLoadPurchase.Raise();
    onPurchaseStateChange.Raise(isOwned);
    HardCurrencyPurchaseManager::OnPurchaseAction() += {this, &HardCurrencyPurchaseListener::OnPurchased};
  }

  void OnPurchased(const std::string& id) {
    // The static event carries the id of whichever item was bought, so each listener picks out its
    // own.
    if (!(productId == id)) return;
    onPurchase.Raise();
    onPurchaseStateChange.Raise(true);
  }

  Data::DataIdsHcPurchaseID productId;
  engine::SceneEvent<> onPurchase;
  engine::SceneEvent<bool> onPurchaseStateChange;
  engine::SceneEvent<> onLoadPurchase;
};
static const engine::Registered<HardCurrencyPurchaseListener> listener;

}  // namespace Gameplay::Offers
