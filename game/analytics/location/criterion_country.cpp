#include "game/analytics/location/criterion_country.h"

#include "engine/text/strings.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::Conditions {

using PlayerInfo::Location::PlayerLocationManager;

bool CriterionCountry::HasRetrievedCountryCode() { return PlayerLocationManager::HasPlayerLocationInfo(); }

bool CriterionCountry::IsEnabled() const {
  if (!HasRetrievedCountryCode()) return false;
  const std::string countryCode = engine::ToLower(PlayerLocationManager::PlayerLocationInfo().value().CountryCode);
  return std::ranges::count(cachedFormattedCountryCodes, countryCode) > 0;
}

std::string CriterionCountry::CriterionSummaryDisplayString() const {
  const std::string codes = useRemoteValue ? remoteEnabledCountryCodes.Value() : engine::Join(enabledCountryCodes, ",");
  return codes.empty() ? "" : "Countries: " + codes;
}

void CriterionCountry::OnInitialize(const engine::Action<>&) {
  const engine::Action<> refresh(this, &CriterionCountry::Refresh);
  if (useRemoteValue) {
    remoteEnabledCountryCodes.SubscribeToValueChangeDetection(refresh);
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += refresh;
  }
  PlayerLocationManager::PlayerLocationInfoRetrievalProcessCompleteAction() += refresh;
  CacheCountryCodes();
}

void CriterionCountry::Refresh() {
  if (!HasRetrievedCountryCode()) return;
  CacheCountryCodes();
  OnRefreshState();
}

void CriterionCountry::CacheCountryCodes() {
  cachedFormattedCountryCodes = useRemoteValue
                                    ? engine::Split(engine::Replace(remoteEnabledCountryCodes.Value(), " ", ""), ',')
                                    : enabledCountryCodes;
  for (std::string& code : cachedFormattedCountryCodes) code = engine::ToLower(code);
}

void CriterionCountry::Describe(engine::TypeOf<CriterionCountry>& type) {
  type.Base<Criterion>()
      .Field("useRemoteValue", &CriterionCountry::useRemoteValue)
      .Field("enabledCountryCodes", &CriterionCountry::enabledCountryCodes)
      .Field("remoteEnabledCountryCodes", &CriterionCountry::remoteEnabledCountryCodes);
}
static const engine::Registered<CriterionCountry> registered;

}  // namespace Zorv::Conditions
