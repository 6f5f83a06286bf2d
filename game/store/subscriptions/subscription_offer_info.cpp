/*
 * Picks the dearest or cheapest product of an offer by the store's regular price as a number, so
 * introductory prices don't count. Emptiness is checked first because std::ranges::min needs at
 * least one element.
 */
#include "game/store/subscriptions/subscription_offer_info.h"

#include <algorithm>
#include <functional>

namespace Zorv::Purchasing {

static double ValueOf(const SubscriptionDetailedInfo& product) { return product.PriceInfo.regularPriceValue; }

SubscriptionDetailedInfo SubscriptionOfferInfo::GetMostValuableProductInfo() const {
  if (!HasValidSubscriptionInfos()) return {};
  // With std::greater the "minimum" is the largest: of 5 and 30 it is 30.
  return std::ranges::min(AvailableSubscriptionDetailedInfos, std::greater<>{}, &ValueOf);
}

SubscriptionDetailedInfo SubscriptionOfferInfo::GetLeastValuableProductInfo() const {
  if (!HasValidSubscriptionInfos()) return {};
  return std::ranges::min(AvailableSubscriptionDetailedInfos, {}, &ValueOf);
}

}  // namespace Zorv::Purchasing
