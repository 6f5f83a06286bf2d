// The offer of the day on the first week's page: what it is, its price, and how often it can still be bought.
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_offer_purchase_handlers.h"
#include "game/events/starter/starter_event_offers_handler.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/purchasing/purchase_button.h"
#include "game/rewards/paid_goods.h"
#include "game/rewards/requests/reward_display.h"
#include "game/ui/widgets/rows.h"
#include "loc_ids/starter_event.h"

namespace Game::StarterEvent {
namespace {

using Gameplay::Economy::CurrencyDependentButton;
using Zorv::Localization::LocalizationHandlerText;
using Zorv::StarterEvent::StarterEventManager;

// A second tap within this time was meant for the first.
constexpr float kSecondsBetweenPurchases = 0.5f;

// Shows the active offer of the offers handler on the main panel and starts its purchase. On each
// event Refresh reads that offer again and sets the panels, labels and buttons from it, so nothing
// about the offer is stored here. Gems are paid at the button, whose callback records the
// purchase. A store payment reaches the offers handler by way of the paid goods and comes back
// here as an event.
class StarterEventOfferDisplay : public engine::Component {
  using Self = StarterEventOfferDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("gemPurchaseButton", &Self::gemPurchaseButton)
        .Field("storePurchaseButton", &Self::storePurchaseButton)
        .Field("subscriptionPurchaseButton", &Self::subscriptionPurchaseButton)
        .Field("purchasesRemainingLabel", &Self::purchasesRemainingLabel)
        .Field("dailyOfferLabel", &Self::dailyOfferLabel)
        .Field("noOfferFallbackPanel", &Self::noOfferFallbackPanel)
        .Field("finalDayOfferFallbackPanel", &Self::finalDayOfferFallbackPanel)
        .Field("discountBanner", &Self::discountBanner)
        .Field("discountLabel", &Self::discountLabel);
  }

 private:
  // One that was of no use earlier in the day may be by now.
  void WhenEnabled() override { StarterEventOffersHandler::RefreshData(); }
  void WhenStarted() override {
    // A changed offer also calls HoldBackUntilRead, after Refresh has set the buttons up for it.
    // The refreshes at the start and on a new day do without that call.
    StarterEventOffersHandler::OnActiveOfferUpdated() += {this, [this] {
                                                            Refresh();
                                                            CurrencyDependentButton::HoldBackUntilRead();
                                                          }};
    // The offer may be the same afterwards, with fewer left.
    StarterEventOffersHandler::OnOfferPurchased() += {this, &Self::RefreshRemaining};
    // A day without anything to sell may follow another.
    StarterEventManager::OnNewDayStarted() += {this, &Self::Refresh};
    // The offer may have been chosen before this component listened, so the first state is read
    // instead of waited for.
    Refresh();
  }

  // Without an offer the three buttons go off and one of the two fallback panels comes on. With an
  // offer both panels go off, and its type decides which button shows.
  void Refresh() {
    const DataStarterEventOffer* offer = StarterEventOffersHandler::ActiveOffer();
    // This also holds past the end: with a duration of 7, days 7 and 8 both count as the last,
    // while day 6 does not.
    const bool isLastDay = StarterEventManager::CurrentDay() >= StarterEventManager::EventDuration();
    noOfferFallbackPanel->SetActive(!offer && !isLastDay);
    finalDayOfferFallbackPanel->SetActive(!offer && isLastDay);

    // False for every type when there is no offer, which is why the blocks below can read the
    // offer without a check of their own.
    const auto isPaidBy = [offer](OfferType type) { return offer && offer->offerType == type; };
    gemPurchaseButton->Owner().SetActive(isPaidBy(OfferType::Gems));
    storePurchaseButton->Owner().SetActive(isPaidBy(OfferType::IAP));
    subscriptionPurchaseButton->Owner().SetActive(isPaidBy(OfferType::Subscription));

    dailyOfferLabel->AssignText(LocIdsStarterEvent::StartereventMainpanelOfferLabelDeal,
                                {StarterEventManager::CurrentDay()});
    discountBanner->SetActive(offer && offer->isReducedPrice);
    if (offer && offer->isReducedPrice) discountLabel->SetText(offer->ReductionMessage());
    RefreshRemaining();

    // Price and callback are set again on each refresh, because the next offer may also cost gems,
    // but another amount, and be reported under another id.
    if (isPaidBy(OfferType::Gems)) {
      gemPurchaseButton->Setup(offer->gemCost, {this, &Self::OnGemsPaid}, {"starter_event_offer", offer->offerId});
    }
    // No callback of this class is passed, unlike for gems. The payment goes to the product's
    // receiver, and the offers handler counts it and raises OnOfferPurchased.
    if (isPaidBy(OfferType::IAP)) {
      storePurchaseButton->Setup(offer->iapId, "starter_event_offer",
                                 Gameplay::Castle::PaidGoods::ReceiverOf(offer->iapId));
    }
  }

  void RefreshRemaining() {
    const DataStarterEventOffer* offer = StarterEventOffersHandler::ActiveOffer();
    // An offer that can be bought once needs no counter. With 3 available and 1 bought the label
    // reads 2/3.
    purchasesRemainingLabel->Owner().SetActive(offer && offer->availableCount > 1);
    if (!offer) return;
    purchasesRemainingLabel->SetText(engine::Format(
        "{0}/{1}", StarterEventOffersHandler::GetActiveOfferPurchasesRemaining(), offer->availableCount));
  }

