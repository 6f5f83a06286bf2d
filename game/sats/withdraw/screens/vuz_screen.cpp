/*
 * Drives the screens and popups of cashing out, with the numbers on them. Opening shows the main
 * screen, picks its page and refreshes the limit and balance, which two subscriptions then keep
 * current. A result comes in through a static method, which finds the live screen by way of the
 * wallet, since there may be none when the answer arrives. From there a success replaces the main
 * screen with the success screen, while errors leave for the dialogs of VuzErrorHandler.
 */
#include "game/sats/withdraw/screens/vuz_screen.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/vuz/vuz_input_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/action_response.h"
#include "game/sats/withdraw/limits/withdraw_limit_manager.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/pagination_screen.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz {
namespace {

using Code = Zorv::Security::SatoshiSystemErrorCode;
using Zorv::Localization::LocalizationManager;

// Both are indexes into mainScreenPagination, so they must change with the order of its pages.
constexpr int kIntroductionPage = 0;
constexpr int kRedeemPage = 2;

// Money is shown to the last sat, where the counter says "1.2K".
std::string WithIcon(int sats) { return "<sprite=4> " + std::to_string(sats); }

}  // namespace

// The limit and the balance can change while the screen is up, and Open alone would leave old
// numbers standing.
void VuzScreen::WhenCreated() {
  Withdrawals::WithdrawLimitManager::RefreshedLimitAction() += {this, &VuzScreen::RefreshMaxWithdrawal};
  VuzManager::OnSatValueChanged() += {this, &VuzScreen::ShowBalance};
}

bool VuzScreen::IsMainScreenDisplaying() const { return mainScreen->IsDisplaying(); }

void VuzScreen::Open(bool useLogin, bool wasOpenedBefore) {
  mainScreen->Display(/*instant=*/false);
  // A login in the browser counts as time away.
  UI::DialogTurns::HoldClaimUntilViewIsClear();
  onSetUseLogin.Raise(useLogin);
  // A first visit lands on page 0, and a later one goes straight to page 2.
  mainScreenPagination->OpenOnIndex(wasOpenedBefore ? kRedeemPage : kIntroductionPage);
  RefreshMaxWithdrawal();
  ShowBalance();
}

void VuzScreen::ShowBalance() const { balanceText->SetText(WithIcon(VuzManager::Satoshis())); }

// Exactly one ending is shown: the error's dialog, the late-payment dialog or the success screen.
// Each of them leads to ResponseHandled, which the error handler raises itself, so it is raised
// here for the success alone.
void VuzScreen::HandleResult(const ActionResponse& result, int withdrawn) {
  if (result.error) return VuzErrorHandler::HandleError(result);
  VuzManager::SetIsDisplayingPostMessage(false);
  const engine::Ref<VuzManager> wallet = VuzManager::Instance();
  // The payment went through, but there is no screen to say so. The dialog for this code tells the
  // player instead, and it is logged as information, not as an error.
  if (!wallet || !wallet->HasScreen())
    return VuzErrorHandler::HandleErrorUsingCode(Code::WithdrawalNotProcessedClientSide);
  WithdrawTimeoutHandler::ResponseHandled().Raise();
  wallet->Screen().ShowSuccess(withdrawn);
}

void VuzScreen::ShowSuccess(int withdrawn) {
  // Both labels are optional, so each is checked before use. An amount of 1 takes the singular
  // text, while 250 takes the general one with 250 filled in.
  if (successfulWithdrawal) {
    successfulWithdrawal->SetText(LocalizationManager::GetText(
        withdrawn == 1 ? LocIdsWithdraw::WithdrawSuccessBodyOne : LocIdsWithdraw::WithdrawSuccessBody, {withdrawn}));
  }
  if (withdrawnAmountText) withdrawnAmountText->SetText(WithIcon(withdrawn));
  // In this order the view is never clear, so what waits for that doesn't slip in between.
  successScreen->Display(/*instant=*/false);
  // A result can arrive after the player has closed the main screen, and then there is nothing to
  // hide.
  if (IsMainScreenDisplaying()) mainScreen->Hide(/*instant=*/true);
}

void VuzScreen::ShowCooldown(const std::string& message) {
  lockedTimeOutText->SetText(message);
  limitPopup->Display(/*instant=*/false);
}

void VuzScreen::ShowDisabledPopup() { disabledPopup->Display(/*instant=*/false); }

void VuzScreen::OpenConfirmPopup() { confirmScreen->Display(/*instant=*/false); }

void VuzScreen::CloseError() { errorScreen->Hide(/*instant=*/false); }

void VuzScreen::SetClaimButtonText(const std::string& text) { claimButtonText->SetText(text); }

void VuzScreen::RedeemAvailable(bool isAvailable) { redeemButton->SetInteractable(isAvailable); }

// Runs on opening, on each refreshed limit and as an operation of the scene. The limit goes out as
// text because the event takes a string, and the wallet then brings the redeem button up to date.
void VuzScreen::RefreshMaxWithdrawal() {
  const VuzManager& wallet = *VuzManager::Instance();
  onSetDailyLimit.Raise(std::to_string(wallet.MaxClaimable()));
  wallet.ShowRedeemButton();
}

VuzInputLogin& VuzScreen::GamertagLogin() const { return *gamertagLogin; }

// Lists each field of the class under its own name. The operations are only part of the public
// methods: Open, HandleResult and ShowCooldown, for instance, are left to code.
void VuzScreen::Describe(engine::TypeOf<VuzScreen>& type) {
  type.Base<engine::Component>()
      .Field("mainScreen", &VuzScreen::mainScreen)
      .Field("successScreen", &VuzScreen::successScreen)
      .Field("confirmScreen", &VuzScreen::confirmScreen)
      .Field("errorScreen", &VuzScreen::errorScreen)
      .Field("limitPopup", &VuzScreen::limitPopup)
      .Field("disabledPopup", &VuzScreen::disabledPopup)
      .Field("mainScreenPagination", &VuzScreen::mainScreenPagination)
      .Field("gamertagLogin", &VuzScreen::gamertagLogin)
      .Field("redeemButton", &VuzScreen::redeemButton)
      .Field("balanceText", &VuzScreen::balanceText)
      .Field("claimButtonText", &VuzScreen::claimButtonText)
      .Field("lockedTimeOutText", &VuzScreen::lockedTimeOutText)
      .Field("successfulWithdrawal", &VuzScreen::successfulWithdrawal)
      .Field("withdrawnAmountText", &VuzScreen::withdrawnAmountText)
      .Field("onSetUseLogin", &VuzScreen::onSetUseLogin)
      .Field("onSetDailyLimit", &VuzScreen::onSetDailyLimit)
      .Operation("ShowDisabledPopup", &VuzScreen::ShowDisabledPopup)
      .Operation("OpenConfirmPopup", &VuzScreen::OpenConfirmPopup)
      .Operation("CloseError", &VuzScreen::CloseError)
      .Operation("SetClaimButtonText", &VuzScreen::SetClaimButtonText)
      .Operation("RedeemAvailable", &VuzScreen::RedeemAvailable)
      .Operation("RefreshMaxWithdrawal", &VuzScreen::RefreshMaxWithdrawal);
}
static const engine::Registered<VuzScreen> registered;

}  // namespace Game::Vuz
