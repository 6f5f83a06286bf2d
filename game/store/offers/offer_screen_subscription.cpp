// The screen of a timed offer that sells a subscription, by one plan or two.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_screen.h"
#include "game/store/subscriptions/subscription_offer_manager.h"
#include "game/store/subscriptions/subscription_plans.h"

namespace Gameplay::Offers {

// Keeps OfferScreen's handling of requests, rewards and prices, and replaces only SetUpPurchase.
// The base's purchaseButton is therefore not set up here; the plans do the selling and get the
// rewards through ShownRewards.
class OfferScreenSubscription : public OfferScreen {
 public:
  static void Describe(engine::TypeOf<OfferScreenSubscription>& type) {
    type.Base<OfferScreen>()
        .Field("plans", &OfferScreenSubscription::plans)
        .Field("unavailableDisplay", &OfferScreenSubscription::unavailableDisplay);
  }

 private:
  void SetUpPurchase(const Data::DataOffer& offer) override {
    auto subscription = offer.TryGetSubscriptionOfferInfo();
    // The offer's own subscription info goes first, and the product's base offer is the fallback.
    if (!subscription) {
      subscription = Zorv::Purchasing::SubscriptionOfferManager::TryGetBaseOfferFromProductId(offer.PurchaseId());
    }
    // One of the two displays is always on. While the catalogue is still to come that is
    // unavailableDisplay, until ShowPrices runs again in the frame after it loaded.
    plans->Owner().SetActive(subscription.has_value());
    unavailableDisplay->SetActive(!subscription);
    if (!subscription) {
      if (!Zorv::Purchasing::PurchasingManager::HasProductInfo()) return;  // It comes, and then the plans.
      throw engine::Error("Couldn't find any SubscriptionOfferInfo for product " + offer.PurchaseId());
    }
    plans->Show(*subscription, {this, &OfferScreenSubscription::EndWithPurchase}, ShownRewards());
  }

  engine::Ref<Zorv::Purchasing::SubscriptionPlans> plans;
  engine::Ref<engine::Object> unavailableDisplay;
};
static const engine::Registered<OfferScreenSubscription> registered;

}  // namespace Gameplay::Offers
