#include "game/floor/offline_earnings/offline_earnings_processor.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/platform/system_overlay.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/set_timer.h"
#include "game/goals/login_goal_handler.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/services/ui_focus_handler.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Economy {

using Game::UI::Attention;
using Game::UI::DialogRules;
using Game::UI::UIFocusHandler;
using Game::UI::Weight;
using Goals::LoginGoalHandler;
using namespace Zorv::Save;
using Stage = CurrentLevelPropertiesAccessor;

constexpr float kSecondsToWaitForReturn = 5;
constexpr float kSecondsUntilReturnIsKnown = 1;
constexpr int kSecondsOnTheMap = 1800;  // A longer way from one stage to the next is time away.

static constinit engine::Static<int> cachedTimeAway;
static constinit engine::Static<bool> isStageNew;  // Since the last return: the player was on the map.
static const engine::StartupHook hook([] {
  Stages::StageManager::OnStageChanged() += [] { *isStageNew = true; };
  // A loaded save was left at a time of its own.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += [] { *cachedTimeAway = 0; };
});
static StaticSaved<OfflineEarningsProcessor, SaveValueDouble> secondsForNextStage("SecondsAwayForNextStage");

int OfflineEarningsProcessor::CachedTimeAway() { return *cachedTimeAway; }

// An advert, or a question of the phone.
static bool IsErrand(int timeAway) { return static_cast<float>(timeAway) <= Stage::MinOfflineSeconds(); }

// Also once the player's place has moved on, and only the floor is still the old one's.
static bool IsStageFinished() {
  using Stages::StageManager;
  return Stages::StageStarHandling::IsComplete() || StageManager::LastLoadedStage() != StageManager::CurrentStage();
}

// How much of an absence is paid now.
static double SecondsToPay(int timeAway) {
  const bool comesFromMap = std::exchange(*isStageNew, false);
  const bool isErrand = IsErrand(timeAway);
  // The coins of a finished stage stay in it: nobody shall give gems for them. Its nights are paid in the next one.
  if (IsStageFinished()) {
    if (!isErrand) secondsForNextStage->SetValue(secondsForNextStage->Value() + timeAway);
    return 0;
  }
  // What an earlier absence is still owed waits for the next, or for the new stage: no advert is a return.
  if (isErrand && !comesFromMap) return 0;
  const double seconds = (isErrand ? 0 : timeAway) + secondsForNextStage->Value();
  // Nobody is told that miners kept digging where there are none, least of all when back from a challenge.
  const bool isWorthTelling = seconds >= kSecondsOnTheMap || Stage::GetAverageEarningsPerSecond(false) > 0;
  secondsForNextStage->SetValue(isWorthTelling ? 0 : seconds);
  if (!isWorthTelling) return 0;
  return comesFromMap && seconds < kSecondsOnTheMap ? 0 : seconds;
}

void OfflineEarningsProcessor::WhenCreated() {
  // Nothing opens by itself in a challenge. All of its time is time away from the mine, which pays for it afterwards.
  if (Stages::GameplayMode::IsChallenge()) return Owner().SetActive(false);
  using Requests = PostOfflineEarningsDisplayRequestHandler;
  Requests::OnRequestDisplayPostOfflineEarnings() += {this, &OfflineEarningsProcessor::Enqueue};
  Requests::OnRequestHoldClaim() += {this, [this] { isHoldingClaim = true; }};
  // Before anybody else hears of the return.
  Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusEarlyAction() +=
      {this, &OfflineEarningsProcessor::OnFocusChanged};
}

void OfflineEarningsProcessor::WhenEnabled() {
  UIFocusHandler::OnSetHasFocus() += {this, &OfflineEarningsProcessor::OnSetHasFocus};
}

// A screen also gives up the focus when its scene ends, and what waited behind it would be shown to nobody.
void OfflineEarningsProcessor::WhenDisabled() {
  UIFocusHandler::OnSetHasFocus() -= {this, &OfflineEarningsProcessor::OnSetHasFocus};
  DialogRules::NoteClosed();
}

void OfflineEarningsProcessor::WhenStarted() {
  Zorv::Timing::SetTimer::StartTimer(kSecondsToWaitForReturn, {this, &OfflineEarningsProcessor::RunUnlessReturned});
  if (ClaimOfflineEarningsScreen::UnclaimedEarnings() > 0) DisplayClaim(0);
}

void OfflineEarningsProcessor::ProcessIdleTime(int timeAway) {
  if (!IsErrand(timeAway)) DialogRules::NoteReturn();
  *cachedTimeAway += timeAway;
  OnNotifyTimeAway().RaiseGuarded(CachedTimeAway());
  LoginGoalHandler::RequestProgress();
  hasRunReturnLogic = true;
  const double seconds = SecondsToPay(timeAway);
  seconds > 0 ? DisplayClaim(EarningsFor(seconds)) : RunFirstPostCloseAction();
  LoginGoalHandler::RequestProgress();
}

double OfflineEarningsProcessor::ShareOfWork() const {
  return offlineValueMultiplier * offlineIncomeMultiplier.Value() * Stage::OfflineTiltMultiplier();
}

