/*
 * Answers whether a country, or a region within a country, is listed in the tables, and registers
 * the fields of their rows by name. Both Lists methods go through the rows until one matches, and
 * an empty table bars nobody. Ids are compared through IsSameId, while BlacklistNation decides
 * between a whole nation and its listed regions.
 */
#include "game/sats/gates/blacklist_tables.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/types/describe.h"

namespace Game::Vuz {

// Not by the phone's culture: in Turkish, "IN" isn't "in".
static bool IsSameId(std::string_view one, std::string_view other) {
  return engine::ToLower(one) == engine::ToLower(other);
}

void BlacklistRegion::Describe(engine::TypeOf<BlacklistRegion>& type) {
  type.Field("regionName", &BlacklistRegion::regionName).Field("regionId", &BlacklistRegion::regionId);
}

std::optional<std::string> BlacklistNation::GetBlacklisted(std::string_view countryCode,
                                                           std::string_view region) const {
  if (!IsSameId(nationId, countryCode)) return std::nullopt;
  // A nation that is barred as a whole gives its own name for whatever region, even an empty one;
  // its list of regions is then ignored.
  if (!onlyPartialBlacklist) return nationName;
  for (const BlacklistRegion& listed : blacklistedRegions) {
    if (IsSameId(listed.regionId, region)) return listed.regionName;
  }
  // The right nation but an unlisted region: with "CA" and "NY" listed, "TX" gets through.
  return std::nullopt;
}

void BlacklistNation::Describe(engine::TypeOf<BlacklistNation>& type) {
  type.Field("nationName", &BlacklistNation::nationName)
      .Field("nationId", &BlacklistNation::nationId)
      .Field("onlyPartialBlacklist", &BlacklistNation::onlyPartialBlacklist)
      .Field("blacklistedRegions", &BlacklistNation::blacklistedRegions);
}

namespace Data {

void DataBlacklistCountry::Describe(engine::TypeOf<DataBlacklistCountry>& type) {
  type.Field("countryCode", &DataBlacklistCountry::countryCode);
}

bool DataAssetBlacklistCountry::Lists(std::string_view countryCode) const {
  return std::ranges::any_of(Data(), [&](const auto& row) { return IsSameId(row.countryCode, countryCode); });
}
static const engine::Registered<DataAssetBlacklistCountry> countries;

void DataBlacklistLocation::Describe(engine::TypeOf<DataBlacklistLocation>& type) {
  type.Field("blacklisted", &DataBlacklistLocation::blacklisted);
}

bool DataAssetBlacklistLocation::Lists(std::string_view countryCode, std::string_view region) const {
  // What counts is that there is a name, not what it says, so a matching row with an empty name
  // still bars.
  return std::ranges::any_of(
      Data(), [&](const auto& row) { return row.blacklisted.GetBlacklisted(countryCode, region).has_value(); });
}
static const engine::Registered<DataAssetBlacklistLocation> locations;

}  // namespace Data

}  // namespace Game::Vuz
