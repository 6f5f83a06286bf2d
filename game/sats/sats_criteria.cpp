// Criteria on the sats wallet and its withdrawals.
#include "engine/types/describe.h"
#include "game/data/conditions/criterion_time_since_event.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "game/sats/bonus/withdraw_prompt_toaster_handler.h"
#include "game/sats/bonus/withdraw_unlock_shown_broadcaster.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Zorv::Conditions {

namespace {

using Game::GoldenKPI::HasWithdrawnListener;
using Game::Vuz::VuzManager;
using VUZZorv::VUZZorvAuthLogin;

// There is a wallet, and it holds more than the target.
class CriterionHasSatsAvailable : public Criterion {
 public:
  // The wallet is checked first, so the balance is read only when there is one. The comparison is
  // strict: a target of 10 needs 11 sats, and the default target of 0 is met by a single one.
  bool IsEnabled() const override { return VuzManager::Instance() && VuzManager::Satoshis() > TargetAmount(); }

  static void Describe(engine::TypeOf<CriterionHasSatsAvailable>& type) {
    type.Base<Criterion>()
        .Field("requireSpecificAmount", &CriterionHasSatsAvailable::requireSpecificAmount)
        .Field("useRemote", &CriterionHasSatsAvailable::useRemote)
        .Field("targetAmount", &CriterionHasSatsAvailable::targetAmount)
        .Field("remoteTargetAmount", &CriterionHasSatsAvailable::remoteTargetAmount);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Any change of the balance brings a new check, whether it rises or falls, so the criterion
    // can also turn false again after sats are spent.
    VuzManager::OnSatValueChanged() += onRefreshState;
  }

  // Called at each check instead of being stored at the start, so the remote value is used as it
  // stands at that moment.
  int TargetAmount() const { return useRemote ? remoteTargetAmount.Value() : targetAmount; }

  bool requireSpecificAmount = false;  // For tools; the target counts either way.
  bool useRemote = false;
  int targetAmount = 0;
  RemoteConfig::RemoteInt remoteTargetAmount;
};
const engine::Registered<CriterionHasSatsAvailable> hasSatsAvailable;

// In this run or an earlier one.
class CriterionVuzHasLoggedIn : public Criterion {
 public:
  // One known gamer tag is enough. This doesn't tell whether the player is logged in at the
  // moment.
  bool IsEnabled() const override { return VUZZorvAuthLogin::HasAnyGamerTags(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    VUZZorvAuthLogin::NewLoginAction() += onRefreshState;
    VUZZorvAuthLogin::AuthCompleteAction() += onRefreshState;
    // A login from an earlier run raises no event in this one, so the state is refreshed once
    // right away instead of waiting for a new login.
    onRefreshState();
  }
};
const engine::Registered<CriterionVuzHasLoggedIn> vuzHasLoggedIn;

// The answer comes from the listener's own record. The event only says when to ask again, so a
// withdrawal completed before this criterion was set up counts as well.
class CriterionHasCompletedFirstWithdrawal : public Criterion {
 public:
  bool IsEnabled() const override { return HasWithdrawnListener::HasCompletedFirstWithdrawal(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    HasWithdrawnListener::CompletedFirstWithdrawal() += onRefreshState;
  }
};
const engine::Registered<CriterionHasCompletedFirstWithdrawal> hasCompletedFirstWithdrawal;

// The base class does the timing. This one supplies only the event that triggers it, here the
// hiding of the prompt toaster and not its showing.
class CriterionTimeSincePromptToasterHidden : public CriterionTimeSinceEvent {
  void InitializeEventMonitoring(const engine::Action<>& onTrigger) override {
    Game::GoldenKPI::WithdrawPromptToasterHandler::HidePromptToasterAction() += onTrigger;
  }
};
const engine::Registered<CriterionTimeSincePromptToasterHidden> timeSincePromptToasterHidden;

// Built the same way, but triggered when the withdraw unlock is shown, so its time runs from the
// showing and not from a closing.
class CriterionTimeSinceWithdrawUnlockShown : public CriterionTimeSinceEvent {
  void InitializeEventMonitoring(const engine::Action<>& onTrigger) override {
    Game::GoldenKPI::WithdrawUnlockShownBroadcaster::WithdrawUnlockShown() += onTrigger;
  }
};
const engine::Registered<CriterionTimeSinceWithdrawUnlockShown> timeSinceWithdrawUnlockShown;

}  // namespace

}  // namespace Zorv::Conditions
