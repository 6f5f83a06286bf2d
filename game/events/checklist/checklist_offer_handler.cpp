// The week's one offer: gems for money, once a run when the player closes the checklist, until they are bought.
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/checklist/checklist_event_screen.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Events {

using Zorv::Save::SaveValueBool;

using Castle::PaidGoods;

// The button, the goods on offer, the receiver of the payment and the check in the purchase
// callback are tied together by this one string.
static constexpr const char* kProduct = "com.quillworks.checklisteventoffer";

namespace {

struct State {
  Zorv::RemoteConfig::RemoteInt remoteGemOfferQuantity{"mini_event_offer_amount", 1000};
};
constinit engine::Static<State> state;

}  // namespace

// Read from the remote value at each call and not kept, so two calls can differ if that value
// changes in between.
static int Gems() { return state->remoteGemOfferQuantity.Value(); }

// The product id is ignored, because one product is registered with this function. The amount
// becomes a float, which holds whole numbers exactly up to 16,777,216.
static std::vector<Castle::CastleReward> Goods(const std::string&) {
  return {{Castle::CastleRewardType::reward_hc, static_cast<float>(Gems())}};
}

namespace ChecklistEvent {

using Zorv::Purchasing::PurchasingManager;

// On the offer's popup, which tells it when it opens and closes.
class ChecklistOfferHandler : public engine::Component {
  using Self = ChecklistOfferHandler;

 public:
  // Also when a later run receives the payment, and the popup isn't there.
  static inline engine::StaticEvent<> OnNotifyPurchased;

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("purchaseButton", &Self::purchaseButton)
        .Field("amountFormat", &Self::amountFormat)
        .Field("onSetOfferAmount", &Self::onSetOfferAmount)
        .Field("handleOfferCompleted", &Self::handleOfferCompleted)
        .Operation("NotifyOpen", &Self::NotifyOpen)
        .Operation("NotifyClosed", &Self::NotifyClosed);
  }

 private:
  void WhenStarted() override {
    purchaseButton->Setup(kProduct, "checklist_event", PaidGoods::ReceiverOf(kProduct));
    // Purchases of other products arrive here too, hence the comparison. This path only updates
    // the popup and the analytics; the gems are given in HandOver, which doesn't need the popup.
    PurchasingManager::PurchaseSucceededAction() += {this, [this](const std::string& productId) {
                                                       if (productId == kProduct) NotifyPurchaseCompleted();
                                                     }};
  }

  // Starts a new decision: the flag and the clock are reset, so that a second opening is judged
  // and timed by itself and not by the one before.
  void NotifyOpen() {
    hasPurchased = false;
    openTime = engine::Time::UnscaledNow();
    PaidGoods::Show(kProduct, Goods(kProduct));
    onSetOfferAmount.Raise(engine::Format(amountFormat, Gems()));
  }

  void NotifyClosed() {
    // After a purchase the closing sends nothing, since NotifyPurchaseCompleted has already
    // reported the outcome.
    if (!hasPurchased) HandleAnalyticsEvent("reject");
  }

  void NotifyPurchaseCompleted() {
    // Set before the event is raised: if a listener closes the popup at once, NotifyClosed must
    // already see the purchase, or it would report a rejection as well.
    hasPurchased = true;
    handleOfferCompleted.Raise(Gems());
    HandleAnalyticsEvent("purchase");
  }

  // The duration is in unscaled time, so slowing or pausing the game's clock doesn't shorten it.
  // The cast drops the fraction: opened at 100.0 and decided at 107.9 gives 7.
  void HandleAnalyticsEvent(const std::string& action) const {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
        "sales_popup", {{"type", "iap"},
                        {"products", kProduct},
                        {"items", {}},
                        {"context", "checklist_event"},
                        {"action", action},
                        {"decision_duration", static_cast<int>(engine::Time::UnscaledNow() - openTime)}});
  }

  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  std::string amountFormat = "<sprite=1> {0}";
  engine::SceneEvent<std::string> onSetOfferAmount;
  engine::SceneEvent<int> handleOfferCompleted;
  // Concerns the present opening of the popup; the lasting record is saveHasPurchasedOffer.
  bool hasPurchased = false;
  float openTime = 0;
};
static const engine::Registered<ChecklistOfferHandler> offerHandler;

