// The products of a subscription offer, as the store prices them.
#pragma once

#include <vector>

#include "game/purchasing/subscriptions/subscription_info.h"

namespace Zorv::Purchasing {

enum class SubscriptionOfferType { None, Intro, FreeTrial };

struct SubscriptionOfferInfo {
  bool HasValidSubscriptionInfos() const { return !AvailableSubscriptionDetailedInfos.empty(); }
  bool HasMultipleProducts() const { return AvailableSubscriptionDetailedInfos.size() > 1; }
  // By the regular price, and of several the first; an empty record when there are none.
  SubscriptionDetailedInfo GetMostValuableProductInfo() const;
  SubscriptionDetailedInfo GetLeastValuableProductInfo() const;

  std::vector<SubscriptionDetailedInfo> AvailableSubscriptionDetailedInfos;
};

}  // namespace Zorv::Purchasing
