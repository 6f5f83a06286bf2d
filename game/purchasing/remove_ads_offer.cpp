// Sells the removal of adverts, for good.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::Purchasing {

constexpr char kProductId[] = "com.quillworks.removeads";

class RemoveAdsOffer : public UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<RemoveAdsOffer>& type) {
    type.Base<UiScreen>().Field("purchaseButton", &RemoveAdsOffer::purchaseButton);
  }

 private:
  void WhenStarted() override;
  void Grant();

  engine::Ref<PurchaseButton> purchaseButton;
};
static const engine::Registered<RemoveAdsOffer> offer;

// Not at its showing, which comes only once: a payment that a kill came between is still to be granted.
void RemoveAdsOffer::WhenStarted() {
  UiScreen::WhenStarted();
  purchaseButton->Setup(kProductId, "interstitial_offer", {this, &RemoveAdsOffer::Grant});
}

// Owning the product is all that it stands for.
void RemoveAdsOffer::Grant() {
  if (IsDisplaying()) Hide(/*instant=*/false);
}

class CriterionRemoveAdsPurchased : public Conditions::Criterion {
  bool IsEnabled() const override { return PurchasingManager::Owns(kProductId); }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    PurchasingManager::OwnedProductsChangedAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionRemoveAdsPurchased> criterion;

}  // namespace Zorv::Purchasing
