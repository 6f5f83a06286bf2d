/*
 * Holds the terms of a subscription's offers apart from the phase that the player is in. The
 * Enable methods store terms only, so whoever fills a SubscriptionDetailedInfo must set its
 * PricePhase as well, or the offer is not reported as available.
 */
#include "game/purchasing/subscriptions/subscription_info.h"

#include "game/purchasing/subscriptions/subscription_text_helper.h"

namespace Zorv::Purchasing {

void SubscriptionPriceInfo::EnableFreeTrial(engine::TimeSpan period) {
  hasFreeTrial = true;
  freeTrialPeriod = period;
}

void SubscriptionPriceInfo::EnableIntroductoryDiscount(std::string price, engine::TimeSpan period, int cycles) {
  hasIntroductoryDiscount = true;
  introductoryPrice = std::move(price);
  introductoryPricePeriod = period;
  introductoryPriceCycles = cycles;
}

std::optional<SubscriptionFreeTrialInfo> SubscriptionDetailedInfo::TryGetAvailableFreeTrialInfo() const {
  if (!PriceInfo.hasFreeTrial || PricePhase != SubscriptionPricePhase::FreeTrial) return std::nullopt;
  return SubscriptionFreeTrialInfo{PriceInfo.freeTrialPeriod};
}

std::optional<SubscriptionIntroductoryPriceInfo> SubscriptionDetailedInfo::TryGetAvailableIntroductoryInfo() const {
  // Both must agree. With a trial and a discount together the phase is FreeTrial, so this returns
  // none although the discount's terms are stored.
  if (!PriceInfo.hasIntroductoryDiscount || PricePhase != SubscriptionPricePhase::Introductory) return std::nullopt;
  return SubscriptionIntroductoryPriceInfo{PriceInfo.introductoryPricePeriod, PriceInfo.introductoryPriceCycles,
                                           PriceInfo.introductoryPrice};
}

std::string SubscriptionDetailedInfo::GetCurrentLocalizedPrice() const {
  return SubscriptionTextHelper::GetLocalizedPrice(PriceInfo, PricePhase);
}

}  // namespace Zorv::Purchasing