  void OnGemsPaid() {
    // Recording the purchase can make another offer active, and Refresh may then already have set
    // this button up for it before the next line turns it off.
    StarterEventOffersHandler::ProcessActiveOfferPurchased();
    gemPurchaseButton->SetInteractable(false);
    // Unscaled time brings the button back even while the game's own time is slowed or stopped.
    Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
        kSecondsBetweenPurchases, {this, [this] { gemPurchaseButton->SetInteractable(true); }});
  }

  engine::Ref<CurrencyDependentButton> gemPurchaseButton;
  engine::Ref<Zorv::Purchasing::PurchaseButton> storePurchaseButton;
  engine::Ref<engine::Button> subscriptionPurchaseButton;  // What it opens is the scene's.
  engine::Ref<engine::Label> purchasesRemainingLabel;
  engine::Ref<LocalizationHandlerText> dailyOfferLabel;
  engine::Ref<engine::Object> noOfferFallbackPanel;
  engine::Ref<engine::Object> finalDayOfferFallbackPanel;
  engine::Ref<engine::Object> discountBanner;
  engine::Ref<engine::Label> discountLabel;
};
const engine::Registered<StarterEventOfferDisplay> offerDisplay;

// What one offer consists of. It is there while that offer is the day's.
class StarterEventActiveOfferPanelBehaviour : public engine::Component {
  using Self = StarterEventActiveOfferPanelBehaviour;

 public:
  // Abstract, so scenes use the derived panels, while the offer's id is described once for all of
  // them.
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Abstract().Field("targetOfferId", &Self::targetOfferId);
  }

 protected:
  // The overrides below call this first, so the object is already on when they fill in their
  // contents.
  virtual void OnTargetOfferActive() { Owner().SetActive(true); }
  virtual void OnTargetOfferInactive() { Owner().SetActive(false); }

  void WhenStarted() override {
    // Going inactive switches off the very object this component sits on, so it is a later change
    // of offer that brings it back.
    StarterEventOffersHandler::OnActiveOfferUpdated() += {this, &Self::Refresh};
    Refresh();
  }

 private:
  void Refresh() {
    // Panels with different ids can share a page: on each change the one whose id matches comes
    // on, and the others go off.
    if (StarterEventOffersHandler::ActiveOfferId() == targetOfferId) {
      OnTargetOfferActive();
    } else {
      OnTargetOfferInactive();
    }
  }

  std::string targetOfferId;
};
const engine::Registered<StarterEventActiveOfferPanelBehaviour> offerPanel;

// Lists the contents of a reward offer. It reads them from the purchase handler that grants them,
// so what is shown and what is handed over come from one list.
class RewardsPackActiveOfferPanel : public StarterEventActiveOfferPanelBehaviour {
  using Self = RewardsPackActiveOfferPanel;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<StarterEventActiveOfferPanelBehaviour>()
        .Field("purchaseHandler", &Self::purchaseHandler)
        .Field("rewardDisplays", &Self::rewardDisplays);
  }

 private:
  void OnTargetOfferActive() override {
    StarterEventActiveOfferPanelBehaviour::OnTargetOfferActive();
    ShowRewards();
  }

  void ShowRewards() const {
    UI::FillRows(rewardDisplays, purchaseHandler->Rewards,
                 [](auto& display, const auto& reward) { display.Setup(reward); });
  }

  engine::Ref<RewardOfferPurchaseHandler> purchaseHandler;
  std::vector<engine::Ref<Zorv::RewardSystem::RewardDisplay>> rewardDisplays;
};
const engine::Registered<RewardsPackActiveOfferPanel> rewardsPanel;

// Adds the amount in the piggy bank to the panel, which can change while the offer stays the same.
class PiggyBankActiveOfferPanel : public StarterEventActiveOfferPanelBehaviour {
  using Self = PiggyBankActiveOfferPanel;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<StarterEventActiveOfferPanelBehaviour>().Field("piggyBankInfoLabel", &Self::piggyBankInfoLabel);
  }

 private:
  void WhenStarted() override {
    // The base class refreshes at once and so may already fill the label through
    // OnTargetOfferActive. The subscription after it covers later changes of the value.
    StarterEventActiveOfferPanelBehaviour::WhenStarted();
    Gameplay::Economy::PiggyBankHandler::OnValueUpdated() += {this, &Self::RefreshInfo};
  }
  void OnTargetOfferActive() override {
    StarterEventActiveOfferPanelBehaviour::OnTargetOfferActive();
    RefreshInfo();
  }
  void RefreshInfo() {
    piggyBankInfoLabel->AssignText(
        LocIdsStarterEvent::StartereventMainpanelOfferPiggybankInfo,
        {engine::Format("{0:0}", Gameplay::Economy::PiggyBankHandler::CurrentStoredValue())});
  }

  engine::Ref<LocalizationHandlerText> piggyBankInfoLabel;
};
const engine::Registered<PiggyBankActiveOfferPanel> piggyBankPanel;

// Needs nothing beyond being shown and hidden, but has a type of its own because the base is
// abstract.
struct SubscriptionActiveOfferPanel : StarterEventActiveOfferPanelBehaviour {
  static void Describe(engine::TypeOf<SubscriptionActiveOfferPanel>& type) {
    type.Base<StarterEventActiveOfferPanelBehaviour>();
  }
};
const engine::Registered<SubscriptionActiveOfferPanel> subscriptionPanel;

}  // namespace
}  // namespace Game::StarterEvent
