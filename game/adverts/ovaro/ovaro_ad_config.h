// The settings of the Ovaro layer, and its list of ad units: as the caller gives it, or the ad-revenue service.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/errors.h"
#include "engine/base/ordered_map.h"

namespace Zorv::Adverts {

// The caller's mistake. What goes wrong on the network is never an error here.
struct OvaroArgumentError : engine::Error {
  OvaroArgumentError(const std::string& message, std::string argument)
      : Error(message), argument(std::move(argument)) {}

  std::string argument;
};

struct OvaroAdUnitConfig {
  bool Enabled = true;
  // Handed to the mediation service before every load.
  engine::OrderedMap<std::string, std::string> ExtraParameters;
};

// By ad unit id, in the order of loading. An entry under a blank id is no unit, and only such a one may be empty.
using OvaroAdUnits = engine::OrderedMap<std::string, std::optional<OvaroAdUnitConfig>>;

struct OvaroAdTypeConfig {
  OvaroAdUnits AdId;
};

struct OvaroMasterConfig {
  std::optional<bool> VerboseLogging;
};

struct OvaroAdUnitsConfig {
  OvaroMasterConfig Master;
  OvaroAdTypeConfig Interstitial;
  OvaroAdTypeConfig Rewarded;
};

// The layer keeps the caller's record, and writes into it what the service has decided.
class OvaroAdConfig {
 public:
  // With the address in assets/deployment/ad_revenue_address.txt.
  OvaroAdConfig();

  const std::string& BaseUrl() const { return baseUrl; }
  void SetBaseUrl(std::string url);

  // Only carried: the back-off has its own limit.
  float MaxRetryDelay = 64;
  std::optional<std::string> UserId;
  float RemoteConfigTimeoutSeconds = 5;
  // More is logged, and every step of an advert is reported to the service.
  bool VerboseLogging = false;
  // What holds if the service doesn't answer. Give either this, or the two lists to build it from.
  OvaroAdUnitsConfig LocalConfig;
  std::vector<std::string> FallbackInterstitialIds;
  std::vector<std::string> FallbackRewardedIds;

 private:
  std::string baseUrl;
};

// However many slashes the base ends in.
std::string OvaroAddress(std::string_view baseUrl, std::string_view path);

int CountAdUnits(const OvaroAdUnits& units);
int GetAdUnitCount(const OvaroAdUnitsConfig& config);
bool HasConfiguredBackupConfig(const OvaroAdUnitsConfig& config);

// Both throw an OvaroArgumentError, and then change nothing.
void ApplyFallbackIdShortcuts(OvaroAdConfig& config);
void ValidateNoNullAdUnitConfigs(const OvaroAdConfig& config);

namespace OvaroAdUnitsConfigValidator {

struct NullAdUnit {
  std::string adType;
  std::string adUnitId;
};

// The first unit without settings; interstitials come before rewarded adverts.
std::optional<NullAdUnit> TryFindNullAdUnitConfig(const OvaroAdUnitsConfig& config);
std::optional<std::string> TryFindNullAdUnitConfigInMap(const OvaroAdUnits& units);

}  // namespace OvaroAdUnitsConfigValidator
}  // namespace Zorv::Adverts
