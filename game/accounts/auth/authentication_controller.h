// The player's login to the cloud backend.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/backend.h"
#include "game/accounts/auth/authenticate_error.h"

namespace Zorv::Authentication {

// TODO(accounts): only the device logs in, once a run.
class AuthenticationController {
 public:
  using CombinedInfo = engine::Backend::PlayerCombinedInfo;

  static bool IsAuthenticated() { return PrimaryAccountPlayerCombinedInfo().has_value(); }
  // While not logged in, that of an earlier run; empty on the first.
  static std::string PlayerId();
  static const std::optional<CombinedInfo>& PrimaryAccountPlayerCombinedInfo();
  // False before the login, and while the backend's session is that of another account.
  static bool PrimaryAccountIsActive();

  // The way to the backend's server functions. A call waits here while the primary account isn't active.
  static void ExecuteServerFunction(const engine::Backend::FunctionCall& call,
                                    engine::Action<engine::Backend::FunctionAnswer> onResult,
                                    engine::Backend::OnError onError);

  static inline engine::StaticEvent<> AccountStateUpdatedAction;
  static inline engine::StaticEvent<std::string> AssignedPlayerIdAction;
  static inline engine::StaticEvent<> AssignedIdForFirstTimeOnDeviceAction;
  static inline engine::StaticEvent<> PrimaryAuthenticationCompleteAction;
};

}  // namespace Zorv::Authentication
