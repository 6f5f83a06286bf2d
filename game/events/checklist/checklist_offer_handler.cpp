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
#include "game/save/states/cloud_save_state.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Events {

using Zorv::Save::SaveValueBool;
using Zorv::Save::SaveValueInt;

// What was paid for must outlast the week, whose end clears the checklist's own namespace.
class PaidChecklistGems {
 public:
  static constexpr const char* kProduct = "com.quillworks.checklisteventoffer";
  static int RemoteGems();
  // The remote amount may change while the player pays.
  static void Show(int gems);
  static void HandOver(const std::string& productId);
};

// It stays on the phone that showed it: a payment there may be handed over after another phone's save was loaded.
static Zorv::Save::StaticSaved<PaidChecklistGems, SaveValueInt> shownGems(
    "Checklist Gems As Shown", Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());

namespace {

struct State {
  Zorv::RemoteConfig::RemoteInt remoteGemOfferQuantity{"mini_event_offer_amount", 1000};
};
constinit engine::Static<State> state;

}  // namespace

int PaidChecklistGems::RemoteGems() { return state->remoteGemOfferQuantity.Value(); }

void PaidChecklistGems::Show(int gems) {
  if (shownGems->Value() == gems) return;
  shownGems->SetValue(gems);
  shownGems->Save();
}

static const engine::StartupHook hook([] {
  Castle::PaidGoods::Add([] { return std::vector<std::string>{PaidChecklistGems::kProduct}; },
                         &PaidChecklistGems::HandOver);
});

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
    purchaseButton->Setup(PaidChecklistGems::kProduct, "checklist_event",
                          Castle::PaidGoods::ReceiverOf(PaidChecklistGems::kProduct));
    PurchasingManager::PurchaseSucceededAction() += {this, [this](const std::string& productId) {
                                                       if (productId == PaidChecklistGems::kProduct)
                                                         NotifyPurchaseCompleted();
                                                     }};
  }

  void NotifyOpen() {
    hasPurchased = false;
    openTime = engine::Time::UnscaledNow();
    PaidChecklistGems::Show(PaidChecklistGems::RemoteGems());
    onSetOfferAmount.Raise(engine::Format(amountFormat, PaidChecklistGems::RemoteGems()));
  }

  void NotifyClosed() {
    if (!hasPurchased) HandleAnalyticsEvent("reject");
  }

  void NotifyPurchaseCompleted() {
    hasPurchased = true;
    handleOfferCompleted.Raise(PaidChecklistGems::RemoteGems());
    HandleAnalyticsEvent("purchase");
  }

  void HandleAnalyticsEvent(const std::string& action) const {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
        "sales_popup", {{"type", "iap"},
                        {"products", PaidChecklistGems::kProduct},
                        {"items", {}},
                        {"context", "checklist_event"},
                        {"action", action},
                        {"decision_duration", static_cast<int>(engine::Time::UnscaledNow() - openTime)}});
  }

  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  std::string amountFormat = "<sprite=1> {0}";
  engine::SceneEvent<std::string> onSetOfferAmount;
  engine::SceneEvent<int> handleOfferCompleted;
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
static constinit engine::Static<bool> hasShownOffer;

static const engine::StartupHook noteThePurchase([] {
  ChecklistOfferHandler::OnNotifyPurchased() += [] { saveHasPurchasedOffer->SetValue(true); };
});

void ChecklistEventShowOfferListener::WhenStarted() {
  ChecklistEventPopupRequestOpenBehaviour::OnRequestOpenPopup() += {this, [](ChecklistEventPopupType type) {
                                                                      if (type == ChecklistEventPopupType::Offer)
                                                                        *hasShownOffer = true;
                                                                    }};
  ChecklistEventScreen::OnScreenClosed() += {this, &Self::HandleMainScreenClosed};
}

// It waits for its turn, as everything does that opens by itself.
void ChecklistEventShowOfferListener::HandleMainScreenClosed() {
  if (*hasShownOffer || saveHasPurchasedOffer->Value()) return;
  *hasShownOffer = true;
  Game::UI::DialogTurns::Ask({this, &Self::OpenOffer}, Game::UI::Weight::Offer);
}

void ChecklistEventShowOfferListener::OpenOffer() {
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
  void WhenEnabled() override { Tell(); }
  void Tell() const { onSetAvailable.Raise(!saveHasPurchasedOffer->Value()); }

  engine::SceneEvent<bool> onSetAvailable;
};
static const engine::Registered<ChecklistOfferDoor> offerDoor;

}  // namespace ChecklistEvent

// A phone that never showed the offer may be handed what another one paid for.
void PaidChecklistGems::HandOver(const std::string&) {
  const int gems = shownGems->Value() > 0 ? shownGems->Value() : RemoteGems();
  Castle::CastleRewardManager::Instance()->Reward({Castle::CastleRewardType::reward_hc, static_cast<float>(gems)},
                                                  {"checklist_event", "offer"});
  ChecklistEvent::ChecklistOfferHandler::OnNotifyPurchased().Raise();
}

}  // namespace Gameplay::Events
