/*
 * Hands the plans of an offer to the purchase buttons and chooses between the single and the split
 * layout. Both sets of buttons are set up whichever layout is visible, the regular ones with the
 * cheapest plan and the extended ones with the dearest. With a single product both get the same
 * plan; of plans at 5, 10 and 30 the one at 10 gets no button.
 */
#include "game/store/subscriptions/subscription_plans.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/store/subscriptions/subscription_purchase_button.h"

namespace Zorv::Purchasing {

void SubscriptionPlans::Show(const SubscriptionOfferInfo& offer, const engine::Action<>& onPurchased,
                             const std::vector<Gameplay::Castle::CastleReward>& gifts) {
  for (const SubscriptionDetailedInfo& plan : offer.AvailableSubscriptionDetailedInfos) {
    // The gifts are registered for each plan under its base id, including plans that get no
    // button.
    Gameplay::Castle::PaidGoods::Show(plan.BaseProductId, gifts);
  }
  // Two holders need both several products and the enabled condition; otherwise the single one is
  // shown, and exactly one of them is active.
  const bool isSplit = offer.HasMultipleProducts() &&
                       Conditions::ConditionManager::IsConditionEnabled("Subscription_Split_Time_Enabled");
  singlePlanHolder->SetActive(!isSplit);
  splitPlanHolder->SetActive(isSplit);
  for (const auto& button : regularPurchaseButtons) {
    button->Setup(offer.GetLeastValuableProductInfo(), purchaseOrigin, onPurchased);
  }
  for (const auto& button : extendedPurchaseButtons) {
    button->Setup(offer.GetMostValuableProductInfo(), purchaseOrigin, onPurchased);
  }
}

void SubscriptionPlans::Describe(engine::TypeOf<SubscriptionPlans>& type) {
  type.Base<engine::Component>()
      .Field("purchaseOrigin", &SubscriptionPlans::purchaseOrigin)
      .Field("singlePlanHolder", &SubscriptionPlans::singlePlanHolder)
      .Field("splitPlanHolder", &SubscriptionPlans::splitPlanHolder)
      .Field("regularPurchaseButtons", &SubscriptionPlans::regularPurchaseButtons)
      .Field("extendedPurchaseButtons", &SubscriptionPlans::extendedPurchaseButtons);
}
static const engine::Registered<SubscriptionPlans> registered;

}  // namespace Zorv::Purchasing