double OfflineEarningsProcessor::EarningsFor(double secondsAway) const {
  const double seconds = std::min<double>(secondsAway, Stage::MaxOfflineSeconds());
  // Before the first station, for which the stage's own coins are meant, a night pays for the second.
  if (Stage::GetAverageEarningsPerSecond(false) <= 0 && Stage::GetCurrentStageProductCount() > 1) {
    return Stage::GetProductUpgradeCost(1, 1) * seconds / Stage::MaxOfflineSeconds();
  }
  return Stage::GetAverageEarningsPerSecond(remoteUseMultipliedValue.Value()) * seconds * ShareOfWork();
}

// On top of what an earlier screen still owes: the game was killed while it showed, or an advert took long.
void OfflineEarningsProcessor::DisplayClaim(double earnings) {
  hasDisplayed = false;
  waitingForReturnFlowCompletion = true;
  SetHasOpened(true);
  isClaimWaiting = isHoldingClaim && !UIFocusHandler::IsScreenClear();
  if (isClaimWaiting) return ClaimOfflineEarningsScreen::KeepForLater(earnings);
  claimScreen->Get<ClaimOfflineEarningsScreen>().Setup(earnings + ClaimOfflineEarningsScreen::UnclaimedEarnings(),
                                                       ShareOfWork(),
                                                       {this, &OfflineEarningsProcessor::RunFirstPostCloseAction});
}

void OfflineEarningsProcessor::Enqueue(const engine::Action<>& display, Weight weight) {
  postCloseActions.push_back({display, weight});
  if (hasDisplayed) OpenWhatMay();
}

void OfflineEarningsProcessor::OnSetHasFocus(bool hasFocus) {
  if (hasFocus) return;
  rules.NoteClearView();
  isHoldingClaim = false;
  SetHasOpened(false);
  if (isClaimWaiting) return DisplayClaim(0);
  if (hasDisplayed) RunFirstPostCloseAction();
}

void OfflineEarningsProcessor::OnFocusChanged(bool hasFocus) {
  if (!hasFocus) return;
  if (Zorv::Lifecycle::AppFocusMethodBroadcaster::SystemTriggeredAppFocus()) return rules.NoteErrandOver();
  // What ended while the player was away asks for its turn at once, and would open beneath the claim screen.
  rules.KeepQuiet(kSecondsUntilReturnIsKnown);
}

void OfflineEarningsProcessor::RunUnlessReturned() {
  *isStageNew = false;
  if (!hasRunReturnLogic && !hasDisplayed) RunFirstPostCloseAction();
}

void OfflineEarningsProcessor::RunFirstPostCloseAction() {
  hasDisplayed = true;
  isFlowToComplete = true;
  OpenWhatMay();
}

void OfflineEarningsProcessor::OpenWhatMay() {
  if (!UIFocusHandler::IsScreenClear()) return;
  // Behind "Searching..." comes the screen that the player has asked for, and behind a fade another scene.
  using Zorv::UI::LoadingScreenController;
  if (LoadingScreenController::IsDisplaying() || Castle::CastleSceneTransition::IsTransitioning()) return LookAgain();
  while (OpenNext()) {
    if (hasOpened) return;
  }
  if (!postCloseActions.empty()) LookAgain();
  // Not at each look: it counts as a login, too.
  if (!std::exchange(isFlowToComplete, false)) return;
  OnFlowCompleted().RaiseGuarded();
  LoginGoalHandler::RequestProgress();
  if (!std::exchange(waitingForReturnFlowCompletion, false)) return;
  *cachedTimeAway = 0;
  OnFinalPostCloseActionCompleted().RaiseGuarded();
  LoginGoalHandler::RequestProgress();
}

// False when there is nothing to open now. A request whose reason has gone opens nothing, and the next has its turn.
bool OfflineEarningsProcessor::OpenNext() {
  // What only greets a return doesn't hold up what may also come later.
  std::ranges::stable_sort(postCloseActions, std::greater(), &Request::weight);
  const auto next = std::ranges::find_if(
      postCloseActions, [this](const Request& request) { return rules.MayOpen(request.weight, *this); });
  if (next == postCloseActions.end()) return false;
  const Request request = *next;
  postCloseActions.erase(next);
  request.display();
  // A dialog of the phone is no screen of ours, and no frame runs until it is answered.
  SetHasOpened(!UIFocusHandler::IsScreenClear() || engine::SystemOverlay::Current());
  if (hasOpened) {
    DialogRules::NoteOpened(request.weight);
    Game::UI::DialogTurns::OnOpened().RaiseGuarded(request.weight);
  }
  if (UIFocusHandler::IsScreenClear()) SetHasOpened(false);
  return true;
}

// An open dialog guides, and the next thing comes a while after it.
void OfflineEarningsProcessor::SetHasOpened(bool value) {
  hasOpened = value;
  if (hasOpened) return Attention::Ask(*this, Weight::Guide);
  Attention::Withdraw(*this);
  DialogRules::NoteClosed();
}

void OfflineEarningsProcessor::LookAgain() {
  if (std::exchange(isLookingAgain, true)) return;
  Zorv::Timing::SetTimer::StartTimer(rules.SecondsUntilNextLook(), {this, [this] {
                                                                      isLookingAgain = false;
                                                                      OpenWhatMay();
                                                                    }});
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
