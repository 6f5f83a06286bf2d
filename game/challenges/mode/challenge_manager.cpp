/*
 * Leads a challenge from its selection to its end by telling a fixed list of controllers about
 * each step and then raising the matching event for listeners outside. A switch between mine and
 * run goes through an empty scene: the request stores an exchange function, and the arrival of
 * that scene calls it. Play begins with RequestGameplayStart and ends in EndGameplay, which the
 * clock, the stars and a check one frame after the start all lead to. Everything shares one static
 * state, and Initialise has to connect the controllers before any of this works.
 */
#include "game/challenges/mode/challenge_manager.h"

#include <array>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/challenges/mode/challenge_clocks.h"
#include "game/challenges/mode/challenge_controller_boosts.h"
#include "game/challenges/mode/challenge_controller_state.h"
#include "game/challenges/mode/challenge_rules.h"
#include "game/challenges/mode/challenge_run_controllers.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/ui/services/pause_gameplay_manager.h"
#include "game/ui/transitions/castle_scene_transition.h"
#include "ids/data_ids_difficulty_id.h"

namespace Gameplay::Challenges {
namespace {

using namespace Zorv::Save;
using Castle::CastleSceneTransition;
using Economy::CurrentLevelPropertiesAccessor;
using Game::UI::PauseGameplayManager;
using Stages::GameplayMode;
using Stages::StageManager;
using Stages::StageStarHandling;
using Zorv::Lifecycle::SceneLoader;
using Zorv::Timing::TimeCallbackHandler;
using Manager = ChallengeManager;

// An empty scene. While it is there, nothing of a floor is.
constexpr std::string_view kPassage = "Passage";

// Set by DisplayChallenges and never cleared here, so it tells whether the list was ever shown in
// this save.
StaticSaved<ChallengeManager, SaveValueBool> savedHasViewedChallenges(
    "HasViewedChallenges", SaveCategoryAttribute{std::string(ChallengeManager::ChallengeSaveCategory)});

// Owns the controllers by value, while the array below points at these very members. A copied or
// moved State would go on telling the controllers of the old one, so it has to stay where it was
// built.
struct State {
  ChallengeControllerBoostsAndUnlocks boosts;
  ChallengeControllerRefreshChallengesDetection refresh;
  ChallengeControllerState run;
  ChallengeControllerCompleteHandler completion;
  ChallengeControllerCurrency currency;
  ChallengeControllerFailLockHandler failLock;
  ChallengeControllerMultiSaveRegular sharedVariant;
  ChallengeControllerMultiSaveRetryPersist ownVariant;
  ChallengeControllerPauseHandler pause;
  ChallengeControllerUpgrades upgrades;
  ChallengeControllerDebugStars debugStars;
  ChallengeControllerAnalytics analytics;
  // In the order in which they are told.
  std::array<ChallengeController*, 12> ChallengeControllers{&boosts,   &refresh,  &run,           &completion,
                                                            &currency, &failLock, &sharedVariant, &ownVariant,
                                                            &pause,    &upgrades, &debugStars,    &analytics};

