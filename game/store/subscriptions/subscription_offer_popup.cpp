/*
 * Fills the popup with the plans of an offer, shows how long the offer still lasts and then opens
 * it. The timer is looked up by the base id of the cheapest plan and isn't started here, so it has
 * to run under that id before Setup is called. A purchase in the plans comes back through
 * OnPurchase, which raises the scene event and closes the popup.
 */
#include "game/store/subscriptions/subscription_offer_popup.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/localisation/formats/timer_display.h"
#include "game/store/subscriptions/subscription_offer_helper.h"
#include "game/store/subscriptions/subscription_plans.h"

namespace Zorv::Purchasing {

void SubscriptionOfferPopup::Setup(const SubscriptionOfferInfo& offer) {
  plans->Show(offer, {this, &SubscriptionOfferPopup::OnPurchase});
  benefitsHolder->SetActive(false);

  auto* timer = SubscriptionOfferHelper::GetTimer(offer.GetLeastValuableProductInfo().BaseProductId);
  // An offer without a timer is shown all the same, just without the countdown.
  timerHolder->SetActive(timer != nullptr);
  if (timer) {
    timer->SecondsRemainingUpdatedAction().Resubscribe({this, &SubscriptionOfferPopup::ShowTimeLeft});
    // Drawn once right away, so that the display doesn't wait for the timer's next update.
    ShowTimeLeft(timer->SecondsRemaining());
  }
  Display(false);
}

void SubscriptionOfferPopup::ShowTimeLeft(int seconds) const {
  timerDisplay->UpdateDisplay(engine::TimeSpan::FromSeconds(seconds));
}

void SubscriptionOfferPopup::OnPurchase() {
  onPurchaseEvent.Raise();
  Hide(false);
}

void SubscriptionOfferPopup::Describe(engine::TypeOf<SubscriptionOfferPopup>& type) {
  type.Base<UiScreen>()
      .Field("timerDisplay", &SubscriptionOfferPopup::timerDisplay)
      .Field("timerHolder", &SubscriptionOfferPopup::timerHolder)
      .Field("benefitsHolder", &SubscriptionOfferPopup::benefitsHolder)
      .Field("plans", &SubscriptionOfferPopup::plans)
      .Field("onPurchaseEvent", &SubscriptionOfferPopup::onPurchaseEvent);
}
static const engine::Registered<SubscriptionOfferPopup> registered;

}  // namespace Zorv::Purchasing
