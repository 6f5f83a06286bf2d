// Logs the player in at the start, unasked, and tries until that has worked.
#pragma once

#include "engine/base/event.h"
#include "game/accounts/auth/authenticate_error.h"

namespace Zorv::Authentication {

enum class AuthFlowStage {
  NotBegun,
  Begun,
  AuthPrimary,
  CreateNewAccount,
  NoPrimaryFound,
  AuthRecovery,
  UserCancelledRecovery,
  Completed,
  Failed,
};

// It tries the device's account, then the one of the games sign-in, and only then makes a new one.
class AuthFlowController {
 public:
  static void Initialize();
  // Does nothing while a flow runs.
  static void BeginAuthFlow();
  static bool IsRunningAuthFlow();

  static inline engine::StaticEvent<> AuthFlowStartAction;
  static inline engine::StaticEvent<AuthFlowStage> AuthFlowStageReachedAction;
  static inline engine::StaticEvent<> AuthFlowSuccessAction;
  // Both are also raised whenever the flow waits before it tries again.
  static inline engine::StaticEvent<> AuthFlowFailAction;
  static inline engine::StaticEvent<AuthenticateError> AuthErrorAction;
};

}  // namespace Zorv::Authentication
