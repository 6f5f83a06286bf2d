// Which products of a subscription the player is offered.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/store/subscriptions/subscription_offer_info.h"
#include "game/store/subscriptions/subscription_settings.h"

namespace Zorv::Purchasing {

// It knows nothing until the store's catalogue has come. A product is known by any of its ids.
class SubscriptionOfferManager {
 public:
  static const SubscriptionOfferSettings& Settings() { return SubscriptionsSettings::Current().offerSettings; }
  static bool SystemEnabled() { return Settings().systemEnabled; }
  static std::vector<std::string> GetAllOfferGroupIds();

  // The first special offer that the player can have, all of whose products begin with a free trial or an introductory
  // price; else those products of the base offer that do. An offer of which the store sells nothing is an empty list.
  static std::optional<SubscriptionOfferInfo> TryGetSpecialOffer(std::string_view offerGroupId);
  static std::optional<SubscriptionOfferInfo> TryGetSpecialFromBaseProductId(std::string_view productId);
  static std::optional<SubscriptionOfferInfo> TryGetBaseOfferFromGroup(std::string_view offerGroupId);
  static std::optional<SubscriptionOfferInfo> TryGetBaseOfferFromProductId(std::string_view productId);
  // The special offer if there is one, and none for what is no subscription.
  static std::optional<SubscriptionOfferInfo> TryGetOfferFromProductId(std::string_view productId);

  static std::optional<std::string> TryGetOfferGroupFromProductId(std::string_view productId);
  static std::vector<SubscriptionDetailedInfo> GetAllSubscriptionInfosFromOffer(std::string_view offerGroupId,
                                                                                std::string_view offerProductId);
  static std::vector<SubscriptionDetailedInfo> GetAllSubscriptionInfosInGroup(std::string_view offerGroupId);
  // Whoever has one of these has the subscription.
  static std::optional<std::vector<std::string>> TryGetAllProductsInGroupContainingProduct(std::string_view productId);
  // The one of them that the player has.
  static std::optional<std::string> TryGetOwnedProduct(std::string_view productId);
};

}  // namespace Zorv::Purchasing
