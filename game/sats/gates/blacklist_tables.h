// The tables of the countries and regions in which sats may not be paid. Letter case doesn't count in their ids.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/store/data_asset.h"

namespace Game::Vuz {

struct BlacklistRegion {
  std::string regionName;
  std::string regionId;  // As the middleware names it.

  static void Describe(engine::TypeOf<BlacklistRegion>& type);
};

struct BlacklistNation {
  // The name of what is barred there, the nation or one of its regions; none if nothing is.
  std::optional<std::string> GetBlacklisted(std::string_view countryCode, std::string_view region) const;

  std::string nationName;
  std::string nationId;
  bool onlyPartialBlacklist = false;
  std::vector<BlacklistRegion> blacklistedRegions;

  static void Describe(engine::TypeOf<BlacklistNation>& type);
};

namespace Data {

struct DataBlacklistCountry {
  std::string countryCode;

  static void Describe(engine::TypeOf<DataBlacklistCountry>& type);
};

struct DataAssetBlacklistCountry : Zorv::Data::DataAsset<DataBlacklistCountry> {
  bool Lists(std::string_view countryCode) const;
};

struct DataBlacklistLocation {
  BlacklistNation blacklisted;

  static void Describe(engine::TypeOf<DataBlacklistLocation>& type);
};

struct DataAssetBlacklistLocation : Zorv::Data::DataAsset<DataBlacklistLocation> {
  bool Lists(std::string_view countryCode, std::string_view region) const;
};

}  // namespace Data

}  // namespace Game::Vuz
