/*
 * Answers the game's questions about subscriptions from the store's product list. TryGetInfo leads
 * any id back to its base id, gathers all ids sold under that base, and takes price, period and
 * offers from the last of them. Nothing is kept here between calls, so each answer follows what
 * the store says at that moment.
 */
#include "game/purchasing/subscriptions/subscription_catalogue.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/framework/time/calendar_duration.h"

namespace Zorv::Purchasing {

using engine::StoreProduct;

static engine::Billing& Store() { return engine::Platform::Get<engine::Billing>(); }

// A month is as long as the next one.
static engine::TimeSpan SpanOf(const std::string& period) {
  // An empty period is not parsed but gives a zero span.
  return period.empty() ? engine::TimeSpan()
                        : Timing::CalendarDuration::FromIso8601(period).ToTimeSpan(engine::Time::UtcNow());
}

std::string SubscriptionCatalogue::BaseIdOf(std::string_view productId) {
  const StoreProduct* product = Store().FindProduct(productId);
  return product && product->subscription ? product->subscription->baseProductId : std::string(productId);
}

std::vector<std::string> SubscriptionCatalogue::IdsDefinedWith(std::string_view baseProductId) {
  std::vector<std::string> ids;
  for (const StoreProduct& product : Store().Products()) {
    // A product without subscription terms never gets in, so the list stays empty for a plain
    // product, and TryGetInfo then returns none.
    if (product.subscription && product.subscription->baseProductId == baseProductId) ids.push_back(product.id);
  }
  return ids;
}

std::optional<SubscriptionDetailedInfo> SubscriptionCatalogue::TryGetInfo(std::string_view productId) {
  const std::string baseId = BaseIdOf(productId);
  const std::vector<std::string> ids = IdsDefinedWith(baseId);
  if (ids.empty()) return std::nullopt;
  // The store's order decides: of "club" and "club.new" it is "club.new" that is sold. The id came
  // from the store's own list just before, so it is found, and it has terms.
  const StoreProduct& product = *Store().FindProduct(ids.back());
  const engine::SubscriptionTerms& terms = *product.subscription;

  SubscriptionDetailedInfo info{baseId, product.id, {product.priceText, product.price, SpanOf(terms.period)}};
  // A player who gets no introduction sees the regular price only, with both offers left out and
  // the phase still Regular.
  if (!Store().GrantsIntroduction(product.id)) return info;
  if (terms.introductoryCycles > 0) {
    info.PriceInfo.EnableIntroductoryDiscount(terms.introductoryPriceText, SpanOf(terms.introductoryPeriod),
                                              terms.introductoryCycles);
    info.PricePhase = SubscriptionPricePhase::Introductory;
  }
  // This comes after the discount so that a trial wins the phase when a product has both. The
  // discount's terms then stay in PriceInfo.
  if (!terms.freeTrial.empty()) {
    info.PriceInfo.EnableFreeTrial(SpanOf(terms.freeTrial));
    info.PricePhase = SubscriptionPricePhase::FreeTrial;
  }
  return info;
}

std::vector<SubscriptionDetailedInfo> SubscriptionCatalogue::InfosOf(const std::vector<std::string>& productIds) {
  std::vector<SubscriptionDetailedInfo> infos;
  for (const std::string& id : productIds) {
    if (const auto info = TryGetInfo(id)) infos.push_back(*info);
  }
  return infos;
}

std::optional<engine::PaidPeriod> SubscriptionCatalogue::TryGetPaidPeriod(std::string_view baseProductId) {
  return Store().PaidPeriodOf(baseProductId);
}

bool SubscriptionCatalogue::HasLapsed(std::string_view baseProductId) {
  return std::ranges::count(Store().LapsedSubscriptions(), baseProductId) > 0;
}

void SubscriptionCatalogue::ShowStorePage() { Store().ShowSubscriptions(); }

}  // namespace Zorv::Purchasing
