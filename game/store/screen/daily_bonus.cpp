// The bundle of the day: its tile in the store, its popup, and the strip that counts the days.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_manager.h"
#include "game/store/items/daily_bundle_purchase_offer_handler.h"
#include "game/store/items/sold_goods.h"
#include "game/store/screen/bundle_display.h"

namespace Gameplay::Offers {

using Zorv::Localization::LocalizationManager;
using Zorv::Timing::TimerDisplay;
using Handler = DailyBundlePurchaseOfferHandler;

// The popup. It hands the base the handler's current bundle, and swaps the buy button for a
// countdown whenever CanPurchase is false. The overrides of SetName and SetForSale change what the
// base does with a bundle: the title counts purchases, and the popup never hides itself.
class DailyBonusPopup : public BundleDisplay {
 public:
  static constexpr const char* DailyBundleLocId = "store_tile_info_subheader_dailybonus";

  static void Describe(engine::TypeOf<DailyBonusPopup>& type) {
    using Self = DailyBonusPopup;
    type.Base<BundleDisplay>()
        .Field("dailyBundleHandler", &Self::dailyBundleHandler)
        .Field("buyButton", &Self::buyButton)
        .Field("nextBundleCountdown", &Self::nextBundleCountdown)
        .Field("onPurchaseComplete", &Self::onPurchaseComplete);
  }

 private:
  // The state is read from the handler once and then followed through its events, so the popup is
  // right from the start and needs no event to fill it. OnBundlePurchased belongs to the handler's
  // type, the other two events to the instance set in the scene.
  void WhenStarted() override {
    BundleDisplay::WhenStarted();
    DisplayBundle(Handler::CurrentActiveBundle());
    ShowAvailable(Handler::CanPurchase());
    nextBundleCountdown->UpdateDisplay(Handler::TimeToNext());
    dailyBundleHandler->OnPurchaseAvailableStateChanged += {this, &DailyBonusPopup::ShowAvailable};
    dailyBundleHandler->OnUpdateRemainingTime +=
        {this, [this](engine::TimeSpan left) { nextBundleCountdown->UpdateDisplay(left); }};
    Handler::OnBundlePurchased() += {this, &DailyBonusPopup::ShowNext};
  }

  // The title carries the number of the purchase to come, not the bundle's name: after 6 purchases
  // the text is given 7. The count is read at the moment of the call, so the number is as new as
  // the last call.
  void SetName(const std::string& /*bundleId*/) override {
    nameLabel->SetText(LocalizationManager::GetText(DailyBundleLocId, {Handler::CurrentPurchaseCount() + 1}));
  }

  // The card in the store is hidden instead.
  void SetForSale(bool /*isForSale*/) override {}

  // Exactly one of the two is active: the button while the bundle can be bought, the countdown
  // while the player waits.
  void ShowAvailable(bool isAvailable) {
    buyButton->SetActive(isAvailable);
    nextBundleCountdown->Owner().SetActive(!isAvailable);
  }

  // Each day's bundle has a product of its own.
  void ShowNext() {
    onPurchaseComplete.Raise();
    // Asks the handler afresh, because the bundle shown so far may no longer be the current one.
    // Whether this one can be bought yet is left to ShowAvailable.
    DisplayBundle(Handler::CurrentActiveBundle());
  }

  engine::Ref<Handler> dailyBundleHandler;
  engine::Ref<engine::Object> buyButton;
  engine::Ref<TimerDisplay> nextBundleCountdown;
  engine::SceneEvent<> onPurchaseComplete;
};
static const engine::Registered<DailyBonusPopup> popup;

// One day of the strip.
class DailyBonusProgressToggle : public engine::Component {
 public:
  // Collected and active are set apart from each other. A day still to come has both off, and so
  // has the next day while its bundle can't be bought yet.
  void SetCollectedState(bool isCollected) const {
    for (const auto& object : collectedObjects) object->SetActive(isCollected);
  }
  void SetActiveState(bool isActive) const {
    for (const auto& object : activeObjects) object->SetActive(isActive);
  }
  // Takes a count from zero and shows it from one: 7 gives the text an 8.
  void UpdateLabel(int count) const { dayLabel->SetText(LocalizationManager::GetText(dayLabelLocId, {count + 1})); }

  static void Describe(engine::TypeOf<DailyBonusProgressToggle>& type) {
    using Self = DailyBonusProgressToggle;
    type.Base<engine::Component>()
        .Field("collectedObjects", &Self::collectedObjects)
        .Field("activeObjects", &Self::activeObjects)
        .Field("dayLabel", &Self::dayLabel)
        .Field("dayLabelLocId", &Self::dayLabelLocId);
  }

