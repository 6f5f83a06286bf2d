// Criteria on the subscriptions that are on offer.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/store/subscriptions/subscription_config_handler.h"
#include "game/store/subscriptions/subscription_offer_manager.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Offers::SubscriptionConfigHandler;
using Purchasing::PurchasingManager;
using Purchasing::SubscriptionOfferType;

class CriterionSubscriptionOfferEnabled : public Criterion {
 public:
  bool IsEnabled() const override { return SubscriptionConfigHandler::GetOfferActive(offerId); }

  static void Describe(engine::TypeOf<CriterionSubscriptionOfferEnabled>& type) {
    type.Base<Criterion>().Field("offerId", &CriterionSubscriptionOfferEnabled::offerId);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    SubscriptionConfigHandler::OnSubscriptionConfigUpdated() += onRefreshState;
  }

  std::string offerId;
};
const engine::Registered<CriterionSubscriptionOfferEnabled> subscriptionOfferEnabled;

// The cheapest product of the group's special offer has a free trial, or an introductory price.
class CriterionSubscriptionHasOfferTypeAvailable : public Criterion {
 public:
  bool IsEnabled() const override { return cachedHasOffer; }
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

  static void Describe(engine::TypeOf<CriterionSubscriptionHasOfferTypeAvailable>& type) {
    type.Base<Criterion>()
        .Field("subscriptionOfferGroupId", &CriterionSubscriptionHasOfferTypeAvailable::subscriptionOfferGroupId)
        .Field("offerType", &CriterionSubscriptionHasOfferTypeAvailable::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    if (PurchasingManager::HasProductInfo()) Check();
    PurchasingManager::ProductInfoLoadedAction() += {this, &CriterionSubscriptionHasOfferTypeAvailable::Check};
  }

  void Check() {
    cachedHasOffer = HasOffer();
    OnRefreshState();
  }

  bool HasOffer() const {
    const auto offer = Purchasing::SubscriptionOfferManager::TryGetSpecialOffer(subscriptionOfferGroupId);
    if (!offer || !offer->HasValidSubscriptionInfos()) return false;
    const Purchasing::SubscriptionPriceInfo price = offer->GetLeastValuableProductInfo().PriceInfo;
    if (offerType == SubscriptionOfferType::FreeTrial) return price.hasFreeTrial;
    return offerType == SubscriptionOfferType::Intro && price.hasIntroductoryDiscount;
  }

  std::string subscriptionOfferGroupId;
  SubscriptionOfferType offerType = SubscriptionOfferType::None;
  bool cachedHasOffer = false;
};
const engine::Registered<CriterionSubscriptionHasOfferTypeAvailable> subscriptionHasOfferTypeAvailable;

}  // namespace

}  // namespace Zorv::Conditions