  bool isDebugMode = false;
  bool isPlaying = false;        // The run's clock counts, and so do its stars.
  void (*exchange)() = nullptr;  // What the passage is for; none while nobody is on the way.
  // The scene that was active when a debug switch began; LoadStage loads it again in place of a
  // stage.
  std::string debugScene;
  // Counts the wins since the program started, not those of one challenge. Nothing sets it back,
  // not even a reset.
  int wonInThisRun = 0;
};
constinit engine::Static<State> state;

// Calls one method on each controller, in the array's order. The arguments are passed on as
// constants because several controllers receive the same ones, so none may move from them. An
// exception from one would keep the later ones from being told.
template <class... Parameters, class... Arguments>
void Tell(void (ChallengeController::*what)(Parameters...), const Arguments&... arguments) {
  for (ChallengeController* controller : state->ChallengeControllers) (controller->*what)(arguments...);
}

void EndGameplay(bool won) {
  // Once, though stars still come from timers. Those of what was ordered in time win a run whose time is up.
  const bool isWonAfterAll = won && Manager::CurrentChallengeState().IsLost();
  // The flag is cleared and its old value tested in one step, so a second time-out finds false and
  // stops here. A win after a time-out also finds false, but passes because the state is still
  // lost; the controllers are then told a second time, now with true. IsLost is read before they
  // are told, as they may change it.
  if (!std::exchange(state->isPlaying, false) && !isWonAfterAll) return;
  state->wonInThisRun += won ? 1 : 0;
  Tell(&ChallengeController::OnGameplayComplete, won);
  Manager::ChallengeGameplayCompleteAction().RaiseGuarded(won);
}

void OnTimeRemaining(int seconds) {
  Tell(&ChallengeController::OnGameplayTimeRemainingUpdated, seconds);
  Manager::GameplayTimeRemainingUpdatedAction().RaiseGuarded(seconds);
}

void OnGivenUp(const std::string& challengeId) {
  Tell(&ChallengeController::OnDeselectedActiveChallenge, challengeId);
  Manager::DeselectedActiveChallengeAction().RaiseGuarded(challengeId);
}

void OnStageLoaded() {
  if (!Manager::IsChallengeActive()) return;
  Tell(&ChallengeController::OnChallengeStageLoaded, Manager::HasStartedNewChallenge());
  // Sends the time at once, so that displays have a figure before the clock first ticks.
  OnTimeRemaining(Manager::GameplayTimeRemaining());
}

void Refresh(const std::vector<std::string>& challengeIds) {
  // All the ids are refreshed before the first is announced, so a listener to one of them already
  // finds the others renewed.
  state->run.RefreshChallenges(challengeIds);
  for (const std::string& id : challengeIds) {
    Tell(&ChallengeController::OnRefreshChallenge, id);
    Manager::RefreshChallengeAction().Raise(id);
  }
}

void LoadStage(void (*load)()) {
  if (state->isDebugMode) {
    SceneLoader::LoadScene(state->debugScene);
  } else {
    load();
  }
}

// The economy takes the challenge's stage before the purse and the levels are set by it.
void EnterMode() {
  // Comes first because ModeEnabled depends on it, and GetChallengeBoosterActive is false without
  // the mode. Whatever the steps below ask about boosters is thus answered as for a run.
  GameplayMode::SetChallenge({{Manager::SelectedChallengeInfo().StarsRequired(), state->run.SelectedUniqueId()}});
  // Has to precede the calls below, which pass on whether the run is new or continued.
  state->run.OnChallengeStartRequest();
  Tell(&ChallengeController::PreBeginLoadChallenge, Manager::HasStartedNewChallenge());
  Manager::PreBeginChallengeModeAction().RaiseGuarded();
  CurrentLevelPropertiesAccessor::WorkByStage(Manager::SelectedChallengeInfo().StageId());
  ApplyChallengeRules();
  Tell(&ChallengeController::BeginLoadChallenge, Manager::HasStartedNewChallenge());
  GameplayMode::OnSwitched().RaiseGuarded();
  StageManager::SetHasOpenedOnNewStage(false);
  LoadStage([] { StageManager::LoadLevel(Manager::SelectedChallengeInfo().StageId(), /*loadUiScene=*/true); });
  // Tells that the load was requested, not that the stage is there; OnStageLoaded handles that.
  Manager::BeginChallengeModeAction().RaiseGuarded();
}

void GiveTheMineItsRules() {
  // With the flag down, a time-out that still arrives ends nothing. The empty values below stand
  // for the mine, and undo what EnterMode set.
  state->isPlaying = false;
  GameplayMode::SetChallenge(std::nullopt);
  DropChallengeRules();
  CurrentLevelPropertiesAccessor::WorkByStage(std::nullopt);
}

void LeaveMode() {
  // Told while the mode is still on, so controllers can read the run under its own rules.
  // ExitChallengeMode follows once the mine's rules are back.
  Tell(&ChallengeController::PreExitChallengeMode);
  Manager::PreExitChallengeModeAction().RaiseGuarded();
  GiveTheMineItsRules();
  Tell(&ChallengeController::ExitChallengeMode);
  GameplayMode::OnSwitched().RaiseGuarded();
  LoadStage([] { StageManager::LoadCurrentStage(); });
  Manager::ExitChallengeModeAction().RaiseGuarded();
}

// One frame holds the whole exchange, so a kill finds the mine or the run, and never something in between.
void OnSceneLoaded(const engine::Scene& scene) {
  if (scene.Name() != kPassage || !state->exchange) return;
  // The pointer is emptied before the function is called. IsSwitching is therefore already false
  // inside EnterMode and LeaveMode, and another arrival of the passage can't repeat the exchange.
  std::exchange(state->exchange, nullptr)();
  Manager::ChallengeModeStateChangeComplete().RaiseGuarded();
}

// The old floor halts, and then goes, before any purse is exchanged: its last coins stay where they were earned.
void GoThroughPassage(void (*exchange)()) {
  // A request during a switch or a fade is dropped, not queued. Once the exchange is stored,
  // IsSwitching is true, even before the fade has begun.
  if (state->exchange || CastleSceneTransition::IsTransitioning()) return;
  state->exchange = exchange;
  PauseGameplayManager::Pause(true);
  const auto enter = [] { SceneLoader::LoadScene(kPassage); };
  if (!state->isDebugMode) return CastleSceneTransition::FadeTransition(enter);
  // Noted before the passage takes over as the active scene, as its name would be lost afterwards.
  state->debugScene = engine::Scenes::Active().Name();
  enter();
}

// A save from elsewhere, or a reset, begins in the mine.
void OnGameReset() {
  // Otherwise a switch begun under the old save could still be carried out on the new one when the
  // passage arrives.
  state->exchange = nullptr;
  if (!Manager::ModeEnabled()) return;
  GiveTheMineItsRules();
  // The run of the old save isn't settled: it is no more.
  for (ChallengeController* variant :
       std::initializer_list<ChallengeController*>{&state->sharedVariant, &state->ownVariant}) {
    variant->ExitChallengeMode();
  }
  PauseGameplayManager::Pause(false);
}

}  // namespace

void Manager::Initialise() {
  SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() += &OnGameReset;
  SceneLoader::LoadedSceneAction() += &OnSceneLoaded;
  StageManager::OnStageSceneLoaded() += &OnStageLoaded;

  state->run.gameplayTimerCompleteAction += [] { EndGameplay(false); };
  state->run.gameplayTimeRemainingUpdatedAction += &OnTimeRemaining;
  state->run.deselectedActiveChallengeAction += &OnGivenUp;
  // One that comes while the player leaves is applauded when the run goes on, which a lost one never does.
  state->completion.detectedChallengeSuccessAction += [] {
    if (!Manager::IsSwitching() || Manager::CurrentChallengeState().IsLost()) EndGameplay(true);
  };
  state->refresh.requestRefreshChallenges += &RequestRefreshChallenges;
  state->refresh.refreshCountdownTimerUpdatedAction +=
      [](int seconds) { RefreshChallengesTimeRemainingUpdatedAction().Raise(seconds); };
  state->failLock.challengeRetryTimeRemainingUpdateAction +=
      [](const std::string& id, int seconds) { FailedChallengeRetryTimerUpdatedAction().Raise(id, seconds); };
  state->failLock.failLockRemovedAction +=
      [](const std::string& id) { FailedChallengeBecomesAvailableAction().Raise(id); };
  // Follows the subscriptions, so that what a controller raises while it initialises is already
  // heard.
  Tell(&ChallengeController::Initialize);
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("challenges", state->wonInThisRun); };
}
static const engine::StartupHook hook(&Manager::Initialise);