// In the mine.
class ChecklistEventShowOfferListener : public engine::Component {
  using Self = ChecklistEventShowOfferListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override;
  void HandleMainScreenClosed();
  void OpenOffer();
};
static const engine::Registered<ChecklistEventShowOfferListener> offerListener;

static Zorv::Save::StaticSaved<ChecklistEventShowOfferListener, SaveValueBool> saveHasPurchasedOffer(
    "Checklist Event Purchased Offer");
// Shared by the whole run and not saved. A new listener finds it as the last one left it, and a
// restart of the game clears it.
static constinit engine::Static<bool> hasShownOffer;

// Subscribed at startup and not by a component, so the purchase is saved even when no popup or
// listener exists. ChecklistOfferDoor reads the flag on the same event and so relies on this
// having run first.
static const engine::StartupHook noteThePurchase([] {
  ChecklistOfferHandler::OnNotifyPurchased() += [] { saveHasPurchasedOffer->SetValue(true); };
});

void ChecklistEventShowOfferListener::WhenStarted() {
  // An offer opened by request, as from the checklist itself, counts as shown too. Closing the
  // checklist afterwards then doesn't bring it up again.
  ChecklistEventPopupRequestOpenBehaviour::OnRequestOpenPopup() += {this, [](ChecklistEventPopupType type) {
                                                                      if (type == ChecklistEventPopupType::Offer)
                                                                        *hasShownOffer = true;
                                                                    }};
  ChecklistEventScreen::OnScreenClosed() += {this, &Self::HandleMainScreenClosed};
}

// It waits for its turn, as everything does that opens by itself.
void ChecklistEventShowOfferListener::HandleMainScreenClosed() {
  // The flag is set when the turn is asked for, not when the popup opens. Closing the checklist
  // twice while waiting therefore asks once, and a turn that OpenOffer lets pass still uses up
  // this run's automatic offer.
  if (*hasShownOffer || saveHasPurchasedOffer->Value()) return;
  *hasShownOffer = true;
  Game::UI::DialogTurns::Ask({this, &Self::OpenOffer}, Game::UI::Weight::Sale);
}

void ChecklistEventShowOfferListener::OpenOffer() {
  // Checked again because time may have passed since the turn was asked for: the offer may have
  // been bought or the event may have ended.
  if (saveHasPurchasedOffer->Value() || !ChecklistEventManager::IsOpenToPlayer()) return;
  ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Offer);
}

// On the checklist: tells whether the offer can be opened there.
class ChecklistOfferDoor : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChecklistOfferDoor>& type) {
    type.Base<engine::Component>().Field("onSetAvailable", &ChecklistOfferDoor::onSetAvailable);
  }

 private:
  void WhenStarted() override { ChecklistOfferHandler::OnNotifyPurchased() += {this, &ChecklistOfferDoor::Tell}; }
  // Reads the saved flag afresh at each enabling; the subscription above covers a purchase that
  // comes while the page is open.
  void WhenEnabled() override { Tell(); }
  void Tell() const { onSetAvailable.Raise(!saveHasPurchasedOffer->Value()); }

  engine::SceneEvent<bool> onSetAvailable;
};
static const engine::Registered<ChecklistOfferDoor> offerDoor;

}  // namespace ChecklistEvent

// What was paid for in an earlier week leaves this one its offer.
static void HandOver(const std::string&, const PaidGoods::Payment& payment) {
  // The goods come from the payment and not from a new call of Goods, so a later change of the
  // remote amount doesn't alter them. They are given before the date is looked at, so a late
  // payment is still honoured.
  Castle::CastleRewardManager::Instance()->Reward(payment.goods, {"checklist_event", "offer"});
  // A payment begun before this event's start gives its gems and stops here, leaving the saved
  // flag alone. One begun exactly at the start counts for this event.
  if (payment.begun < ChecklistEvent::ChecklistEventManager::EventStart()) return;
  ChecklistEvent::ChecklistOfferHandler::OnNotifyPurchased().Raise();
}

// Registered at startup, so that a payment can be handed over before any checklist page or popup
// has been made.
static const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{kProduct}; }, &Goods, &HandOver);
});

}  // namespace Gameplay::Events
