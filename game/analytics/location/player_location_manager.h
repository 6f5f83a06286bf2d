// Where in the world the player is.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/types/type_of.h"
#include "game/framework/time/async_call.h"

namespace Zorv::PlayerInfo::Location {

struct PlayerLocationInfo {
  std::string CountryCode;  // Two letters in lower case: "us".
  std::string City;
};

// A family, of which the manager asks the first.
class PlayerLocationRetrievalHandler : public engine::Trackable {
 public:
  // Calls one of the two for each attempt.
  virtual void GetPlayerLocationInfo(engine::Action<PlayerLocationInfo> onRetrievedPlayerLocationInfo,
                                     engine::Action<> onFail) = 0;

  static void Describe(engine::TypeOf<PlayerLocationRetrievalHandler>&) {}
};

// Every run starts without a location, and keeps the latest that it learns.
class PlayerLocationManager {
 public:
  static bool HasPlayerLocationInfo() { return PlayerLocationInfo().has_value(); }
  static const std::optional<Location::PlayerLocationInfo>& PlayerLocationInfo();
  // Whether any attempt of this run has ended, and whether any has failed.
  static bool LocationRetrievalProcessComplete();
  static bool HasFailedToRetrievePlayerLocationInfo();

  // At the end of every attempt, whether it found the place or not.
  static inline engine::StaticEvent<> PlayerLocationInfoRetrievalProcessCompleteAction;

  static void OnRetrievedPlayerLocationInfo(const Location::PlayerLocationInfo& info);
  static void OnFailToRetrievePlayerLocationInfo();
};

// Without a location it waits for the end of the next attempt.
class AsyncCallGetPlayerLocation : public Timing::AsyncCall<PlayerLocationInfo> {
  void ProcessCall(engine::Action<PlayerLocationInfo> onComplete, engine::Action<> onFail) override;
};

}  // namespace Zorv::PlayerInfo::Location
