// Whether the player is in one of a list of countries.
#pragma once

#include <string>
#include <vector>

#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

// Off until the player's location is known.
class CriterionCountry : public Criterion {
 public:
  bool IsEnabled() const override;
  std::string CriterionSearchGroupCategory() const override { return "Location"; }
  std::string CriterionSummaryDisplayString() const override;

  static bool HasRetrievedCountryCode();
  // In lower case.
  const std::vector<std::string>& EnabledCountryCodes() const { return cachedFormattedCountryCodes; }

  static void Describe(engine::TypeOf<CriterionCountry>& type);

 protected:
  void OnInitialize(const engine::Action<>& onRefreshState) override;

 private:
  void Refresh();
  void CacheCountryCodes();

  bool useRemoteValue = false;
  std::vector<std::string> enabledCountryCodes;
  RemoteConfig::RemoteString remoteEnabledCountryCodes;  // "GB, us, fr"

  std::vector<std::string> cachedFormattedCountryCodes;
};

}  // namespace Zorv::Conditions
