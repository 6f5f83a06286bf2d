// The player's login to the cloud backend.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/backend.h"

namespace Zorv::Authentication {

// TODO(accounts): nobody logs in or links an identity; it asks for the player's profile once a run.
class AuthenticationController {
 public:
  static bool IsAuthenticated() { return PrimaryAccountPlayerCombinedInfo().has_value(); }
  // While not logged in, that of an earlier run; empty on the first.
  static std::string PlayerId();
  static const std::optional<engine::Backend::PlayerCombinedInfo>& PrimaryAccountPlayerCombinedInfo();

  static inline engine::StaticEvent<std::string> AssignedPlayerIdAction;
  static inline engine::StaticEvent<> AssignedIdForFirstTimeOnDeviceAction;
  static inline engine::StaticEvent<> PrimaryAuthenticationCompleteAction;
};

}  // namespace Zorv::Authentication
