// The cloud backend, which keeps the players' accounts.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

// TODO(accounts): it has no logins, links, user data or server functions.
class Backend {
 public:
  struct Location {
    std::string city;
    std::optional<std::string> countryCode;  // "DE"
  };

  struct PlayerCombinedInfo {
    std::string playerId;
    std::vector<Location> locations;  // From where the player has connected, the latest last.
  };

  virtual ~Backend() = default;
  // With none when the call failed.
  virtual void GetPlayerCombinedInfo(Action<std::optional<PlayerCombinedInfo>> onAnswer) = 0;
};

}  // namespace engine
