/*
 * Turns a failed withdrawal into a log entry and a native dialog. A response or a bare code is
 * first made into a SatoshiSystemError, so that all three entry points end in the same method.
 * There the error's resolve flow picks a plain dialog or one that offers a mail. Closing either
 * clears the wallet's flag for a displayed message.
 */
#include "game/sats/withdraw/vuz_error_handler.h"

#include "engine/base/log.h"
#include "engine/text/strings.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/action_response.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz {

using Zorv::Localization::LocalizationManager;
using namespace Zorv::Security;
using Zorv::NativeDialog::Dialog;

void VuzErrorHandler::HandleError(const ActionResponse& response) {
  // An error that is already worked out goes first, as it says more than the response text or
  // type.
  if (response.satoshiSystemError) return HandleErrorUsingSatoshiSystemError(*response.satoshiSystemError);
  // This text decides before the type does, so the account discrepancy keeps its own message.
  HandleErrorUsingCode(engine::Contains(response.response, "Error 304")
                           ? SatoshiSystemErrorCode::VuzResponseAccountDiscrepancy
                           : SatoshiSystemErrorCodeHandler::Traditional_GetErrorCode(response.type));
}

void VuzErrorHandler::HandleErrorUsingCode(SatoshiSystemErrorCode code) {
  HandleErrorUsingSatoshiSystemError(SatoshiSystemError(code));
}

void VuzErrorHandler::HandleErrorUsingSatoshiSystemError(const SatoshiSystemError& error) {
  // A payment that was confirmed late is told by the same dialog, but nothing failed.
  const auto log =
      error.Is(SatoshiSystemErrorCode::WithdrawalNotProcessedClientSide) ? &engine::Log::Info : &engine::Log::Error;
  log(error.GetErrorLog(), nullptr);
  log(error.message, nullptr);
  if (error.resolveFlow == SatoshiSystemResolveFlow::EmailHelp)
    DisplayEmail(error.title, error.message, error.displayErrorCode);
  if (error.resolveFlow == SatoshiSystemResolveFlow::ConfirmPopup) Display(error.title, error.message);
  // Raised for each flow, even one that opens no dialog, and without waiting for the player to
  // close it.
  WithdrawTimeoutHandler::ResponseHandled().Raise();
}

void VuzErrorHandler::Display(const std::string& title, const std::string& message) {
  VuzErrorPopup::Show(title, message);
}

void VuzErrorHandler::DisplayEmail(const std::string& title, const std::string& message, const std::string& errorCode) {
  VuzErrorPopup::ShowEmailHelp(title, message, errorCode);
}

std::string VuzErrorPopup::ConfirmLabel() {
  return LocalizationManager::GetText(LocIdsWithdraw::WithdrawDialogContinue);
}

std::string VuzErrorPopup::CancelLabel() { return LocalizationManager::GetText(LocIdsWithdraw::WithdrawDialogCancel); }

std::string VuzErrorPopup::GetHelpLabel() { return LocalizationManager::GetText(LocIdsWithdraw::WithdrawDialogEmail); }

void VuzErrorPopup::Show(const std::string& title, const std::string& message) {
  Dialog::OpenDialog(title, message, ConfirmLabel(), [] { OnClose(); });
}

void VuzErrorPopup::ShowEmailHelp(const std::string& title, const std::string& message, const std::string& errorCode) {
  // The subject is built now and owned by the handler, as the button may be pressed long after
  // errorCode is gone. A code of "12" gives "Error 12".
  const auto writeMail = [subject = "Error " + errorCode] {
    OnClose();
    VuzManager::OpenEmailHelp(subject);
  };
  Dialog::OpenDialog(title, message, GetHelpLabel(), writeMail, CancelLabel(), [] { OnClose(); });
}

// Each button of both dialogs ends here. The flag is cleared before the action runs, so the action
// already finds the message closed.
void VuzErrorPopup::OnClose(const engine::Action<>& action) {
  VuzManager::SetIsDisplayingPostMessage(false);
  action();
}

}  // namespace Game::Vuz
