/*
 * Puts up the loading screen for the two waits of a withdrawal, each under its own key and with
 * its own text, and takes both down together.
 */
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"

#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz::WithdrawLoadingScreen {
namespace {

using Zorv::Localization::LocalizationManager;
using Zorv::UI::LoadingScreenController;

constexpr const char* kAuthentication = "sat_auth";
constexpr const char* kWithdrawal = "sat_withdraw";

}  // namespace

void HoldForAuthentication() {
  LoadingScreenController::Display(true, kAuthentication,
                                   LocalizationManager::GetText(LocIdsWithdraw::WithdrawLoadingAuth));
}

void HoldForWithdrawal() {
  LoadingScreenController::Display(true, kWithdrawal,
                                   LocalizationManager::GetText(LocIdsWithdraw::WithdrawLoadingWithdraw));
}

// Doesn't ask which hold is in place, so a caller may use it at any stage, whether one, both or
// neither was taken.
void Release() {
  LoadingScreenController::Display(false, kAuthentication);
  LoadingScreenController::Display(false, kWithdrawal);
}

}  // namespace Game::Vuz::WithdrawLoadingScreen
