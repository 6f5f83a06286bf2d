// What the app store says of one subscription product: its prices, and which of them this player would pay.
#pragma once

#include <optional>
#include <string>

#include "engine/time/time_span.h"

namespace Zorv::Purchasing {

enum class SubscriptionPricePhase { FreeTrial, Introductory, Regular };

struct SubscriptionPriceInfo {
  SubscriptionPriceInfo() = default;
  SubscriptionPriceInfo(std::string price, double value, engine::TimeSpan period)
      : regularPrice(std::move(price)), regularPriceValue(value), regularPricePeriod(period) {}

  void EnableFreeTrial(engine::TimeSpan period);
  // `cycles` periods cost `price` each.
  void EnableIntroductoryDiscount(std::string price, engine::TimeSpan period, int cycles);

  bool HasFreeOrIntroPeriod() const { return hasFreeTrial || hasIntroductoryDiscount; }
  bool operator==(const SubscriptionPriceInfo&) const = default;

  // Texts are written as the store writes them, with the currency's sign.
  std::string regularPrice;
  double regularPriceValue = 0;
  engine::TimeSpan regularPricePeriod;
  bool hasFreeTrial = false;
  engine::TimeSpan freeTrialPeriod;
  bool hasIntroductoryDiscount = false;
  std::string introductoryPrice;
  engine::TimeSpan introductoryPricePeriod;
  int introductoryPriceCycles = 0;
};

struct SubscriptionFreeTrialInfo {
  engine::TimeSpan TrialPeriod;
};

struct SubscriptionIntroductoryPriceInfo {
  engine::TimeSpan PricePeriod;
  int PriceCycles = 0;
  std::string Price;
};

// An empty one stands for no information.
struct SubscriptionDetailedInfo {
  std::optional<SubscriptionFreeTrialInfo> TryGetAvailableFreeTrialInfo() const;
  std::optional<SubscriptionIntroductoryPriceInfo> TryGetAvailableIntroductoryInfo() const;
  std::string GetCurrentLocalizedPrice() const;

  std::string BaseProductId;
  std::string ProductId;  // The one to buy: that of today's price.
  SubscriptionPriceInfo PriceInfo;
  SubscriptionPricePhase PricePhase = SubscriptionPricePhase::Regular;
};

}  // namespace Zorv::Purchasing
