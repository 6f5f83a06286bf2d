// Where in the world the player is.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::PlayerInfo::Location {

struct PlayerLocationInfo {
  std::string CountryCode;  // Two letters in lower case: "us".
  std::string City;
};

// TODO(analytics): every run starts without a location, and nothing looks it up.
class PlayerLocationManager {
 public:
  static bool HasPlayerLocationInfo() { return state->playerLocationInfo.has_value(); }
  static const std::optional<Location::PlayerLocationInfo>& PlayerLocationInfo() { return state->playerLocationInfo; }

  // At the end of every look-up, whether it found the place or not.
  static engine::Event<>& PlayerLocationInfoRetrievalProcessCompleteAction() {
    return state->playerLocationInfoRetrievalProcessCompleteAction;
  }

  static void OnRetrievedPlayerLocationInfo(Location::PlayerLocationInfo info) {
    state->playerLocationInfo = std::move(info);
    PlayerLocationInfoRetrievalProcessCompleteAction().Raise();
  }

 private:
  struct State {
    std::optional<Location::PlayerLocationInfo> playerLocationInfo;
    engine::Event<> playerLocationInfoRetrievalProcessCompleteAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::PlayerInfo::Location
