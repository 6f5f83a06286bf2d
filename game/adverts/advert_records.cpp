// What the records of adverts can do: compare themselves, and stand in a log line.
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/ad_info.h"
#include "game/adverts/ad_instance_info.h"
#include "game/adverts/impression_level_revenue_data.h"
#include "game/adverts/record_hash.h"
#include "game/framework/numbers/math_helper.h"

namespace Zorv::Adverts {

using engine::EnumName;
using engine::FormatInvariant;

// The displayName takes no part, so two records that differ only in that label are equal.
bool AdInfo::operator==(const AdInfo& other) const {
  return adType == other.adType && noPlacementId == other.noPlacementId && placementId == other.placementId;
}

// It hashes the same three fields that operator== compares, which keeps equal records at equal
// hashes. A field added to one has to be added to the other.
std::size_t AdInfo::GetHashCode() const {
  return CombinedHash({static_cast<std::size_t>(adType), std::hash<bool>()(noPlacementId), HashOfId(placementId)});
}

std::string AdInfo::ToString() const {
  return FormatInvariant("AdType: {0}, Placement ID: {1}", EnumName(adType),
                         noPlacementId ? "No Placement ID needed" : placementId);
}

void AdInfo::Describe(engine::TypeOf<AdInfo>& type) {
  type.Field("adType", &AdInfo::adType)
      .Field("placementId", &AdInfo::placementId)
      .Field("noPlacementId", &AdInfo::noPlacementId)
      .Field("displayName", &AdInfo::displayName);
}

// Revenue, network and request time stay out, so two adverts of one type and placement share a
// hash whatever they pay.
std::size_t AdInstanceInfo::GetHashCode() const {
  return CombinedHash({static_cast<std::size_t>(AdType), HashOfId(PlacementId)});
}

std::string AdInstanceInfo::ToString() const {
  const std::string text =
      FormatInvariant("AdType: {0}, PlacementId: {1}, SDK: {2}, Network: {3}, Revenue: {4}, Request Time: {5}",
                      EnumName(AdType), PlacementId, Sdk, Network, Revenue, RequestTime);
  // The fallback is written once it has been set, even to false, so the line tells "set to False"
  // from "never set".
  if (!HasSetRewardedToInterstitialValueFallback) return text;
  return text + FormatInvariant(", Rewarded To Interstitial Fallback: {0}", RewardedToInterstitialValueFallback);
}

// A revenue of -1 carries no currency: -1 with "USD" comes back with an empty currency, while
// -0.99999999 keeps "USD". The record is taken by value, so the caller's own copy stays as it was.
ImpressionLevelRevenueData ImpressionLevelRevenueData::Of(ImpressionLevelRevenueData reported) {
  if (Helper::MathHelper::Approximately(reported.revenue, -1.0)) reported.currency.clear();
  return reported;
}

// The seven values stand one to a line without labels, so their order alone tells a reader which
// is which.
std::string ImpressionLevelRevenueData::ToString() const {
  return FormatInvariant("[\n{0}\n{1}\n{2}\n{3}\n{4}\n{5}\n{6}\n]", adPlatform, adSource, adUnitName, adFormat, revenue,
                         currency, precision);
}

}  // namespace Zorv::Adverts
