// The products of a subscription offer, as the store prices them.
#pragma once

#include <vector>

#include "engine/text/decimal.h"

namespace Zorv::Purchasing {

enum class SubscriptionOfferType { None, Intro, FreeTrial };

// TODO(store): it has no price texts or periods.
struct SubscriptionPriceInfo {
  engine::Decimal regularPriceValue;
  bool hasFreeTrial = false;
  bool hasIntroductoryDiscount = false;
};

struct SubscriptionDetailedInfo {
  SubscriptionPriceInfo PriceInfo;
};

struct SubscriptionOfferInfo {
  bool HasValidSubscriptionInfos() const { return !AvailableSubscriptionDetailedInfos.empty(); }
  // The first of the cheapest; an empty record when there are none.
  SubscriptionDetailedInfo GetLeastValuableProductInfo() const;

  std::vector<SubscriptionDetailedInfo> AvailableSubscriptionDetailedInfos;
};

}  // namespace Zorv::Purchasing
