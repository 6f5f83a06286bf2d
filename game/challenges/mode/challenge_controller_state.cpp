/*
 * Keeps the saved state of the challenges and the clock of the run. Restore() fills gaps in the
 * save, draws challenges that are missing or can't be played, and settles a run that is over. A
 * run then goes through SelectChallenge(), OnChallengeStartRequest(), which sets the clock,
 * OnGameplayStart(), which lets it run, and OnGameplayComplete() or ExitChallengeMode(), which
 * halt it. Each tick stores the seconds left, from which an unfinished run is continued.
 */
#include "game/challenges/mode/challenge_controller_state.h"

#include <algorithm>

#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"

namespace Gameplay::Challenges {
namespace {

using namespace Zorv::Save;
using Zorv::Timing::SetTimer;

constexpr float kSecondsOfAnEarlyEnd = 0.1F;

using SaveValueChallengeStateInfo = SaveValueOf<ChallengeState>;
using SaveChallengeInfosLookup = SaveValueDictionary<std::string, ChallengeInfo>;
const SaveCategoryAttribute category{std::string(ChallengeManager::ChallengeSaveCategory)};

StaticSaved<ChallengeControllerState, SaveValueChallengeStateInfo> saveValueChallengeState("CurrentChallengeStateInfo",
                                                                                           category);
// Unlike the state above, the values from here on are saved without the challenge category.
StaticSaved<ChallengeControllerState, SaveChallengeInfosLookup> savedChallengeInfosLookup("CurrentChallengeInfos");
StaticSaved<ChallengeControllerState, SaveValueDictionary<std::string, int>> savedTimesDrawn("ChallengeTimesDrawn");
// A run that nobody has begun to play begins anew: it hasn't got the coins that the start button pays.
StaticSaved<ChallengeControllerState, SaveValueBool> savedHasBegunRun("ChallengeRunHasBegun");

// An id without an entry counts as false, and asking adds none.
bool IsSet(const ChallengeState::Flags& flags, std::string_view id) {
  const auto found = flags.find(std::string(id));
  return found != flags.end() && found->second;
}

}  // namespace

ChallengeState& ChallengeControllerState::CurrentChallengeState() const { return saveValueChallengeState->Value(); }

const ChallengeInfo& ChallengeControllerState::GetChallengeInfo(std::string_view challengeId) const {
  // Throws for an id that was never drawn, so Restore() has to come first.
  return savedChallengeInfosLookup->Value().at(std::string(challengeId));
}

// The count of draws tells one draw of a challenge from the next: the third draw of "a" gives "a
// 3".
std::string ChallengeControllerState::SelectedUniqueId() const {
  return selectedChallengeId + " " + std::to_string(savedTimesDrawn->Value()[selectedChallengeId]);
}

bool ChallengeControllerState::IsChallengeComplete(std::string_view challengeId) const {
  return IsSet(CurrentChallengeState().completedChallenges, challengeId);
}

bool ChallengeControllerState::IsChallengeAvailableToPlay(std::string_view challengeId) const {
  // The active challenge stays available even when it is complete, until it is deselected.
  return (IsChallengeActive() && ActiveChallengeId() == challengeId) || !IsChallengeComplete(challengeId);
}

bool ChallengeControllerState::HasPlayedChallenge(std::string_view challengeId) const {
  return IsSet(CurrentChallengeState().playedChallenges, challengeId);
}

void ChallengeControllerState::SetHasPlayedChallenge(const std::string& challengeId, bool played) const {
  CurrentChallengeState().playedChallenges[challengeId] = played;
}

void ChallengeControllerState::SetChallengeAsComplete(const std::string& challengeId, bool complete) const {
  CurrentChallengeState().completedChallenges[challengeId] = complete;
}

ChallengeControllerState::Ids ChallengeControllerState::GetNonActiveChallengeIds() const {
  Ids ids = ChallengeManager::ChallengeIds();
  if (IsChallengeActive()) std::erase(ids, ActiveChallengeId());
  return ids;
}

void ChallengeControllerState::Initialize() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
      {this, &ChallengeControllerState::Restore};
}

// Runs again after a game reset, so each step must bear being repeated.
void ChallengeControllerState::Restore() {
  const auto& infos = savedChallengeInfosLookup->Value();
  Ids missing;
  for (const std::string& id : ChallengeManager::ChallengeIds()) {
    // Adds only what is missing; flags from the save keep their values.
    CurrentChallengeState().playedChallenges.try_emplace(id, false);
    CurrentChallengeState().completedChallenges.try_emplace(id, false);
    if (!infos.contains(id) || !infos.at(id).IsPlayable()) missing.push_back(id);
  }
  Draw(missing);
  // The selection itself isn't saved and is taken from the active run.
  selectedChallengeId = IsChallengeActive() ? ActiveChallengeId() : "";
  hasStartedNewChallenge = false;

  // The timer outlives scenes, so it is made and wired only the first time.
  if (!gameplayRemainingTimer) {
    gameplayRemainingTimer = &SetTimer::CreateTimerInScene("ChallengeGameplayTimer", /*keepAcrossScenes=*/true,
                                                           /*useUnscaledTime=*/false);
    gameplayRemainingTimer->SecondsRemainingUpdatedAction() += {this, &ChallengeControllerState::OnTick};
    gameplayRemainingTimer->TimerCompleteAction() += {this, [this] { gameplayTimerCompleteAction.Raise(); }};
  }
  // The clock stands still until OnGameplayStart(), even for a run that will be continued.
  gameplayRemainingTimer->SetTimerIsActive(false);
  SettleActiveRun();
}