 private:
  std::vector<engine::Ref<engine::Object>> collectedObjects;
  // An object that stands in both lists ends up as SetActiveState leaves it, since Refresh calls
  // that one last.
  std::vector<engine::Ref<engine::Object>> activeObjects;
  engine::Ref<engine::Label> dayLabel;
  std::string dayLabelLocId = "store_tile_info_label_dailybonus_day";
};
static const engine::Registered<DailyBonusProgressToggle> toggle;

// The strip. It keeps no progress of its own: Refresh works out every toggle from the handler's
// purchase count and CanPurchase, so it can be called at any time and as often as needed.
class DailyBonusProgressDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DailyBonusProgressDisplay>& type) {
    type.Base<engine::Component>()
        .Field("dailyBundleHandler", &DailyBonusProgressDisplay::dailyBundleHandler)
        .Field("progressToggles", &DailyBonusProgressDisplay::progressToggles);
  }

 private:
  void WhenStarted() override {
    Refresh();
    // At a purchase, and when the next day has begun.
    dailyBundleHandler->OnPurchaseAvailableStateChanged += {this, &DailyBonusProgressDisplay::Refresh};
  }

  // With a cycle of 7 and 9 purchases, collected is 2 and firstDay is 7: the first two toggles are
  // collected, the third is active if its bundle can be bought, and the labels start at day 8.
  // After 14 purchases collected is 0. While the player waits, all seven stay collected under days
  // 8 to 14; once the next bundle can be bought, the first is active as day 15.
  void Refresh() {
    // Divisor of the next line, so the handler must have at least one bundle.
    const int cycle = Handler::TotalBundleCount();
    const int collected = Handler::CurrentPurchaseCount() % cycle;
    const bool isAvailable = Handler::CanPurchase();
    // On the evening of its last day a round is shown as it ended.
    const bool isRoundComplete = !isAvailable && collected == 0;
    // Purchases made before the round that is shown. A completed round has collected at 0, so a
    // whole cycle is taken off to get back to its start.
    const int firstDay = Handler::CurrentPurchaseCount() - (isRoundComplete ? cycle : collected);
    for (int day = 0; day < static_cast<int>(progressToggles.size()); ++day) {
      progressToggles[day]->SetCollectedState(isRoundComplete || day < collected);
      progressToggles[day]->SetActiveState(isAvailable && day == collected);
      progressToggles[day]->UpdateLabel(firstDay + day);
    }
  }

  engine::Ref<Handler> dailyBundleHandler;
  // In the order of the days, as the index is the day within the round.
  std::vector<engine::Ref<DailyBonusProgressToggle>> progressToggles;
};
static const engine::Registered<DailyBonusProgressDisplay> progressDisplay;

// The tile that opens the popup.
class DailyBonusStorePanel : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DailyBonusStorePanel>& type) {
    using Self = DailyBonusStorePanel;
    type.Base<engine::Component>()
        .Field("dailyOfferHandler", &Self::dailyOfferHandler)
        .Field("openOfferButton", &Self::openOfferButton)
        .Field("countdownToNextOffer", &Self::countdownToNextOffer);
  }

 private:
  void WhenStarted() override {
    ShowAvailable(Handler::CanPurchase());
    countdownToNextOffer->UpdateDisplay(Handler::TimeToNext());
    dailyOfferHandler->OnPurchaseAvailableStateChanged += {this, &DailyBonusStorePanel::ShowAvailable};
    dailyOfferHandler->OnUpdateRemainingTime +=
        {this, [this](engine::TimeSpan left) { countdownToNextOffer->UpdateDisplay(left); }};
  }

  // The tile goes away only when a bundle can be bought and SoldGoods finds it of no use. While
  // the player waits it stays to show the countdown, and IsOfUse isn't even asked.
  void ShowAvailable(bool isAvailable) {
    Owner().SetActive(!isAvailable || SoldGoods::IsOfUse(Handler::CurrentActiveBundle()));
    openOfferButton->SetActive(isAvailable);
    countdownToNextOffer->Owner().SetActive(!isAvailable);
  }

  engine::Ref<Handler> dailyOfferHandler;
  engine::Ref<engine::Object> openOfferButton;
  engine::Ref<TimerDisplay> countdownToNextOffer;
};
static const engine::Registered<DailyBonusStorePanel> storePanel;

}  // namespace Gameplay::Offers
