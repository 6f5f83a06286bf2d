// The store's small notices: what an item does, and that something has been renewed.
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/reward_data_accessor.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/items/timed_resettable_handler.h"
#include "game/store/screen/store_screen.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Offers {

using Zorv::Localization::LocalizationManager;

// Tells what an item of the store does.
class GenericStoreInfoPopup : public Zorv::UI::UiScreen {
 public:
  // The tab's id is put behind it to make the text's key: "gems" gives
  // "store_tile_info_body_gems".
  static constexpr const char* InfoPrefix = "store_tile_info_body_";

  // For texts without a number. The words are set before the screen shows, so those of the last
  // item don't flash up.
  void DisplayInfo(const std::string& storeTabId) {
    infoBody->SetText(LocalizationManager::GetText(InfoPrefix + storeTabId));
    Display(false);
  }
  // The amount comes in already formatted and fills the text's argument.
  void DisplayInfo(const std::string& storeTabId, const std::string& numberValueString) {
    infoBody->SetText(LocalizationManager::GetText(InfoPrefix + storeTabId, {numberValueString}));
    Display(false);
  }

  static void Describe(engine::TypeOf<GenericStoreInfoPopup>& type) {
    type.Base<UiScreen>().Field("infoBody", &GenericStoreInfoPopup::infoBody);
  }

 private:
  engine::Ref<engine::Label> infoBody;
};
static const engine::Registered<GenericStoreInfoPopup> infoPopup;

// A tile's "i".
class InfoButtonHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<InfoButtonHelper>& type) {
    using Self = InfoButtonHelper;
    type.Base<engine::Component>()
        .Field("hardCurrencyPurchaseId", &Self::hardCurrencyPurchaseId)
        .Field("infoScreen", &Self::infoScreen)
        .Field("tabId", &Self::tabId)
        .Operation("OpenInfo", &Self::OpenInfo)
        .Operation("TryOpenInfo", &Self::TryOpenInfo);
  }

 private:
  // Looks up the amount by the purchase id and opens nothing if that id is unknown.
  void TryOpenInfo() {
    const auto* item = HardCurrencyPurchaseManager::TryGetPurchaseData(hardCurrencyPurchaseId);
    if (!item) return;
    const Castle::CastleReward& reward = item->PurchaseResult;
    OpenInfo(Castle::RewardDataAccessor::GetMagnitudeString(reward.RewardType(), reward.RewardMagnitude()));
  }
  // Takes the amount from its caller, so it works without a purchase id. Only tabId decides which
  // text is shown.
  void OpenInfo(const std::string& amount) { infoScreen->Get<GenericStoreInfoPopup>().DisplayInfo(tabId, amount); }

  Data::DataIdsHcPurchaseID hardCurrencyPurchaseId;
  engine::Ref<Zorv::UI::OnDemand> infoScreen;
  std::string tabId;
};
static const engine::Registered<InfoButtonHelper> infoButton;

// On the bubble that tells of something new in the store. The bubble itself waits until the view is clear.
class StoreResetPopup : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreResetPopup>& type) {
    type.Base<engine::Component>()
        .Field("displayCooldown", &StoreResetPopup::displayCooldown)
        .Operation("TryTransitionIn", &StoreResetPopup::TryTransitionIn);
  }

 private:
  // Runs each time the bubble is switched on. Resubscribe, unlike a plain +=, is there so that
  // Withdraw isn't added once more each time.
  void WhenEnabled() override { StoreScreen::OnOpened().Resubscribe({this, &StoreResetPopup::Withdraw}); }
  // Whoever has been in the store needs no telling.
  void Withdraw() { Owner().SetActive(false); }

  // This switches its own object on, so it has to be callable while the bubble is off.
  void TryTransitionIn() {
    // Shown at 1000 with a cooldown of 600, it is refused at 1500, as 1600 is still ahead, and let
    // through at 1600.
    if (lastShowTime + displayCooldown > engine::Time::Now() || IsInStore()) return;
    // Noted only when the bubble really shows. A refused call doesn't lengthen the wait.
    lastShowTime = engine::Time::Now();
    Owner().SetActive(true);
  }

  // A store that hasn't been made yet counts as not being in it.
  static bool IsInStore() {
    const auto* store = engine::Scenes::Get<StoreScreen>();
    return store && store->IsDisplaying();
  }

  // In the unit of Time::Now, and kept per bubble.
  float displayCooldown = 600;
  // Far enough back that the first call passes: at time 0 the sum is -99400.
  double lastShowTime = -100000;
};
static const engine::Registered<StoreResetPopup> resetPopup;

// Hears of every renewal in the store.
class StoreResetListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreResetListener>& type) {
    type.Base<engine::Component>().Field("onDetectedStoreReset", &StoreResetListener::onDetectedStoreReset);
  }

 private:
  // Passes the static event on to the scene with no test of its own, so it is raised even while
  // the store is open. Any holding back is up to the receiver.
  void WhenStarted() override {
    TimedResettableHandler::OnResetTriggered() += {this, [this] { onDetectedStoreReset.Raise(); }};
  }

  engine::SceneEvent<> onDetectedStoreReset;
};
static const engine::Registered<StoreResetListener> resetListener;

}  // namespace Gameplay::Offers
