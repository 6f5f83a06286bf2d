#include "game/store/subscriptions/subscription_offer_info.h"

#include <algorithm>

namespace Zorv::Purchasing {

SubscriptionDetailedInfo SubscriptionOfferInfo::GetLeastValuableProductInfo() const {
  if (!HasValidSubscriptionInfos()) return {};
  return std::ranges::min(AvailableSubscriptionDetailedInfos, {},
                          [](const SubscriptionDetailedInfo& product) { return product.PriceInfo.regularPriceValue; });
}

}  // namespace Zorv::Purchasing