const std::vector<std::string>& Manager::ChallengeIds() {
  // The ids of the challenges are those of the difficulties, so there is one challenge for each.
  // The list is built at the first call, and the reference stays valid.
  static const std::vector<std::string> ids(::Data::DataIdsDifficultyID::AllValues.begin(),
                                            ::Data::DataIdsDifficultyID::AllValues.end());
  return ids;
}

bool Manager::IsSwitching() { return state->exchange != nullptr; }
bool Manager::IsDebugMode() { return state->isDebugMode; }
void Manager::SetIsDebugMode(bool isDebugMode) { state->isDebugMode = isDebugMode; }

const ChallengeInfo& Manager::GetChallengeInfo(std::string_view id) { return state->run.GetChallengeInfo(id); }
bool Manager::IsChallengeCompleted(std::string_view id) { return state->run.IsChallengeComplete(id); }
bool Manager::HasPlayedChallenge(std::string_view id) { return state->run.HasPlayedChallenge(id); }
bool Manager::HasFailedChallenge(std::string_view id) { return state->failLock.HasFailedChallenge(id); }
bool Manager::IsChallengeLockedFromFail(std::string_view id) { return state->failLock.IsChallengeLockedFromFail(id); }
int Manager::GetChallengeLockTimeRemaining(std::string_view id) {
  return state->failLock.GetChallengeLockTimeRemaining(std::string(id));
}
engine::TimeSpan Manager::TimeUntilNextChallengeRefresh() { return state->refresh.GetTimeUntilNextRefresh(); }
bool Manager::HasViewedChallenges() { return savedHasViewedChallenges->Value(); }

const std::string& Manager::SelectedChallengeId() { return state->run.SelectedChallengeId(); }
const ChallengeState& Manager::CurrentChallengeState() { return state->run.CurrentChallengeState(); }
bool Manager::HasStartedNewChallenge() { return state->run.HasStartedNewChallenge(); }

