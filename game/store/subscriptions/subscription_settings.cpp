/*
 * Answers questions about the table of subscriptions: which products an offer or a group sells,
 * which offers contain a product, and whether a conditional offer is open now. Product ids are
 * gathered from offers into groups, once each and in order, and the check of the table uses these
 * lists to keep the groups apart. Readers get the table through Current, which puts empty settings
 * in place of missing ones, so they needn't test for null.
 */
#include "game/store/subscriptions/subscription_settings.h"

#include <algorithm>
#include <set>

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/framework/conditions/condition_manager.h"

namespace Zorv::Purchasing {

// Keeps the order in which ids first appear, which a std::set would lose.
static void AddOnce(std::vector<std::string>& ids, const std::string& id) {
  if (std::ranges::count(ids, id) == 0) ids.push_back(id);
}

std::vector<std::string> SubscriptionOffer::ProductIds() const {
  // The offer's own product comes first. With A as its product and B, A, B as the others, the
  // result is A, B.
  std::vector<std::string> ids{OfferId()};
  for (const ProductId& other : otherOfferProductIds) AddOnce(ids, other.Value());
  return ids;
}

// The base offer's products lead. A base offer with A, B and a special one with C, B give A, B, C,
// so a plan shared within the group counts once.
std::vector<std::string> SubscriptionOfferGroup::ProductIds() const {
  std::vector<std::string> ids = baseOffer.ProductIds();
  for (const SubscriptionOfferConditional& offer : subOffers) {
    for (const std::string& id : offer.ProductIds()) AddOnce(ids, id);
  }
  return ids;
}

// The pointers lead into these settings and own nothing, so they hold only while the settings and
// their lists stay unchanged. Groups come in table order, with the base offer before the special
// ones. IsAvailable isn't asked, so offers that are closed now are included.
std::vector<const SubscriptionOffer*> SubscriptionOfferSettings::OffersWith(std::string_view productId) const {
  std::vector<const SubscriptionOffer*> offers;
  const auto look = [&](const SubscriptionOffer& offer) {
    if (std::ranges::count(offer.ProductIds(), productId) > 0) offers.push_back(&offer);
  };
  for (const SubscriptionOfferGroup& group : subscriptionOfferGroups) {
    look(group.baseOffer);
    for (const SubscriptionOfferConditional& offer : group.subOffers) look(offer);
  }
  return offers;
}

bool SubscriptionOfferConditional::IsAvailable() const {
  // The condition isn't looked up for an offer that is always available.
  return alwaysAvailable || Conditions::ConditionManager::IsConditionEnabled(offerConditionId.Value());
}

const DataSubscriptions& SubscriptionsSettings::Current() {
  // Static, because the function returns a reference, which must stay valid after the call.
  static const DataSubscriptions none;
  const auto* table = Data::DataAccessor::GetData<SubscriptionsSettings>();
  // Covers both a missing table and a table without data. What is returned is the table's own
  // data, not a copy.
  return table && table->DataOrNull() ? *table->DataOrNull() : none;
}

// A product that stood in two groups would count as the first one's alone. Offers of one group may share a plan.
void SubscriptionsSettings::CheckRow(const DataSubscriptions& settings) const {
  // One set serves the whole table, so a product is refused both when it repeats within a group
  // and when it stands in two. insert() tells this by returning false for an id that is already
  // there.
  std::set<std::string> products;
  for (const auto& group : settings.groupsSettings.groups) {
    Data::Require(!group.tiers.empty(), "a group has a plan");
    for (const auto& tier : group.tiers) {
      Data::Require(products.insert(tier.productId.Value()).second, "a product is one plan of one group");
    }
  }
  // A set of its own, since a product that is a plan above may well be in an offer too. ProductIds
  // has already dropped repeats within a group, so an id that can't be inserted here must come
  // from another group.
  std::set<std::string> offered;
  for (const SubscriptionOfferGroup& group : settings.offerSettings.subscriptionOfferGroups) {
    for (const std::string& id : group.ProductIds())
      Data::Require(offered.insert(id).second, "a product is in the offers of one group");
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
  // The base brings in the product fields, so a conditional offer is described with these and its
  // condition together.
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

// The outermost of the described structs: the others are reached through its two fields.
void DataSubscriptions::Describe(engine::TypeOf<DataSubscriptions>& type) {
  type.Field("groupsSettings", &DataSubscriptions::groupsSettings)
      .Field("offerSettings", &DataSubscriptions::offerSettings);
}

static const engine::Registered<SubscriptionsSettings> registered;

}  // namespace Zorv::Purchasing
