/*
 * Shows a store bundle with its name, picture, rewards and purchase button, and hides the whole
 * object while the bundle isn't for sale. DisplayBundle remembers the bundle in shown and fills
 * the parts, then HideUnlessForSale decides whether it may be seen. That decision is taken again
 * when the catalogue loads or a watched condition changes. TimedBundleDisplay sends the current
 * bundle of its handler down the same path and keeps a timer beside it.
 */
#include "game/store/screen/bundle_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/rewards/paid_goods.h"
#include "game/store/items/sold_goods.h"
#include "game/store/items/timed_bundle_offer_handler.h"

namespace Gameplay::Offers {

using Data::DataStoreBundle;
using Zorv::Conditions::ConditionManager;
using Zorv::Purchasing::PurchasingManager;

void BundleDisplay::WhenStarted() {
  SoldGoods::OnBundlePurchased() += {this, &BundleDisplay::OnBundlePurchased};
  PurchasingManager::ProductInfoLoadedAction() += {this, &BundleDisplay::HideUnlessForSale};
  ConditionManager::SubscribeToConditionEnableStateChange(SoldGoods::kCoinsAreOfUse,
                                                          {this, &BundleDisplay::HideUnlessForSale});
  // Without a required condition there is nothing to watch, and HideUnlessForSale counts the
  // bundle as open.
  if (!requiredCondition.Value().empty()) {
    ConditionManager::SubscribeToConditionEnableStateChange(requiredCondition,
                                                            {this, &BundleDisplay::HideUnlessForSale});
  }
  const DataStoreBundle* bundle =
      displaySpecificBundle ? Data::DataAssetStoreBundles::Find(bundleType, bundleId) : nullptr;
  // If no specific bundle is asked for or found, shown stays null and HideUnlessForSale does
  // nothing until someone calls DisplayBundle.
  if (bundle) DisplayBundle(*bundle);
}

void BundleDisplay::WhenEnabled() {
  // The first enabling may come before any bundle was chosen; later ones fill the display anew
  // from the one remembered.
  if (shown) DisplayBundle(*shown);
}

void BundleDisplay::DisplayBundle(const DataStoreBundle& bundle) {
  // Held by address, so the bundle must live as long as it is shown. OnBundlePurchased relies on
  // that address too.
  shown = &bundle;
  if (featureImage && bundle.featureImage) featureImage->SetSprite(bundle.featureImage);
  SetName(bundle.bundleId);
  // Three displays and two items leave the third display off. Items past the last display aren't
  // drawn but still go to PaidGoods with the rest.
  for (std::size_t slot = 0; slot < rewardDisplays.size(); ++slot) {
    rewardDisplays[slot]->SetActive(slot < bundle.items.size());
    if (slot >= bundle.items.size()) continue;
    const Castle::CastleReward& item = bundle.items[slot];
    if (const auto* info = Castle::CastleRewardInfo::Find(item.RewardType())) rewardDisplays[slot]->Setup(*info, item);
  }
  Castle::PaidGoods::Show(bundle.purchaseId, bundle.items);
  purchaseButton->Setup(bundle.purchaseId, "store", Castle::PaidGoods::ReceiverOf(bundle.purchaseId));
  HideUnlessForSale();
}

void BundleDisplay::HideUnlessForSale() {
  if (!shown) return;
  // Until the catalogue has come, the bundle counts as listed; only afterwards can a missing
  // product hide it.
  const bool isListed = !PurchasingManager::HasProductInfo() || PurchasingManager::HasProduct(shown->purchaseId);
  const bool isOpen = requiredCondition.Value().empty() || ConditionManager::IsConditionEnabled(requiredCondition);
  const bool hides = !isListed || !isOpen || !SoldGoods::IsOfUse(*shown);
  // Acts only on a change, and stores the new state before SetForSale. Should activating the
  // object run WhenEnabled at once, the nested call through DisplayBundle finds no difference here
  // and the recursion ends.
  if (std::exchange(isHidden, hides) != hides) SetForSale(!hides);
}

void BundleDisplay::SetForSale(bool isForSale) { Owner().SetActive(isForSale); }

void BundleDisplay::SetName(const std::string& id) {
  nameLabel->SetText(Zorv::Localization::LocalizationManager::GetText(BundleTitlePrefix + id));
}

void BundleDisplay::OnBundlePurchased(const DataStoreBundle* bundle) {
  // Compares addresses, so the event must carry the very object that was displayed; an equal copy
  // wouldn't raise the effect.
  if (bundle == shown) additionalPurchaseEffect.Raise();
}

void BundleDisplay::Describe(engine::TypeOf<BundleDisplay>& type) {
  using Self = BundleDisplay;
  type.Base<engine::Component>()
      .Field("nameLabel", &Self::nameLabel)
      .Field("featureImage", &Self::featureImage)
      .Field("rewardDisplays", &Self::rewardDisplays)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("displaySpecificBundle", &Self::displaySpecificBundle)
      .Field("bundleId", &Self::bundleId)
      .Field("bundleType", &Self::bundleType)
      .Field("additionalPurchaseEffect", &Self::additionalPurchaseEffect)
      .Field("requiredCondition", &Self::requiredCondition);
}
static const engine::Registered<BundleDisplay> bundleDisplay;

// Shows the bundle of the week, and how long it stays.
class TimedBundleDisplay : public BundleDisplay {
 public:
  static void Describe(engine::TypeOf<TimedBundleDisplay>& type) {
    type.Base<BundleDisplay>()
        .Field("refreshTimerDisplay", &TimedBundleDisplay::refreshTimerDisplay)
        .Field("bundleOfferHandler", &TimedBundleDisplay::bundleOfferHandler);
  }

 private:
  void WhenStarted() override {
    // The base comes first, as it makes the subscriptions that later hide or show whatever bundle
    // is displayed.
    BundleDisplay::WhenStarted();
    // The event below tells only of changes, so the bundle that is current already must be fetched
    // once. The timer is filled the same way.
    Show(bundleOfferHandler->CurrentBundle());
    bundleOfferHandler->OnCurrentBundleChanged += {this, &TimedBundleDisplay::Show};
    refreshTimerDisplay->UpdateDisplay(bundleOfferHandler->TimeRemaining());
    bundleOfferHandler->OnUpdateRemainingTime +=
        {this, [this](engine::TimeSpan left) { refreshTimerDisplay->UpdateDisplay(left); }};
  }

  void Show(const DataStoreBundle* bundle) {
    // With no current bundle the previous one stays on display, for DisplayBundle needs a real
    // object.
    if (bundle) DisplayBundle(*bundle);
  }

  engine::Ref<Zorv::Timing::TimerDisplay> refreshTimerDisplay;
  engine::Ref<TimedBundleOfferHandler> bundleOfferHandler;
};
static const engine::Registered<TimedBundleDisplay> timedBundleDisplay;

}  // namespace Gameplay::Offers
