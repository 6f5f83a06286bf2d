/*
 * Puts a subscription's prices and periods into words. The phase picks which price and period of a
 * SubscriptionPriceInfo are meant; a span is then turned back into calendar units, and the unit
 * and its count choose the localised text. Prices per day go through the PurchasingManager for the
 * currency code, by the base id.
 */
#include "game/purchasing/subscriptions/subscription_text_helper.h"

#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/framework/text/price_localized_helper.h"
#include "game/framework/time/calendar_duration.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "loc_ids/zorv_purchasing.h"

namespace Zorv::Purchasing {

using Localization::LocalizationManager;
using Timing::CalendarDuration;

static std::optional<std::string> PricePerDay(const SubscriptionDetailedInfo& info, const std::string& price,
                                              engine::TimeSpan period) {
  if (!PurchasingManager::HasProduct(info.BaseProductId)) return std::nullopt;
  // The cast drops parts of a day: a period of 36 hours counts as 1 day, and one of 20 hours as 0.
  return Helper::PriceLocalizedHelper::TryGetLocalizedPricePerDay(
      price, static_cast<int>(period.TotalDays()), PurchasingManager::GetIsoCurrencyCode(info.BaseProductId));
}

static engine::TimeSpan PeriodOf(const SubscriptionPriceInfo& info, SubscriptionPricePhase phase) {
  switch (phase) {
    case SubscriptionPricePhase::FreeTrial:
      return info.freeTrialPeriod;
    case SubscriptionPricePhase::Introductory:
      return info.introductoryPricePeriod;
    default:
      return info.regularPricePeriod;
  }
}

std::string SubscriptionTextHelper::GetLocalizedPrice(const SubscriptionPriceInfo& info, SubscriptionPricePhase phase) {
  switch (phase) {
    case SubscriptionPricePhase::FreeTrial:
      // Only the free phase has a text of the game's own; the other two show the store's text as
      // it came.
      return LocalizationManager::GetText(LocIdsZorvPurchasing::ZorvPurchasingPriceFree);
    case SubscriptionPricePhase::Introductory:
      return info.introductoryPrice;
    default:
      return info.regularPrice;
  }
}

std::optional<std::string> SubscriptionTextHelper::TryGetRegularPricePerDay(const SubscriptionDetailedInfo& info) {
  return PricePerDay(info, info.PriceInfo.regularPrice, info.PriceInfo.regularPricePeriod);
}

std::optional<std::string> SubscriptionTextHelper::TryGetIntroductoryPricePerDay(const SubscriptionDetailedInfo& info) {
  // Without a discount the price text is empty and the period zero, which leaves nothing to
  // divide.
  return PricePerDay(info, info.PriceInfo.introductoryPrice, info.PriceInfo.introductoryPricePeriod);
}

std::string SubscriptionTextHelper::GetReadableSubscriptionPricePhaseDuration(const SubscriptionPriceInfo& info,
                                                                              SubscriptionPricePhase phase,
                                                                              bool includeValueForSingles) {
  const auto [unit, count] = CalendarDuration::FromNowAndSpan(PeriodOf(info, phase)).GetHighestTimeUnitAndValue();
  // More than one always shows its number, whatever the caller asked: 14 days give 2 weeks, so "2
  // weeks", while 7 days give "week" or "1 week".
  return GetReadableDuration(unit, count, count > 1 || includeValueForSingles);
}

std::string SubscriptionTextHelper::GetReadableDuration(Timing::TimeUnit unit, unsigned count, bool includeValue) {
  // The ids for years serve as patterns for the other units: the word "year" in them is replaced
  // by the unit's name in lower case. The text ids of all units must therefore differ in that word
  // alone. With a value, any count but 1 takes the plural, 0 too.
  const std::string_view ofYears = !includeValue ? LocIdsZorvPurchasing::ZorvPurchasingSingularYear
                                   : count == 1  ? LocIdsZorvPurchasing::ZorvPurchasingSingularWithValueYear
                                                 : LocIdsZorvPurchasing::ZorvPurchasingMultipleYear;
  const std::string locId = engine::Replace(ofYears, "year", engine::ToLower(engine::EnumName(unit)));
  return includeValue ? LocalizationManager::GetText(locId, {count}) : LocalizationManager::GetText(locId);
}

}  // namespace Zorv::Purchasing
