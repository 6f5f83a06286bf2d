// Which subscription products are plans of the same.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/purchasing/subscriptions/subscription_info.h"
#include "game/store/subscriptions/subscription_settings.h"

namespace Zorv::Purchasing {

// It reads the settings as they are now, also those of a new fetch. Products are known by any of their ids, unless said
// otherwise.
class SubscriptionGroupsManager {
 public:
  using Group = SubscriptionGroupsSettings::Group;
  using Tier = SubscriptionGroupsSettings::Tier;
  using ProductIds = std::vector<std::string>;

  static const SubscriptionGroupsSettings& Settings() { return SubscriptionsSettings::Current().groupsSettings; }
  static std::vector<std::string> GetAllGroupIds();

  // Null for whatever the settings don't have.
  static const Group* TryGetGroup(std::string_view groupId);
  static const Group* TryGetProductGroup(std::string_view productId);
  static const Tier* TryGetProductTier(std::string_view productId);
  static const Tier* TryGetTierInGroup(std::string_view groupId, std::string_view tierId);

  // Those that the plans name, or with their variants all ids under which the store sells them.
  static ProductIds GetAllProductsInGroup(std::string_view groupId, bool includeVariants);
  static std::optional<std::string> TryGetFirstProductInGroup(std::string_view groupId);
  // With the product itself. Only a base id is found.
  static std::optional<ProductIds> TryGetAllProductsInGroupContainingProductId(std::string_view productId);

  // None when the store doesn't sell that plan.
  static std::optional<SubscriptionDetailedInfo> TryGetSubscriptionInfo(std::string_view groupId,
                                                                        std::string_view tierId);
  static std::vector<SubscriptionDetailedInfo> GetAllSubscriptionInfosInGroup(std::string_view groupId,
                                                                              bool includeVariants);
};

}  // namespace Zorv::Purchasing
