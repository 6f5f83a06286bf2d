/*
 * Watches a withdraw request with one repeating timer. The first request made starts the timer,
 * and each expiry sends the same request again until the threshold is passed, when the player sees
 * an error and the time-out event is raised. A delivered result of the withdraw request stops the
 * timer earlier and raises the completion event. OnUserWithdrawRequested has to come before the
 * request of a new withdrawal: it clears hasProcessed, which would otherwise make each expiry
 * return at once.
 */
#include "game/sats/withdraw/withdraw_timeout_handler.h"

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"
#include "game/sats/withdraw/server_withdraw_handler.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Security;
using Handler = WithdrawTimeoutHandler;
using Zorv::Timing::SetTimer;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::ServerSatsLog> kLog;

struct WithdrawTimeoutData {
  std::shared_ptr<Request> request;
  int attempts = 1;
};

struct State {
  engine::Ref<SetTimer> timeoutTimer;
  bool hasProcessed = false;
  // The request that went unanswered and the number of expiries so far; empty until the first
  // expiry.
  std::optional<WithdrawTimeoutData> failedWithdrawCall;
};
constinit engine::Static<State> state;

void End() {
  // The reset also clears hasProcessed, so the flag has to be set after it.
  Handler::ResetTimeoutSetup();
  state->hasProcessed = true;
}

void GiveUp() {
  const SatoshiSystemError error(SatoshiSystemErrorCode::VuzUrlTimeout);
  VuzErrorHandler::Display(error.title, error.message.empty() ? Zorv::Localization::LocalizationManager::GetText(
                                                                    LocIdsWithdraw::WithdrawTimedOut)
                                                              : error.message);
  WithdrawLoadingScreen::Release();
  // Ends before raising the event, so that subscribers find HasProcessed true and IsWatching
  // false.
  End();
  Handler::WithdrawTimeoutDetected().Raise();
}

void OnExpiry(const std::shared_ptr<Request>& request) {
  if (state->hasProcessed) return;
  kLog.Info("Attempt Registered");
  std::optional<WithdrawTimeoutData>& failed = state->failedWithdrawCall;
  // Counts expiries, not sends: 1, 2 and 3 each lead to a re-send, and the fourth exceeds the
  // threshold of 3 and gives up.
  failed = WithdrawTimeoutData{request, failed ? failed->attempts + 1 : 1};
  // Nothing may follow GiveUp here: it empties the optional that failed refers to and destroys the
  // timer whose callback holds the request.
  if (failed->attempts > Handler::WithdrawRetryAttemptsThreshold) return GiveUp();

  request->SetAsRetry();
  SatoshiWithdraw::ServerHandlerClass().ListenToWithdraw();
  ServerRequestManager::SendWithdrawRequest(request);
}

void OnRequestMade(RequestType type, const std::shared_ptr<Request>& request) {
  // While the timer runs, a further withdraw request, such as a re-send, starts no second timer
  // and doesn't restart the interval.
  if (type != RequestType::Remove || Handler::IsWatching()) return;
  // The callback shares ownership of the request, which therefore lives as long as it may have to
  // be sent again. The timer outlasts scene changes, as the wait does.
  state->timeoutTimer = &SetTimer::StartTimer(
      Handler::WithdrawTimeBetweenAttempts, [request] { OnExpiry(request); }, /*repeating=*/true,
      engine::FormatInvariant("--- TEMP --- SERVER SATS --- TIMEOUT TIMER {0}s", Handler::WithdrawTimeBetweenAttempts),
      /*keepAcrossScenes=*/true);
}

// Every sats error that is shown comes by here. Only the withdraw request's own result says what became of it.
void OnResponseHandled() {
  // For other results and errors the timer goes on, since the withdrawal is still unanswered.
  if (!SatoshiWithdraw::ServerHandlerClass().IsDeliveringResult()) return;
  End();
  Handler::WithdrawCompleteDetected().Raise();
  kLog.Info("RE_TRY Withdraw Completed");
}

const engine::StartupHook hook(&Handler::Initialize, engine::HookPhase::AfterFirstScene);

}  // namespace

void Handler::Initialize() {
  ServerRequestManager::RequestMade().Resubscribe(&OnRequestMade);
  ResponseHandled().Resubscribe(&OnResponseHandled);
  OnUserWithdrawRequested().Resubscribe(&ResetTimeoutSetup);
}

bool Handler::IsWatching() { return bool(state->timeoutTimer); }

bool Handler::HasProcessed() { return state->hasProcessed; }

void Handler::ResetTimeoutSetup() {
  state->hasProcessed = false;
  state->failedWithdrawCall.reset();
  StopTimer();
}

void Handler::StopTimer() {
  // Takes the reference out of the state first, so IsWatching is false at once and a second call
  // finds nothing to stop.
  const engine::Ref<SetTimer> timer = std::exchange(state->timeoutTimer, {});
  if (!timer) return;
  timer->ActivateTimer(false);
  timer->Owner().Destroy();
}

}  // namespace Game::Vuz
