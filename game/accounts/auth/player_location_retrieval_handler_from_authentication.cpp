// Reads the player's location from the profile that comes with each login.
#include <utility>

#include "engine/base/log.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/location/player_location_manager.h"

namespace Zorv::PlayerInfo::Location {

using Authentication::AuthenticationController;

// Answers from the profile at once if the player is logged in, and otherwise when the primary
// login completes. A profile without a usable country leads to onFail.
class PlayerLocationRetrievalHandlerFromAuthentication : public PlayerLocationRetrievalHandler {
 public:
  void GetPlayerLocationInfo(engine::Action<PlayerLocationInfo> onRetrievedPlayerLocationInfo,
                             engine::Action<> onFail) override {
    // The callbacks are captured by value, because this may run long after the method has
    // returned.
    const auto read = [=, this] {
      if (const std::optional<PlayerLocationInfo> info = ReadProfile()) return onRetrievedPlayerLocationInfo(*info);
      onFail();
    };
    if (AuthenticationController::IsAuthenticated()) return read();
    AuthenticationController::PrimaryAuthenticationCompleteAction() += {this, read};
  }

  static void Describe(engine::TypeOf<PlayerLocationRetrievalHandlerFromAuthentication>& type) {
    type.Base<PlayerLocationRetrievalHandler>();
  }

 private:
  // The latest location that has a country.
  std::optional<PlayerLocationInfo> ReadProfile() {
    const auto& account = AuthenticationController::PrimaryAccountPlayerCombinedInfo();
    if (!account) return std::nullopt;
    const auto& locations = account->PlayerProfile.Locations;
    // The flag is touched only when the list is empty, so the error is logged once per handler,
    // and not for a list whose entries merely lack a country.
    if (locations.empty() && !std::exchange(hasLoggedLocationPermissionError, true)) {
      engine::Log::Error(
          "Could not get player's location from player profile. Ensure the permission is enabled on the dashboard");
    }
    // Goes from the last entry backwards. If the last has no country and the one before has "DE",
    // the result is "de" with that entry's city.
    for (auto location = locations.rbegin(); location != locations.rend(); ++location) {
      if (location->countryCode) return PlayerLocationInfo{engine::ToLower(*location->countryCode), location->city};
    }
    return std::nullopt;
  }

  bool hasLoggedLocationPermissionError = false;
};
static const engine::Registered<PlayerLocationRetrievalHandlerFromAuthentication> registered;

}  // namespace Zorv::PlayerInfo::Location