// Ends an active run that is won, lost or without an id. One that is still undecided stays active
// and can be continued.
void ChallengeControllerState::SettleActiveRun() {
  if (!IsChallengeActive()) return;
  const bool isOver =
      ActiveChallengeId().empty() || CurrentChallengeState().IsLost() || IsChallengeComplete(ActiveChallengeId());
  if (isOver) DeselectChallenge();
  // DeselectChallenge() returns early when nothing is selected, so an active run without an id is
  // ended here.
  if (ActiveChallengeId().empty()) CurrentChallengeState().SetChallengeInactive();
}

void ChallengeControllerState::SelectChallenge(const std::string& challengeId) {
  // Selecting the active challenge again is allowed, as is any choice while none is active.
  if (IsChallengeActive() && challengeId != selectedChallengeId) {
    throw engine::Error(
        "Cannot select another challenge when a different challenge is currently active. THEY'RE THE RULES APPARENTLY");
  }
  selectedChallengeId = challengeId;
}

void ChallengeControllerState::DeselectChallenge() {
  if (selectedChallengeId.empty()) return;
  // Raised before the state is cleared, so that listeners still find the run active. A completed
  // challenge isn't reported as given up.
  if (IsChallengeActive() && !IsChallengeComplete(selectedChallengeId)) {
    deselectedActiveChallengeAction.Raise(selectedChallengeId);
  }
  selectedChallengeId.clear();
  CurrentChallengeState().SetChallengeInactive();
}

void ChallengeControllerState::OnChallengeStartRequest() {
  // Has to be worked out before SetChallengeActive() below, after which every run would look like
  // a continued one.
  hasStartedNewChallenge = !IsChallengeActive() || !savedHasBegunRun->Value();
  if (hasStartedNewChallenge) savedHasBegunRun->SetValue(false);
  CurrentChallengeState().SetChallengeActive(selectedChallengeId);
  const double stageTime = ChallengeDataAccessor::GetStageTime(selectedChallengeId);
  gameplayRemainingTimer->SetTimerDuration(static_cast<float>(stageTime));
  // The duration is the full stage time in both cases. For a stage of 300 seconds left with 120 to
  // go, a continued run gets 120 and a new one 300.
  gameplayRemainingTimer->SetTimeRemaining(hasStartedNewChallenge ? stageTime : GetTimeRemaining());
  // The clock isn't running yet, so the saved value and the display are brought up to date by
  // hand.
  OnTick(gameplayRemainingTimer->SecondsRemaining());
}

void ChallengeControllerState::OnTick(int seconds) const {
  CurrentChallengeState().SetTimeRemaining(seconds);
  gameplayTimeRemainingUpdatedAction.Raise(seconds);
}

void ChallengeControllerState::AddTimeRemainingToCurrentChallenge(int seconds) {
  // A clock that ran slightly below zero is raised to zero first, so that the added seconds count
  // in full: -0.2 and 30 give 30, not 29.8.
  gameplayRemainingTimer->SetTimeRemaining(std::max(gameplayRemainingTimer->TimeRemaining(), 0.0) + seconds);
  OnTick(gameplayRemainingTimer->SecondsRemaining());
}

void ChallengeControllerState::DebugEndGameplayEarly() const {
  // Leaves a moment on the clock, so that a running timer ends the game by its usual way.
  gameplayRemainingTimer->SetTimeRemaining(kSecondsOfAnEarlyEnd);
}

void ChallengeControllerState::OnGameplayStart() {
  // From here on, a start request continues this run while it is active.
  savedHasBegunRun->SetValue(true);
  SetHasPlayedChallenge(selectedChallengeId, true);
  gameplayRemainingTimer->ActivateTimer(true);
}

// Deactivated in full, the timer would forget what was left.
void ChallengeControllerState::OnGameplayComplete(bool wasSuccessful) {
  gameplayRemainingTimer->SetTimerIsActive(false);
  // A loss changes no flag here, and the run stays active either way until it is settled or
  // deselected.
  if (wasSuccessful) SetChallengeAsComplete(ActiveChallengeId(), true);
}

void ChallengeControllerState::ExitChallengeMode() {
  hasStartedNewChallenge = false;
  gameplayRemainingTimer->SetTimerIsActive(false);
  // Leaving a run midway keeps it active, while a finished one is deselected.
  SettleActiveRun();
}

// Challenges that are drawn together give up their stages first, so that each may get any of them. One that is drawn
// alone gets another than it had.
void ChallengeControllerState::Draw(const Ids& challengeIds) {
  auto& infos = savedChallengeInfosLookup->Value();
  if (challengeIds.size() > 1) {
    for (const std::string& id : challengeIds) infos[id] = ChallengeInfo();
  }
  for (const std::string& id : challengeIds) {
    // Gathered anew for each challenge, so that the second one sees the stage the first has just
    // got. One drawn alone still has its old stage in the list: with stages 1, 2 and 3 on offer,
    // redrawing the second passes all three.
    Ids stagesOnOffer;
    for (const auto& [other, info] : infos) stagesOnOffer.push_back(info.StageId());
    infos[id] = ChallengeInfo(id, stagesOnOffer);
    // Gives the new draw its own SelectedUniqueId().
    ++savedTimesDrawn->Value()[id];
  }
}

void ChallengeControllerState::RefreshChallenges(const Ids& challengeIds) const {
  Draw(challengeIds);
  // The flags belong to the old draw; without this a completed challenge would stay unavailable
  // after its redraw.
  for (const std::string& id : challengeIds) {
    SetHasPlayedChallenge(id, false);
    SetChallengeAsComplete(id, false);
  }
}

}  // namespace Gameplay::Challenges
