/*
 * Shows or hides the toaster as its condition changes or the player asks. Both ways go through
 * SetShown, so the holder and the scene event's receivers are given the same state.
 */
#include "game/sats/bonus/withdraw_prompt_toaster_handler.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::GoldenKPI {

void WithdrawPromptToasterHandler::WhenStarted() {
  Zorv::Conditions::ConditionManager::SubscribeToConditionEnableStateChange(
      conditionId, {this, &WithdrawPromptToasterHandler::SetShown}, true);
}

void WithdrawPromptToasterHandler::SetShown(bool isShown) {
  toasterHolder->SetActive(isShown);
  onToasterStateChange.Raise(isShown);
}

void WithdrawPromptToasterHandler::RequestOpenCashOut() {
  // Without a wallet instance the request does nothing.
  if (const auto wallet = Vuz::VuzManager::Instance()) wallet->OpenCashOutPopup();
}

void WithdrawPromptToasterHandler::RequestHide() {
  // The condition itself is left alone, so the toaster comes back when it is next reported to
  // hold. Only this path raises the static action, which tells a player's hiding from the
  // condition's end.
  SetShown(false);
  HidePromptToasterAction().Raise();
}

void WithdrawPromptToasterHandler::Describe(engine::TypeOf<WithdrawPromptToasterHandler>& type) {
  using Self = WithdrawPromptToasterHandler;
  type.Base<engine::Component>()
      .Field("conditionId", &Self::conditionId)
      .Field("toasterHolder", &Self::toasterHolder)
      .Field("onToasterStateChange", &Self::onToasterStateChange)
      .Operation("RequestOpenCashOut", &Self::RequestOpenCashOut)
      .Operation("RequestHide", &Self::RequestHide);
}
static const engine::Registered<WithdrawPromptToasterHandler> registered;

}  // namespace Game::GoldenKPI
