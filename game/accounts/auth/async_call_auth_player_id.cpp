/*
 * Hands over the player's id at once if the login has happened; otherwise the login event and a
 * timer race each other, and both lead to the same closing step.
 */
#include "game/accounts/auth/async_call_auth_player_id.h"

#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Authentication {

using Timing::TimeCallbackHandler;

constexpr float kSecondsToWait = 4;

void AsyncCallAuthPlayerId::ProcessCall(engine::Action<std::string> onComplete, engine::Action<> /*onFail*/) {
  if (AuthenticationController::IsAuthenticated()) return onComplete(AuthenticationController::PlayerId());
  report = std::move(onComplete);
  AuthenticationController::PrimaryAuthenticationCompleteAction() += {this, &AsyncCallAuthPlayerId::Conclude};
  timer = TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToWait, {this, &AsyncCallAuthPlayerId::Conclude});
}

void AsyncCallAuthPlayerId::Conclude() {
  // Whichever of the two came first, the other is withdrawn, or Conclude would run a second time
  // with an empty report.
  TimeCallbackHandler::CancelCallback(timer);
  AuthenticationController::PrimaryAuthenticationCompleteAction() -= {this, &AsyncCallAuthPlayerId::Conclude};
  std::exchange(report, {})(AuthenticationController::PlayerId());
}

}  // namespace Zorv::Authentication
