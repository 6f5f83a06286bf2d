// Offers the pass for less, while that lasts.
#pragma once

#include "game/store/subscriptions/subscription_offer_info.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::Timing {
class TimerDisplay;
}

namespace Zorv::Purchasing {

class SubscriptionPlans;

class SubscriptionOfferPopup : public UI::UiScreen {
 public:
  // Shows it.
  void Setup(const SubscriptionOfferInfo& offer);

  static void Describe(engine::TypeOf<SubscriptionOfferPopup>& type);

 private:
  // Handed to the plans as their callback; raises the event first and hides the popup after it.
  void OnPurchase();
  void ShowTimeLeft(int seconds) const;

  engine::Ref<Timing::TimerDisplay> timerDisplay;
  // Active only if the cheapest plan has a timer when Setup runs.
  engine::Ref<engine::Object> timerHolder;
  // Setup switches this off for every offer.
  engine::Ref<engine::Object> benefitsHolder;
  engine::Ref<SubscriptionPlans> plans;
  engine::SceneEvent<> onPurchaseEvent;
};

}  // namespace Zorv::Purchasing
