#include "game/store/subscriptions/subscription_settings.h"

#include <set>

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/framework/conditions/condition_manager.h"

namespace Zorv::Purchasing {

std::vector<std::string> SubscriptionOffer::ProductIds() const {
  std::vector<std::string> ids{OfferId()};
  for (const ProductId& other : otherOfferProductIds) ids.push_back(other.Value());
  return ids;
}

std::vector<std::string> SubscriptionOfferGroup::ProductIds() const {
  std::vector<std::string> ids = baseOffer.ProductIds();
  for (const SubscriptionOfferConditional& offer : subOffers) {
    const std::vector<std::string> more = offer.ProductIds();
    ids.insert(ids.end(), more.begin(), more.end());
  }
  return ids;
}

bool SubscriptionOfferConditional::IsAvailable() const {
  return alwaysAvailable || Conditions::ConditionManager::IsConditionEnabled(offerConditionId.Value());
}

const DataSubscriptions& SubscriptionsSettings::Current() {
  static const DataSubscriptions none;
  const auto* table = Data::DataAccessor::GetData<SubscriptionsSettings>();
  return table && table->DataOrNull() ? *table->DataOrNull() : none;
}

// A product that stood in two places would count as the first alone.
void SubscriptionsSettings::CheckRow(const DataSubscriptions& settings) const {
  std::set<std::string> products;
  for (const auto& group : settings.groupsSettings.groups) {
    Data::Require(!group.tiers.empty(), "a group has a plan");
    for (const auto& tier : group.tiers) {
      Data::Require(products.insert(tier.productId.Value()).second, "a product is one plan of one group");
    }
  }
  std::set<std::string> offered;
  for (const SubscriptionOfferGroup& group : settings.offerSettings.subscriptionOfferGroups) {
    for (const std::string& id : group.ProductIds())
      Data::Require(offered.insert(id).second, "a product is in one offer");
  }
}

void SubscriptionGroupsSettings::Tier::Describe(engine::TypeOf<Tier>& type) {
  type.Field("tierId", &Tier::tierId).Field("productId", &Tier::productId);
}

void SubscriptionGroupsSettings::Group::Describe(engine::TypeOf<Group>& type) {
  type.Field("groupId", &Group::groupId).Field("tiers", &Group::tiers);
}

void SubscriptionGroupsSettings::Describe(engine::TypeOf<SubscriptionGroupsSettings>& type) {
  type.Field("groups", &SubscriptionGroupsSettings::groups);
}

void SubscriptionOffer::Describe(engine::TypeOf<SubscriptionOffer>& type) {
  type.Field("subscriptionProductId", &SubscriptionOffer::subscriptionProductId)
      .Field("otherOfferProductIds", &SubscriptionOffer::otherOfferProductIds);
}

void SubscriptionOfferConditional::Describe(engine::TypeOf<SubscriptionOfferConditional>& type) {
  type.Base<SubscriptionOffer>()
      .Field("alwaysAvailable", &SubscriptionOfferConditional::alwaysAvailable)
      .Field("offerConditionId", &SubscriptionOfferConditional::offerConditionId);
}

void SubscriptionOfferGroup::Describe(engine::TypeOf<SubscriptionOfferGroup>& type) {
  type.Field("groupId", &SubscriptionOfferGroup::groupId)
      .Field("baseOffer", &SubscriptionOfferGroup::baseOffer)
      .Field("subOffers", &SubscriptionOfferGroup::subOffers);
}

void SubscriptionOfferSettings::Describe(engine::TypeOf<SubscriptionOfferSettings>& type) {
  type.Field("systemEnabled", &SubscriptionOfferSettings::systemEnabled)
      .Field("subscriptionOfferGroups", &SubscriptionOfferSettings::subscriptionOfferGroups);
}

void DataSubscriptions::Describe(engine::TypeOf<DataSubscriptions>& type) {
  type.Field("groupsSettings", &DataSubscriptions::groupsSettings)
      .Field("offerSettings", &DataSubscriptions::offerSettings);
}

static const engine::Registered<SubscriptionsSettings> registered;

}  // namespace Zorv::Purchasing
