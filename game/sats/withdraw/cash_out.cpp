// The wallet's side of cashing out, from the tap on the counter to the withdraw handler. See withdrawal_result.cpp for
// what follows.
#include "engine/loop/hooks.h"
#include "engine/platform/reachability.h"
#include "engine/storage/guid.h"
#include "game/adverts/interstitial_ad_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/requests/remote_options.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/vuz/vuz_input_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/limits/wait_time.h"
#include "game/sats/withdraw/limits/withdraw_limit_manager.h"
#include "game/sats/withdraw/pre_withdrawal_check_handler.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"
#include "game/sats/withdraw/server_withdraw_handler.h"
#include "game/sats/withdraw/vuz_analytics_events.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"
#include "game/ui/hud/doors.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz {
namespace {

using Ids = LocIdsWithdraw;
using Withdrawals::WithdrawLimitManager;
using Zorv::Localization::LocalizationManager;
using Zorv::NativeDialog::Dialog;

struct State {
  Zorv::RemoteConfig::RemoteBool vuzLogin{"vuzLogin", true};
};
constinit engine::Static<State> state;

std::string Text(std::string_view id, const LocalizationManager::FormatParams& parameters = {}) {
  return LocalizationManager::GetText(id, parameters);
}

void Tell(std::string_view titleId, std::string_view messageId) {
  Dialog::OpenDialog(Text(titleId), Text(messageId), Text(Ids::WithdrawDialogOk));
}

void FailCashOut(const std::string& message) {
  WithdrawLoadingScreen::Release();
  VuzErrorHandler::Display(Text(Ids::WithdrawFailedTitle), message);
}

const engine::StartupHook noAdvertInterrupts([] {
  InterstitialAdManager::MayInterrupt() += [](bool& may) {
    const engine::Ref<VuzManager> wallet = VuzManager::Instance();
    if (wallet && wallet->IsMainScreenDisplaying()) may = false;
  };
});

}  // namespace

VuzScreen& VuzManager::Screen() const { return screen->Get<VuzScreen>(); }

bool VuzManager::IsMainScreenDisplaying() const {
  const VuzScreen* made = screen ? screen->IfMade<VuzScreen>() : nullptr;
  return made && made->IsMainScreenDisplaying();
}

bool VuzManager::UsesVuzLogin() { return state->vuzLogin.Value(); }

int VuzManager::MaxClaimable() const {
  return WithdrawLimitManager::UseVariableWithdrawLimits() ? WithdrawLimitManager::MaxLimit() : maxDailyLimit;
}

void VuzManager::OpenCashOutPopup(bool forceOpen) {
  using namespace Zorv::Conditions;
  if (!HasScreen()) return;
  if (ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsWithdrawScreenConnectionBlock)) {
    Tell(Ids::WithdrawErrorTitle, Ids::WithdrawScreenConnectionBlocked);
    return DisplayCashoutBlockedAction().Raise();
  }
  CheckLockOuts();
  const PreWithdrawalBlock block = FindBlock();
  // Who has just been paid may still go to what lies behind this screen: redeeming meets the block.
  const bool isOnlyForWithdrawals = Game::UI::Doors::Entries(Game::UI::Door::Sats).empty();
  if (!forceOpen && isOnlyForWithdrawals && block != PreWithdrawalBlock::NoBlock) return HandleBlock(block);

  Zorv::Security::ServerRequestManager::SetInitial(Satoshis());
  const bool wasOpenedBefore = WasScreenOpened();
  NoteScreenOpened();
  Screen().Open(UsesVuzLogin(), wasOpenedBefore);
  // Only now: its check of the gamer tag is a routine, which needs the screen to be on.
  if (!UsesVuzLogin()) Screen().GamertagLogin().Setup();
}

PreWithdrawalBlock VuzManager::FindBlock() const {
  using enum PreWithdrawalBlock;
  if (!CanEarnSats()) return WithdrawalsDisabled;
  if (!Gameplay::Tutorial::TutorialManager::HasCompletedBasicTutorial()) return NotCompletedTutorial;
  if (Satoshis() < 1) return NoSats;
  if (NextWithdraw() > Now()) return InCooldown;
  if (!WithdrawLimitManager::CanWithdraw()) return WithdrawLimitsNotReady;
  return NoBlock;
}

