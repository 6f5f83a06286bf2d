/*
 * Prepares and checks the ad settings before the first fetch. The two lists of fallback ids are
 * turned into an ordinary local configuration, and then that configuration is searched for units
 * without settings. Blank ids are passed over throughout, in counting as in checking, so a map
 * with only blank keys counts as having no units.
 */
#include "game/adverts/ovaro/ovaro_ad_config.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/text/strings.h"

namespace Zorv::Adverts {
namespace {

using engine::IsBlank;

// False for an empty list as well as for one with nothing but blank ids.
bool HasAnyFallbackIds(const std::vector<std::string>& ids) { return !std::ranges::all_of(ids, &IsBlank); }

void AddFallbackIds(const std::vector<std::string>& ids, OvaroAdUnits& units) {
  for (const std::string& id : ids) {
    // The unit gets default settings: enabled, without extra parameters. An id listed twice makes
    // one unit.
    if (!IsBlank(id)) units[id] = OvaroAdUnitConfig();
  }
}

}  // namespace

OvaroAdConfig::OvaroAdConfig() {
  // Without the asset the address stays empty. Trimming takes off a line break at the end of the
  // text.
  const auto setting = engine::Resources::Load<engine::TextAsset>("deployment/ad_revenue_address");
  if (setting) baseUrl = engine::Trim(setting->text);
}

void OvaroAdConfig::SetBaseUrl(std::string url) {
  if (IsBlank(url)) throw OvaroArgumentError("BaseUrl cannot be null or empty.", "BaseUrl");
  baseUrl = std::move(url);
}

// The path brings its own slash: "host//" and "/config" give "host/config".
std::string OvaroAddress(std::string_view baseUrl, std::string_view path) {
  while (baseUrl.ends_with('/')) baseUrl.remove_suffix(1);
  return std::string(baseUrl).append(path);
}

int CountAdUnits(const OvaroAdUnits& units) {
  // Disabled units and those without settings count too, as only the id is looked at.
  return static_cast<int>(std::ranges::count_if(units, [](const auto& unit) { return !IsBlank(unit.first); }));
}

int GetAdUnitCount(const OvaroAdUnitsConfig& config) {
  return CountAdUnits(config.Interstitial.AdId) + CountAdUnits(config.Rewarded.AdId);
}

bool HasConfiguredBackupConfig(const OvaroAdUnitsConfig& config) {
  // A verbose flag alone is enough, even if it is false.
  return config.Master.VerboseLogging.has_value() || GetAdUnitCount(config) > 0;
}

void ApplyFallbackIdShortcuts(OvaroAdConfig& config) {
  // Lists without a usable id leave LocalConfig as the caller gave it.
  if (!HasAnyFallbackIds(config.FallbackInterstitialIds) && !HasAnyFallbackIds(config.FallbackRewardedIds)) return;
  // Tested before anything is written, so a refused config is unchanged.
  if (HasConfiguredBackupConfig(config.LocalConfig)) {
    throw OvaroArgumentError(
        "fallback_interstitial_ids and fallback_rewarded_ids can only be used when backup config is null.", "config");
  }
  // At this point it can hold at most entries under blank ids, which are dropped here.
  config.LocalConfig = {};
  AddFallbackIds(config.FallbackInterstitialIds, config.LocalConfig.Interstitial.AdId);
  AddFallbackIds(config.FallbackRewardedIds, config.LocalConfig.Rewarded.AdId);
}

void ValidateNoNullAdUnitConfigs(const OvaroAdConfig& config) {
  const auto unit = OvaroAdUnitsConfigValidator::TryFindNullAdUnitConfig(config.LocalConfig);
  if (!unit) return;
  throw OvaroArgumentError(
      "LocalConfig " + unit->adType + ".ad_id contains null config for ad unit '" + unit->adUnitId + "'.", "config");
}

namespace OvaroAdUnitsConfigValidator {

std::optional<NullAdUnit> TryFindNullAdUnitConfig(const OvaroAdUnitsConfig& config) {
  if (const auto id = TryFindNullAdUnitConfigInMap(config.Interstitial.AdId)) return NullAdUnit{"interstitial", *id};
  if (const auto id = TryFindNullAdUnitConfigInMap(config.Rewarded.AdId)) return NullAdUnit{"rewarded", *id};
  return std::nullopt;
}

std::optional<std::string> TryFindNullAdUnitConfigInMap(const OvaroAdUnits& units) {
  for (const auto& [id, unit] : units) {
    // An empty entry under a blank id is let through, since it is never loaded as a unit.
    if (!unit && !IsBlank(id)) return id;
  }
  return std::nullopt;
}

}  // namespace OvaroAdUnitsConfigValidator
}  // namespace Zorv::Adverts
