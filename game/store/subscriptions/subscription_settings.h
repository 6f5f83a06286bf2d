// What each subscription is sold as: its plans, and the offers among which the player is shown one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/store/data_asset_single_data.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "ids/product_id.h"
#include "ids/subscription_group_id.h"
#include "ids/subscription_offer_group_id.h"
#include "ids/subscription_tier_id.h"

namespace Zorv::Purchasing {

// The products of one group are alternatives: one for each plan.
struct SubscriptionGroupsSettings {
  struct Tier {
    SubscriptionTierId tierId;
    Purchasing::ProductId productId;
    static void Describe(engine::TypeOf<Tier>& type);
  };
  struct Group {
    SubscriptionGroupId groupId;
    std::vector<Tier> tiers;
    static void Describe(engine::TypeOf<Group>& type);
  };

  std::vector<Group> groups;
  static void Describe(engine::TypeOf<SubscriptionGroupsSettings>& type);
};

struct SubscriptionOffer {
  const std::string& OfferId() const { return subscriptionProductId.Value(); }
  std::vector<std::string> ProductIds() const;

  ProductId subscriptionProductId;
  std::vector<ProductId> otherOfferProductIds;
  static void Describe(engine::TypeOf<SubscriptionOffer>& type);
};

struct SubscriptionOfferConditional : SubscriptionOffer {
  bool IsAvailable() const;

  bool alwaysAvailable = false;
  Conditions::DropdownConditionId offerConditionId;
  static void Describe(engine::TypeOf<SubscriptionOfferConditional>& type);
};

struct SubscriptionOfferGroup {
  const std::string& BaseProductId() const { return baseOffer.OfferId(); }
  // The products of all its offers, once each.
  std::vector<std::string> ProductIds() const;

  SubscriptionOfferGroupId groupId;
  SubscriptionOffer baseOffer;                          // At the regular prices.
  std::vector<SubscriptionOfferConditional> subOffers;  // Special ones, the first choice first.
  static void Describe(engine::TypeOf<SubscriptionOfferGroup>& type);
};

struct SubscriptionOfferSettings {
  // Those that have the product among their plans.
  std::vector<const SubscriptionOffer*> OffersWith(std::string_view productId) const;

  bool systemEnabled = true;
  std::vector<SubscriptionOfferGroup> subscriptionOfferGroups;
  static void Describe(engine::TypeOf<SubscriptionOfferSettings>& type);
};

struct DataSubscriptions {
  SubscriptionGroupsSettings groupsSettings;
  SubscriptionOfferSettings offerSettings;
  static void Describe(engine::TypeOf<DataSubscriptions>& type);
};

class SubscriptionsSettings : public Data::DataAssetSingleData<DataSubscriptions> {
 public:
  // Empty settings when the table has no file.
  static const DataSubscriptions& Current();

 private:
  void CheckRow(const DataSubscriptions& settings) const override;
};

}  // namespace Zorv::Purchasing
