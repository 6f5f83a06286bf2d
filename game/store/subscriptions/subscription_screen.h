// The pass: what it brings, its plans, and for who has it the way to another plan.
#pragma once

#include "game/store/subscriptions/subscription_offer_info.h"
#include "game/ui/screens/ui_screen.h"
#include "ids/product_id.h"

namespace engine {
class Label;
}
namespace Zorv::UI {
class OnDemand;
}

namespace Zorv::Purchasing {

class SubscriptionFreeTrialInfoDisplay;
class SubscriptionPlans;

class SubscriptionScreen : public UI::UiScreen {
 public:
  void ShowSubscriptionBenefits() { SetShowingFreeTrialInfo(false); }
  void ShowFreeTrialInfo() { SetShowingFreeTrialInfo(true); }
  // Where the exit flow is on, it leads past the terms of the trial, and then past a lower price.
  void ExitButtonPressed();

  static inline engine::StaticEvent<> OnScreenOpened;

  static void Describe(engine::TypeOf<SubscriptionScreen>& type);

 private:
  void WhenStarted() override;
  void OnDisplay() override;

  void RefreshDisplay();
  void SetUpDisplay(const SubscriptionOfferInfo& offer);
  void ShowAsActive(const std::string& ownedProductId);
  void ShowPaidPeriod(const std::string& ownedProductId) const;
  void SetShowingFreeTrialInfo(bool showing);
  void ShowStorePage();
  void OpenPopup(const SubscriptionOfferInfo& offer) const;
  void TryOfferLowerPrice() const;

  ProductId baseProductId;
  engine::Ref<SubscriptionPlans> plans;
  engine::Ref<engine::Object> activeBottomBar;
  engine::Ref<engine::Label> paidUntilLabel;  // When an owned pass costs again, or ends.
  engine::Ref<engine::Object> unavailableDisplay;
  engine::Ref<engine::Object> yearlyNote;  // What a year costs, where only the trial has a button.
  engine::Ref<engine::Object> subscriptionBenefitsInfoBox;
  engine::Ref<SubscriptionFreeTrialInfoDisplay> freeTrialInfoBox;
  engine::Ref<UI::OnDemand> offerPopup;

  bool isShowingFreeTrialInfo = false;
  SubscriptionOfferInfo cachedInfo;  // What is on offer here.
};

}  // namespace Zorv::Purchasing
