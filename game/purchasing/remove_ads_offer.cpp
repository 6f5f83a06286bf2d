// Sells the removal of adverts, for good.
// TODO(store): the record of what the player owns takes over the saved flag, and restores it from the app store.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/purchasing/purchase_button.h"
#include "game/save/saved.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::Purchasing {

class RemoveAdsOffer : public UI::UiScreen {
 public:
  static inline engine::StaticEvent<> PurchasedAction;

  static void Describe(engine::TypeOf<RemoveAdsOffer>& type) {
    type.Base<UiScreen>().Field("purchaseButton", &RemoveAdsOffer::purchaseButton);
  }

 private:
  void WhenStarted() override;
  void Grant();

  engine::Ref<PurchaseButton> purchaseButton;
};
static const engine::Registered<RemoveAdsOffer> offer;

static Save::StaticSaved<RemoveAdsOffer, Save::SaveValueBool> isPurchased("RemoveAdsPurchased");

// Not at its showing, which comes only once: a payment that a kill came between is still to be granted.
void RemoveAdsOffer::WhenStarted() {
  UiScreen::WhenStarted();
  purchaseButton->Setup("com.quillworks.removeads", "interstitial_offer", {this, &RemoveAdsOffer::Grant});
}

void RemoveAdsOffer::Grant() {
  isPurchased->SetValue(true);
  PurchasedAction().Raise();
  if (IsDisplaying()) Hide(/*instant=*/false);
}

class CriterionRemoveAdsPurchased : public Conditions::Criterion {
  bool IsEnabled() const override { return isPurchased->Value(); }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    RemoveAdsOffer::PurchasedAction() += onRefreshState;
    ReportAfterGameReset();
  }
};
static const engine::Registered<CriterionRemoveAdsPurchased> criterion;

}  // namespace Zorv::Purchasing
