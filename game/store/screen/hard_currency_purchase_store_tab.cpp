// The tile of an item for gems.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/store/items/hard_currency_purchase_manager.h"

namespace Gameplay::Offers {

using Economy::CurrencyDependentButton;

// A second tap within this time was meant for the first.
constexpr float kSecondsBetweenPurchases = 0.5f;

// Sells the one row of the purchase table that hardCurrencyPurchaseId names. The button holds the
// price and calls Purchase, the manager hands over the goods, and Refresh brings the tile back in
// line with what is owned.
class HardCurrencyPurchaseStoreTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<HardCurrencyPurchaseStoreTab>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void ShowGoods();
  bool Refresh();
  void Purchase();
  std::vector<std::string> DefaultAnalyticsCategories(bool isSinglePurchase) const;

  Data::DataIdsHcPurchaseID hardCurrencyPurchaseId;
  engine::Ref<Castle::CastleRewardDisplay> rewardDisplay;  // None for an item that is shown by a picture of its own.
  engine::Ref<CurrencyDependentButton> purchaseButton;
  engine::Ref<engine::Object> ownedDisplay;  // Takes the button's place. None for what can be bought again.
  engine::SceneEvent<> onPurchaseEvent;
  // When set, analyticsCategories replaces both default lists: the one given to the button and the
  // one given to the manager.
  bool overrideAnalytics = false;
  std::vector<std::string> analyticsCategories;
};

void HardCurrencyPurchaseStoreTab::WhenStarted() {
  // Without a row the button gets neither a price nor Purchase as its callback, which is why
  // Purchase can use its row without a test.
  if (!Refresh()) return;
  // A copy of its own, so that the last callback holds the id by value and doesn't reach back into
  // this component. The list for the button lacks the "permanent" or "consumable" that Purchase
  // adds for the manager.
  const std::string id = hardCurrencyPurchaseId;
  purchaseButton->Setup(HardCurrencyPurchaseManager::GetPrice(id), {this, &HardCurrencyPurchaseStoreTab::Purchase},
                        overrideAnalytics ? analyticsCategories : std::vector<std::string>{"store_purchase", id}, [id] {
                          Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("store_navigate", {{"product_id", id}});
                        });
}

// 'Double profit' is sold beside the coins, which are seconds of income.
void HardCurrencyPurchaseStoreTab::WhenEnabled() {
  // Subscribed only while enabled. WhenDisabled removes the same pair of object and method, so
  // opening the store again doesn't add a second subscription. Refresh follows because buffs and
  // ownership may have changed in between.
  Economy::GlobalBuffManager::OnBuffsModified() += {this, &HardCurrencyPurchaseStoreTab::ShowGoods};
  Refresh();
}
void HardCurrencyPurchaseStoreTab::WhenDisabled() {
  Economy::GlobalBuffManager::OnBuffsModified() -= {this, &HardCurrencyPurchaseStoreTab::ShowGoods};
}

// Also called straight from the buff event, without Refresh's test, so it looks for the row
// itself. An item without a row, a display or an info for its reward is passed over.
void HardCurrencyPurchaseStoreTab::ShowGoods() {
  const Data::DataHardCurrencyPurchase* item = HardCurrencyPurchaseManager::TryGetPurchaseData(hardCurrencyPurchaseId);
  if (!item || !rewardDisplay) return;
  const auto* info = Castle::CastleRewardInfo::Find(item->PurchaseResult.RewardType());
  if (info) rewardDisplay->Setup(*info, item->PurchaseResult);
}

// False for an item that has no row.
bool HardCurrencyPurchaseStoreTab::Refresh() {
  if (!HardCurrencyPurchaseManager::TryGetPurchaseData(hardCurrencyPurchaseId)) return false;
  ShowGoods();
  // Ends the pause that Purchase begins, which is why the delayed call there is simply Refresh.
  purchaseButton->SetInteractable(true);
  if (ownedDisplay) {
    const bool isOwned = HardCurrencyPurchaseManager::HasPurchase(hardCurrencyPurchaseId);
    ownedDisplay->SetActive(isOwned);
    purchaseButton->Owner().SetActive(!isOwned);
  }
  return true;
}

// The button takes the gems.
void HardCurrencyPurchaseStoreTab::Purchase() {
  const bool isSinglePurchase =
      HardCurrencyPurchaseManager::TryGetPurchaseData(hardCurrencyPurchaseId)->IsSinglePurchase;
  HardCurrencyPurchaseManager::Purchase(
      hardCurrencyPurchaseId, overrideAnalytics ? analyticsCategories : DefaultAnalyticsCategories(isSinglePurchase));
  onPurchaseEvent.Raise();
  Refresh();
  // Must come after Refresh, which would switch the button on again.
  purchaseButton->SetInteractable(false);
  // Unscaled time, so the pause lasts as long when the game's time is slowed or halted. A second
  // tap after 0.2 seconds does nothing, one after 0.6 buys again.
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenPurchases,
                                                               {this, &HardCurrencyPurchaseStoreTab::Refresh});
}

// From the general to the particular: for an item that can be bought again, "store_purchase",
// "consumable" and then its id.
std::vector<std::string> HardCurrencyPurchaseStoreTab::DefaultAnalyticsCategories(bool isSinglePurchase) const {
  return {"store_purchase", isSinglePurchase ? "permanent" : "consumable", hardCurrencyPurchaseId};
}

void HardCurrencyPurchaseStoreTab::Describe(engine::TypeOf<HardCurrencyPurchaseStoreTab>& type) {
  using Self = HardCurrencyPurchaseStoreTab;
  type.Base<engine::Component>()
      .Field("hardCurrencyPurchaseId", &Self::hardCurrencyPurchaseId)
      .Field("rewardDisplay", &Self::rewardDisplay)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("ownedDisplay", &Self::ownedDisplay)
      .Field("onPurchaseEvent", &Self::onPurchaseEvent)
      .Field("overrideAnalytics", &Self::overrideAnalytics)
      .Field("analyticsCategories", &Self::analyticsCategories);
}
static const engine::Registered<HardCurrencyPurchaseStoreTab> registered;

}  // namespace Gameplay::Offers
