// Which products of a subscription the player is offered.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/store/subscriptions/subscription_offer_info.h"

namespace Zorv::Purchasing {

// TODO(store): there are no offer groups.
class SubscriptionOfferManager {
 public:
  // The group's offer with a free trial or an introductory price, if the player can have one.
  static std::optional<SubscriptionOfferInfo> TryGetSpecialOffer(std::string_view /*offerGroupId*/) { return {}; }
  // That of the group which sells the product.
  static std::optional<SubscriptionOfferInfo> TryGetSpecialFromBaseProductId(std::string_view /*productId*/) {
    return {};
  }
  // The price text of the product after any trial; none for what is no subscription.
  static std::optional<std::string> TryGetRegularPrice(std::string_view /*productId*/) { return {}; }
};

}  // namespace Zorv::Purchasing
