// The plans of a subscription, as every screen that sells it shows them: one, or two side by side.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/economy/data/castle_reward.h"
#include "game/store/subscriptions/subscription_offer_info.h"

namespace Zorv::Purchasing {

class SubscriptionPurchaseButton;

class SubscriptionPlans : public engine::Component {
 public:
  // `onPurchased` runs when one of them was bought here. Each comes with the gifts.
  void Show(const SubscriptionOfferInfo& offer, const engine::Action<>& onPurchased,
            const std::vector<Gameplay::Castle::CastleReward>& gifts = {});

  static void Describe(engine::TypeOf<SubscriptionPlans>& type);

 private:
  std::string purchaseOrigin;  // Where in the game they are offered.
  engine::Ref<engine::Object> singlePlanHolder;
  engine::Ref<engine::Object> splitPlanHolder;
  std::vector<engine::Ref<SubscriptionPurchaseButton>> regularPurchaseButtons;   // The cheapest plan.
  std::vector<engine::Ref<SubscriptionPurchaseButton>> extendedPurchaseButtons;  // The dearest.
};

}  // namespace Zorv::Purchasing