bool Manager::GetChallengeDebuffActive(std::string_view debuffId, int target) {
  // A run that waits is active, but its debuffs must not reach the mine, hence the test of the
  // mode. A booster is asked about without the test for an active run, so the end of a run doesn't
  // by itself switch it off here.
  return IsChallengeActive() && ModeEnabled() && SelectedChallengeInfo().GetDebuffActive(debuffId, target);
}
bool Manager::GetChallengeBoosterActive(std::string_view boosterId, int target) {
  return ModeEnabled() && state->boosts.GetChallengeBoosterActive(boosterId, target);
}
bool Manager::GetChallengeBoosterSelected(int slot) { return state->boosts.GetChallengeBoosterSelected(slot); }
std::vector<std::string> Manager::GetSelectedBoosterIds() { return state->boosts.GetSelectedBoosterIds(); }

void Manager::DisplayChallenges() {
  Tell(&ChallengeController::OnDisplayChallenges);
  DisplayChallengesAction().Raise();
  // Set last, so a listener to the event can still tell that this is the first time.
  savedHasViewedChallenges->SetValue(true);
}

void Manager::HideChallenges() {
  Tell(&ChallengeController::OnHideChallenges);
  HideChallengesAction().Raise();
}

void Manager::DisplayChallengeInfo(const std::string& challengeId) {
  Tell(&ChallengeController::OnDisplayChallengeInfo, challengeId);
  DisplayChallengeInfoAction().Raise(challengeId);
}

void Manager::HideChallengeInfo() {
  Tell(&ChallengeController::OnHideChallengeInfo);
  HideChallengeInfoAction().Raise();
}

const ChallengeInfo& Manager::SelectChallenge(const std::string& challengeId) {
  // The run goes first, as it may refuse with an error; then no one is told of a selection that
  // didn't happen.
  state->run.SelectChallenge(challengeId);
  Tell(&ChallengeController::OnChallengeSelected, challengeId);
  SelectedChallengeAction().Raise(challengeId);
  return SelectedChallengeInfo();
}

void Manager::DeselectChallenge() {
  state->run.DeselectChallenge();
  Tell(&ChallengeController::OnChallengeDeselected);
  DeselectedChallengeAction().Raise();
}

// Takes the id as given, even that of the active challenge, which RequestRefreshChallenges leaves
// out.
void Manager::RefreshChallenge(const std::string& challengeId) { Refresh({challengeId}); }
void Manager::RequestRefreshChallenges() { Refresh(state->run.GetNonActiveChallengeIds()); }

void Manager::RemoveFailLock(const std::string& challengeId) { state->failLock.RemoveFailLock(challengeId); }

void Manager::LoadChallenge() {
  // Returns before the switch is done, and does nothing without a selection or when a challenge's
  // stage is already in place.
  if (IsChallengeSelected() && !ModeEnabled()) GoThroughPassage(&EnterMode);
}

void Manager::ExitChallengeMode() {
  if (ModeEnabled()) GoThroughPassage(&LeaveMode);
}

void Manager::RequestGameplayStart() {
  if (!ModeEnabled() || IsSwitching()) return;
  // Raised before the controllers are told, so that an end which comes during their start is
  // counted and not dropped.
  state->isPlaying = true;
  Tell(&ChallengeController::OnGameplayStart);
  ChallengeGameplayStartAction().RaiseGuarded();
  // The last star may have come from a timer while the clock stood.
  TimeCallbackHandler::CallbackNextFrame([] {
    if (StageStarHandling::IsComplete()) EndGameplay(true);
  });
}

void Manager::AddTimeToGameplayTimer(int seconds) { state->run.AddTimeRemainingToCurrentChallenge(seconds); }

void Manager::ReviveGameplayAfterFail(int seconds) {
  // The time goes in first, so that the controllers find it when they are told of the start. The
  // start also sets isPlaying again, which lets the revived run end a second time.
  AddTimeToGameplayTimer(seconds);
  RequestGameplayStart();
}

void Manager::ActivateBooster(int slot) {
  state->boosts.ActivateBooster(slot);
  // In the mine the choice is only recorded, and EnterMode applies the rules later. During a run
  // they are applied again at once, so that the booster takes effect without a reload.
  if (ModeEnabled()) ApplyChallengeRules();
  ActiveBoostersChanged().RaiseGuarded();
}

void Manager::DebugEndChallengeEarly() { state->run.DebugEndGameplayEarly(); }

}  // namespace Gameplay::Challenges
