// The prices and periods of subscriptions, in words.
#pragma once

#include <optional>
#include <string>

#include "game/framework/time/time_unit.h"
#include "game/purchasing/subscriptions/subscription_info.h"

namespace Zorv::Purchasing::SubscriptionTextHelper {

std::string GetLocalizedPrice(const SubscriptionPriceInfo& info, SubscriptionPricePhase phase);

// None for a product that the store doesn't know, a period of less than a day, or a price that can't be read.
std::optional<std::string> TryGetRegularPricePerDay(const SubscriptionDetailedInfo& info);
std::optional<std::string> TryGetIntroductoryPricePerDay(const SubscriptionDetailedInfo& info);

// "3 days", and of a single one "day" or "1 day", each counted from now in the largest unit that fits.
std::string GetReadableSubscriptionPricePhaseDuration(const SubscriptionPriceInfo& info, SubscriptionPricePhase phase,
                                                      bool includeValueForSingles);
std::string GetReadableDuration(Timing::TimeUnit unit, unsigned count, bool includeValue);

}  // namespace Zorv::Purchasing::SubscriptionTextHelper