void VuzManager::HandleBlock(PreWithdrawalBlock block) const {
  using enum PreWithdrawalBlock;
  switch (block) {
    case NotCompletedTutorial:
      return Tell(Ids::WithdrawTutorialTitle, Ids::WithdrawTutorialBody);
    case NoSats:
      return Tell(Ids::WithdrawNoSatsTitle, Ids::WithdrawNoSatsBody);
    case InCooldown:
      return Screen().ShowCooldown(Text(Ids::WithdrawCooldownBody, {FormatWaitTime(TimeToNextWithdraw())}));
    case WithdrawalsDisabled:
      return Screen().ShowDisabledPopup();
    case WithdrawLimitsNotReady:
      return Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
    case NoBlock:
      return;
  }
}

void VuzManager::ShowRedeemButton() const {
  const int limit = MaxClaimable();
  const bool isCapped = limit >= 1 && limit < Satoshis();
  Screen().SetClaimButtonText(isCapped ? Text(Ids::WithdrawRedeemSome, {limit}) : Text(Ids::WithdrawRedeemAll));
  if (!UsesVuzLogin()) return;  // The check of the gamer tag switches it.
  Screen().RedeemAvailable(limit >= 1 && engine::Platform::Get<engine::Reachability>().IsConnected());
}

void VuzManager::CloseErrorPopup() const { Screen().CloseError(); }

void VuzManager::CashOut() {
  // Since the screen opened, the hub behind it may have paid, a wait begun or ended, or sats been switched off.
  if (const PreWithdrawalBlock block = FindBlock(); block != PreWithdrawalBlock::NoBlock) return HandleBlock(block);
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Analytics::AnalyticsEventWithdrawalStart());
  WithdrawStartAction().Raise();
  WithdrawLoadingScreen::HoldForAuthentication();

  if (!UsesVuzLogin()) {
    const bool mayGoOn = !RequireValidation() || Screen().GamertagLogin().CheckValidated();
    return mayGoOn ? ProcessCashout() : WithdrawLoadingScreen::Release();
  }
  // The scene may change while the player is in the browser, and the wallet with it.
  const auto onPass = [] { Instance() ? Instance()->ProcessCashout() : WithdrawLoadingScreen::Release(); };
  const auto onFail = [](const std::string& reason) {
    SendWithdrawalErrorEvent(reason, /*wasSuccess=*/false);
    WithdrawLoadingScreen::Release();
  };
  PreWithdrawalCheckHandler::PerformWithdrawPreChecks(onPass, onFail);
}

void VuzManager::ProcessCashout() {
  using PostState = VuzPostWithdrawalStateHandler;
  WithdrawLoadingScreen::HoldForWithdrawal();
  CheckLockOuts();
  // The login leads out of the game, and remote values come with the return.
  if (!CanEarnSats()) {
    WithdrawLoadingScreen::Release();
    if (HasScreen()) HandleBlock(PreWithdrawalBlock::WithdrawalsDisabled);
    return;
  }
  if (Satoshis() < 1) return FailCashOut(Text(Ids::WithdrawFailedNoSats));
  if (NextWithdraw() > Now())
    return FailCashOut(Text(Ids::WithdrawFailedCooldown, {FormatWaitTime(TimeToNextWithdraw())}));
  const int toClaim = std::min(MaxClaimable(), Satoshis());
  if (toClaim <= 0) return FailCashOut(Text(Ids::WithdrawFailedLimit));
  SetNextWithdraw(Now().AddMinutes(Zorv::Security::RemoteOptions::WithdrawFailTimeout()));

  // A repeat asks for what the lost withdrawal asked for: one id must never stand for two amounts.
  const bool isRetry = PostState::LastPostWithdrawalState() == PostWithdrawalState::DesyncedWithServer;
  const VuzBasicWithdrawalData withdrawal =
      isRetry ? PostState::LastWithdrawalData() : VuzBasicWithdrawalData{toClaim, engine::Guid::New().ToString()};

  ISatWithdrawHandler& handler = SatoshiWithdraw::Handler();
  handler.Reset();
  // The handler lowers the amount when the ledger has less.
  handler.Callback() += [](const ActionResponse& result) {
    PostWithdrawalSent(result, PostState::LastWithdrawalData().withdrawalAmount);
  };
  SetIsDisplayingPostMessage(false);
  WithdrawalStartedAction().Raise(withdrawal);
  WithdrawTimeoutHandler::OnUserWithdrawRequested().Raise();
  handler.Withdraw(withdrawal.withdrawalAmount, withdrawal.transactionId, isRetry);
}

}  // namespace Game::Vuz
