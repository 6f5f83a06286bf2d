// The remote switches of the earn hub.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/action.h"
#include "game/earnhub/hub_display_settings.h"

namespace Zorv::EarningHub::Remote {

// A development build asks one record for everything, "debug_earnings_hub"; a release has a key for each switch.
class RemoteEarningsHub {
 public:
  static bool IsDebug();

  static bool EarningsHubEnabled();
  static void SubToEnabledStateChange(const engine::Action<>& onChange);
  static bool UseAllowedCountries();
  // "US,GB". In every build from the debug record.
  static std::string DebugAllowedCountries();

  static bool ShowOfferWallSection();
  static bool ShowGiftcardsSection();
  static bool ShowGamesSection();
  // The header and the close button always are.
  static bool IsSectionEnabled(EarningHubSectionType section);

  static bool ShouldOverrideEarningsSectionDisplayOrder();
  // Without the names that no section has.
  static std::vector<EarningHubSectionType> RemoteOverrideEarningsSectionDisplayOrder();
  // Also in a release it is the debug record that tells whether there is an order for a section's tiles.
  static bool HasDisplayOrderOverride(EarningHubSectionType section);
  // Ids of platforms or games.
  static std::vector<std::string> OverrideDisplayOrder(EarningHubSectionType section);

  // Only "adjoe" can be, and only in a development build.
  static bool IsPlatformEnabledDebug(std::string_view platformId);
  // A game that the list lacks is not.
  static bool IsGameEnabled(std::string_view gameId);
};

}  // namespace Zorv::EarningHub::Remote
