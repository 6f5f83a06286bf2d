// The two holds that a withdrawal has on the loading screen.
#pragma once

namespace Game::Vuz::WithdrawLoadingScreen {

void HoldForAuthentication();
void HoldForWithdrawal();
// Releases both holds. Every way out of a withdrawal calls it.
void Release();

}  // namespace Game::Vuz::WithdrawLoadingScreen
