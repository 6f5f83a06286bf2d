// Criteria on the subscriptions that are on offer.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/store/subscriptions/subscription_config_handler.h"
#include "game/store/subscriptions/subscription_offer_helper.h"
#include "game/store/subscriptions/subscription_offer_manager.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Offers::SubscriptionConfigHandler;
using Purchasing::PurchasingManager;
using Purchasing::SubscriptionOfferHelper;
using Purchasing::SubscriptionOfferManager;
using Purchasing::SubscriptionOfferType;
using Purchasing::SubscriptionCatalogue::HasLapsed;

// Keeps no copy of the switch: the handler's event only triggers a refresh, and IsEnabled then
// reads the table again.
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

// Follows the subscription system as a whole and so needs no field to say which offer or group is
// meant.
class CriterionSubscriptionOfferSystemEnabled : public Criterion {
 public:
  bool IsEnabled() const override { return SubscriptionOfferManager::SystemEnabled(); }
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    PurchasingManager::SubscriptionStateChangedAction() += onRefreshState;
  }
};
const engine::Registered<CriterionSubscriptionOfferSystemEnabled> subscriptionOfferSystemEnabled;

// There is a special offer for this player.
class CriterionSubscriptionOfferAvailable : public Criterion {
 public:
  // Only the presence of a special offer counts here. What it costs, or whether it has a trial, is
  // the matter of CriterionSubscriptionHasOfferTypeAvailable.
  bool IsEnabled() const override { return SubscriptionOfferManager::TryGetSpecialOffer(offerGroupId).has_value(); }
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

  static void Describe(engine::TypeOf<CriterionSubscriptionOfferAvailable>& type) {
    type.Base<Criterion>().Field("offerGroupId", &CriterionSubscriptionOfferAvailable::offerGroupId);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Buying or losing a subscription can change which special offer the manager finds, so its
    // state event is what triggers the refresh.
    PurchasingManager::SubscriptionStateChangedAction() += onRefreshState;
  }

  Purchasing::SubscriptionOfferGroupId offerGroupId;
};
const engine::Registered<CriterionSubscriptionOfferAvailable> subscriptionOfferAvailable;

// The player had the subscription once, and has it no more.
class CriterionSubscriptionLapsed : public Criterion {
 public:
  // Looks at the group as a whole: if one product has lapsed while another is owned, the player
  // still has a subscription and the criterion is off. A group without infos is off too, since
  // any_of finds nothing in an empty list.
  bool IsEnabled() const override {
    const auto infos = SubscriptionOfferManager::GetAllSubscriptionInfosInGroup(offerGroupId);
    return std::ranges::any_of(infos, [](const auto& info) { return HasLapsed(info.BaseProductId); }) &&
           std::ranges::none_of(infos, [](const auto& info) { return PurchasingManager::Owns(info.BaseProductId); });
  }
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

  static void Describe(engine::TypeOf<CriterionSubscriptionLapsed>& type) {
    type.Base<Criterion>().Field("offerGroupId", &CriterionSubscriptionLapsed::offerGroupId);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    PurchasingManager::SubscriptionStateChangedAction() += onRefreshState;
  }

  Purchasing::SubscriptionOfferGroupId offerGroupId;
};
const engine::Registered<CriterionSubscriptionLapsed> subscriptionLapsed;

// What was seen of an offer, and how long it stays, has no event: it is looked up in each frame.
class CriterionOnSeenOffer : public Criterion {
 public:
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

  // A template, so that each derived criterion can be registered with this one description, which
  // takes the type of the class being registered. The shared field is then described once for
  // both.
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<Criterion>().Field("subscriptionProductId", &CriterionOnSeenOffer::subscriptionProductId);
  }

 protected:
  // Protected because the derived classes read it in their IsEnabled.
  Purchasing::DropdownProductId subscriptionProductId;

 private:
  // The callback goes unused, since Check reports through OnRefreshState. The first state is
  // stored before the subscription, so the first frame compares with a real answer and not with
  // the default of false.
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    lastCheckedEnabledState = IsEnabled();
    Lifecycle::LifecycleEventBroadcaster::UpdateAction() += {this, &CriterionOnSeenOffer::Check};
  }

  void Check() {
    const bool isEnabled = IsEnabled();
    // The exchange stores the new state and yields the old one. A change from false to true is
    // reported once; in the next frame true meets true and nothing is reported, which keeps the
    // check in each frame from flooding the listeners.
    if (std::exchange(lastCheckedEnabledState, isEnabled) != isEnabled) OnRefreshState();
  }

  // The answer at the last check, kept only for the comparison in Check; IsEnabled doesn't read
  // it.
  bool lastCheckedEnabledState = false;
};

