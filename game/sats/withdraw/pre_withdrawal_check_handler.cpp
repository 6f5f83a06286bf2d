/*
 * Asks whether the player can withdraw now and reports back through one of two callbacks, with a
 * time limit on the answer. Each request makes a Run, which starts its time-out, listens for the
 * app's return to the foreground and sends the checks. Checks and time-out race each other, and
 * End lets the first one through and drops the other. Coming back to the app restarts the time
 * limit.
 */
#include "game/sats/withdraw/pre_withdrawal_check_handler.h"

#include "engine/types/enums.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/multi_async_call.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"

namespace Game::Vuz {
namespace {

using VUZZorv::VUZAuthWithdrawalManager;
using Zorv::Lifecycle::LifecycleEventBroadcaster;
using Zorv::Timing::MultiAsyncCall;
using Zorv::Timing::TimeCallbackHandler;

struct State {
  // Can be changed remotely; 10 is the default. It is read each time a time-out starts.
  Zorv::RemoteConfig::RemoteFloat checksTimeout{"withdraw_pre_check_timeout", 10};
};
constinit engine::Static<State> state;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::VUZZorvLogs> kLog;

// One run of the checks. Its pending time-out keeps it alive.
class Run : public engine::Trackable, public std::enable_shared_from_this<Run> {
 public:
  Run(engine::Action<> onPass, engine::Action<std::string> onFail)
      : onPass(std::move(onPass)), onFail(std::move(onFail)) {}

  void Begin() {
    kLog.Info("Begin withdraw pre check");
    // Has to come before the checks: its callback owns the run, and the caller's own pointer is
    // gone soon after Begin returns.
    StartTimeout();
    LifecycleEventBroadcaster::ApplicationGainFocusAction() += {this, &Run::OnReturn};
    checks = std::make_shared<MultiAsyncCall>(
        MultiAsyncCall::Calls{VUZAuthWithdrawalManager::Instance()->RequestCanWithdraw()}, /*exitOnFirstFail=*/false);
    // Bound to plain this, like the focus handler, so neither of them keeps the run alive.
    checks->Call({this, &Run::OnChecksComplete});
  }

 private:
  void StartTimeout() {
    // The new callback is set before the earlier one is cancelled, since the earlier one may hold
    // the last reference to this run.
    const engine::Guid earlier =
        std::exchange(timeout, TimeCallbackHandler::CallbackAfterUnscaledTime(
                                   PreWithdrawalCheckHandler::ChecksTimeout(), {shared_from_this(), &Run::OnTimeout}));
    TimeCallbackHandler::CancelCallback(earlier);
  }

  // The first frame back carries the whole absence, so the count begins after it.
  void OnReturn() {
    if (hasEnded) return;
    // This callback takes its own reference before the time-out is cancelled below, so the run
    // lives through the frame without a time limit.
    TimeCallbackHandler::CallbackNextFrame([run = shared_from_this()] {
      // The checks may have finished during that frame, and a run that has ended must not start a
      // new time-out.
      if (!run->hasEnded) run->StartTimeout();
    });
    TimeCallbackHandler::CancelCallback(timeout);
  }

  void OnChecksComplete() {
    // End cancels the time-out and with it perhaps the last other reference, while the callbacks
    // are still needed below.
    const std::shared_ptr<Run> keptAlive = shared_from_this();
    if (!End()) return;
    kLog.Info("All withdraw pre checks complete");
    const auto& manager = *VUZAuthWithdrawalManager::Instance();
    // Completion says just that the answer is in; whether it was a yes is read from the manager's
    // state.
    if (!manager.CanWithdraw()) {
      const std::string reason = engine::EnumName(manager.CurrentWithdrawalAuthState());
      kLog.Info("Withdraw pre check failed. Withdrawal manager: " + reason);
      return onFail(reason);
    }
    kLog.Info("All checks passed");
    onPass();
  }

  void OnTimeout() {
    if (!End()) return;
    // Of the two ways to fail, this one shows a dialog itself; a refusal by the checks gives the
    // caller the reason alone.
    Zorv::NativeDialog::Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
    onFail("pre_withdraw_check_timeout");
  }

  // False when it had ended before.
  bool End() {
    TimeCallbackHandler::CancelCallback(timeout);
    // The first call swaps false for true and returns true, and later ones return false. So onPass
    // and onFail together run at most once.
    return !std::exchange(hasEnded, true);
  }

  engine::Action<> onPass;
  engine::Action<std::string> onFail;
  std::shared_ptr<MultiAsyncCall> checks;
  engine::Guid timeout;
  bool hasEnded = false;
};

}  // namespace

void PreWithdrawalCheckHandler::PerformWithdrawPreChecks(engine::Action<> onPassChecks,
                                                         engine::Action<std::string> onFailChecks) {
  // The run has to be made as a shared pointer, because Begin uses shared_from_this. This pointer
  // goes at the end of the statement and leaves the run to its time-out.
  std::make_shared<Run>(std::move(onPassChecks), std::move(onFailChecks))->Begin();
}

float PreWithdrawalCheckHandler::ChecksTimeout() { return state->checksTimeout.Value(); }

}  // namespace Game::Vuz
