#include "game/floor/offline_earnings/offline_earnings_processor.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/framework/time/set_timer.h"
#include "game/goals/login_goal_handler.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/services/post_offline_earnings_display_request_handler.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Gameplay::Economy {

using Game::UI::UIFocusHandler;
using Goals::LoginGoalHandler;
using Stage = CurrentLevelPropertiesAccessor;

constexpr float kSecondsToWaitForReturn = 5;

static constinit engine::Static<int> cachedTimeAway;

int OfflineEarningsProcessor::CachedTimeAway() { return *cachedTimeAway; }

void OfflineEarningsProcessor::WhenCreated() {
  using Requests = PostOfflineEarningsDisplayRequestHandler;
  Requests::OnRequestDisplayPostOfflineEarnings() += {this, &OfflineEarningsProcessor::Enqueue};
  Requests::OnRequestHoldClaim() += {this, [this] { isHoldingClaim = true; }};
}

void OfflineEarningsProcessor::WhenEnabled() {
  UIFocusHandler::OnSetHasFocus() += {this, &OfflineEarningsProcessor::OnSetHasFocus};
}

// A screen also gives up the focus when its scene ends, and what waited behind it would be shown to nobody.
void OfflineEarningsProcessor::WhenDisabled() {
  UIFocusHandler::OnSetHasFocus() -= {this, &OfflineEarningsProcessor::OnSetHasFocus};
}

void OfflineEarningsProcessor::WhenStarted() {
  Zorv::Timing::SetTimer::StartTimer(kSecondsToWaitForReturn, {this, &OfflineEarningsProcessor::RunUnlessReturned});
  if (ClaimOfflineEarningsScreen::UnclaimedEarnings() > 0) DisplayClaim(0);
}

void OfflineEarningsProcessor::ProcessIdleTime(int timeAway) {
  *cachedTimeAway += timeAway;
  OnNotifyTimeAway().RaiseGuarded(CachedTimeAway());
  LoginGoalHandler::RequestProgress();
  hasRunReturnLogic = true;
  if (Stage::MinOfflineSeconds() < static_cast<float>(timeAway)) {
    DisplayClaim(EarningsFor(timeAway));
  } else {
    RunFirstPostCloseAction();
  }
  LoginGoalHandler::RequestProgress();
}

double OfflineEarningsProcessor::EarningsFor(int timeAway) const {
  const double seconds = std::max(std::min<double>(timeAway, Stage::MaxOfflineSeconds()), 0.0);
  return Stage::GetAverageEarningsPerSecond(remoteUseMultipliedValue.Value()) * seconds * offlineValueMultiplier *
         offlineIncomeMultiplier.Value() * Stage::OfflineTiltMultiplier();
}

// On top of what an earlier screen still owes: the game was killed while it showed, or an advert took long.
void OfflineEarningsProcessor::DisplayClaim(double earnings) {
  hasDisplayed = false;
  waitingForReturnFlowCompletion = true;
  isClaimWaiting = isHoldingClaim && !UIFocusHandler::IsScreenClear();
  if (isClaimWaiting) return ClaimOfflineEarningsScreen::KeepForLater(earnings);
  claimScreen->Get<ClaimOfflineEarningsScreen>().Setup(earnings + ClaimOfflineEarningsScreen::UnclaimedEarnings(),
                                                       {this, &OfflineEarningsProcessor::RunFirstPostCloseAction});
}

void OfflineEarningsProcessor::Enqueue(const engine::Action<>& display) {
  postCloseActions.push(display);
  if (hasDisplayed) RunFirstPostCloseAction();
}

void OfflineEarningsProcessor::OnSetHasFocus(bool hasFocus) {
  if (hasFocus) return;
  isHoldingClaim = false;
  if (isClaimWaiting) return DisplayClaim(0);
  if (hasDisplayed) RunFirstPostCloseAction();
}

void OfflineEarningsProcessor::RunUnlessReturned() {
  if (!hasRunReturnLogic && !hasDisplayed) RunFirstPostCloseAction();
}

void OfflineEarningsProcessor::RunFirstPostCloseAction() {
  hasDisplayed = true;
  if (!UIFocusHandler::IsScreenClear()) return;
  if (!postCloseActions.empty()) {
    const engine::Action<> display = postCloseActions.front();
    postCloseActions.pop();
    return display();
  }
  OnFlowCompleted().RaiseGuarded();
  LoginGoalHandler::RequestProgress();
  if (!std::exchange(waitingForReturnFlowCompletion, false)) return;
  *cachedTimeAway = 0;
  OnFinalPostCloseActionCompleted().RaiseGuarded();
  LoginGoalHandler::RequestProgress();
}

void OfflineEarningsProcessor::Describe(engine::TypeOf<OfflineEarningsProcessor>& type) {
  using Self = OfflineEarningsProcessor;
  type.Base<engine::Component>()
      .Field("claimScreen", &Self::claimScreen)
      .Field("remoteUseMultipliedValue", &Self::remoteUseMultipliedValue)
      .Operation("ProcessIdleTime", &Self::ProcessIdleTime)
      .Operation("SetOfflineValueMultiplier", &Self::SetOfflineValueMultiplier);
}
static const engine::Registered<OfflineEarningsProcessor> registered;

}  // namespace Gameplay::Economy