// Supplies only the question. The base class asks it in each frame through the virtual IsEnabled,
// so it may be private here.
class CriterionSubscriptionOfferValid : public CriterionOnSeenOffer {
  bool IsEnabled() const override { return SubscriptionOfferHelper::IsOfferValid(subscriptionProductId); }
};
const engine::Registered<CriterionSubscriptionOfferValid> subscriptionOfferValid;

// Works like the criterion above, with the polling in the base class, but asks whether the product
// was viewed.
class CriterionSubscriptionViewed : public CriterionOnSeenOffer {
  bool IsEnabled() const override { return SubscriptionOfferHelper::HasViewedSubscription(subscriptionProductId); }
};
const engine::Registered<CriterionSubscriptionViewed> subscriptionViewed;

// The cheapest product of the group's special offer has a free trial, or an introductory price.
class CriterionSubscriptionHasOfferTypeAvailable : public Criterion {
 public:
  // Answers from the cache, so the result changes only when Check runs and stays false until the
  // product info is there.
  bool IsEnabled() const override { return cachedHasOffer; }
  std::string CriterionSearchGroupCategory() const override { return "Purchasing"; }

  static void Describe(engine::TypeOf<CriterionSubscriptionHasOfferTypeAvailable>& type) {
    type.Base<Criterion>()
        .Field("subscriptionOfferGroupId", &CriterionSubscriptionHasOfferTypeAvailable::subscriptionOfferGroupId)
        .Field("offerType", &CriterionSubscriptionHasOfferTypeAvailable::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // If the product info was loaded before this criterion came to be, the loaded event may
    // already be over, so the first check is made here. Otherwise the event below brings it.
    if (PurchasingManager::HasProductInfo()) Check();
    PurchasingManager::ProductInfoLoadedAction() += {this, &CriterionSubscriptionHasOfferTypeAvailable::Check};
    // A purchase can change which special offer the group has, so the cached answer is worked out
    // again then too.
    PurchasingManager::OwnedProductsChangedAction() += {this, &CriterionSubscriptionHasOfferTypeAvailable::Check};
  }

  // The cache is set before the report, because whoever reacts reads it through IsEnabled. The
  // report goes out even if the answer is the same as before.
  void Check() {
    cachedHasOffer = HasOffer();
    OnRefreshState();
  }

  // Looks at the cheapest product only. If that has both a trial and an introductory discount, the
  // criterion is on for FreeTrial and for Intro alike; a trial on a dearer product doesn't count.
  bool HasOffer() const {
    const auto offer = SubscriptionOfferManager::TryGetSpecialOffer(subscriptionOfferGroupId);
    // The cheapest product is asked for only after this check, since there may be no special
    // offer, or one without valid infos.
    if (!offer || !offer->HasValidSubscriptionInfos()) return false;
    const Purchasing::SubscriptionPriceInfo price = offer->GetLeastValuableProductInfo().PriceInfo;
    if (offerType == SubscriptionOfferType::FreeTrial) return price.hasFreeTrial;
    return offerType == SubscriptionOfferType::Intro && price.hasIntroductoryDiscount;
  }

  std::string subscriptionOfferGroupId;
  // None matches neither kind, so the criterion stays off until a type is set.
  SubscriptionOfferType offerType = SubscriptionOfferType::None;
  bool cachedHasOffer = false;
};
const engine::Registered<CriterionSubscriptionHasOfferTypeAvailable> subscriptionHasOfferTypeAvailable;

}  // namespace

}  // namespace Zorv::Conditions
