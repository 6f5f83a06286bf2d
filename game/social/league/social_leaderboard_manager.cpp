/*
 * Runs the player's weekly league from joining to the prize. The remote table names a week, and
 * HandleStatusUpdated turns that row, the clock and the saved flags into the current state; it is
 * called when the table or the condition changes, when a game is loaded, after joining and
 * claiming, and by a poll once the next date is reached. Stars count by the saved values alone.
 * When a league ends, the rivals are played up to its end, the player is ranked once, and position
 * and prize stay saved until they are claimed.
 */
#include "game/social/league/social_leaderboard_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/time/time.h"
#include "game/data/remote_config/remote_dates.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/claims/sats_claim.h"
#include "game/save/saved.h"

namespace Game::Social {

using engine::DateTime;
using engine::Time;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Zorv::Conditions::ConditionManager;
using Zorv::Data::DataAccessor;
using Zorv::Lifecycle::LifecycleEventBroadcaster;
using Zorv::Serialization::SerializableDateTime;
using Manager = SocialLeaderboardManager;
using Status = SocialLeaderboardStatus;
using namespace Zorv::Save;

namespace {

constexpr float kSecondsBetweenPolls = 0.5f;
// Stands in the saved position for "no result waits"; real positions start at 0.
constexpr int kClaimed = -1;

StaticSaved<Manager, SaveValueSocialLeaderboardPlayers> saveCurrentPlayers("SocialLeaderboardPlayers");
StaticSaved<Manager, SaveValueDateTime> saveLastUpdate("SocialLeaderboardLastUpdate");  // Until then the rivals played.
StaticSaved<Manager, SaveValueInt> saveCurrentScore("SocialLeaderboardCurrentScore");
StaticSaved<Manager, SaveValueDateTime> saveLastLeaderboardStart("SocialLeaderboardLastStart");
StaticSaved<Manager, SaveValueDateTime> saveLastLeaderboardEnd("SocialLeaderboardLastEnd");  // It never moves back.
StaticSaved<Manager, SaveValueBool> saveHasJoinedLeaderboard("SocialLeaderboardHasJoined");
StaticSaved<Manager, SaveValueBool> saveHasConcludedLeaderboard("SocialLeaderboardHasConcludedLeaderboard");
StaticSaved<Manager, SaveValueOf<std::optional<int>>> saveFinalPosition("SocialLeaderboardFinalPosition");
StaticSaved<Manager, SaveValueOf<std::optional<CastleReward>>> savePositionReward("SocialLeaderboardReward");
StaticSaved<Manager, SaveValueOf<std::optional<float>>> saveDynamicParValue("SocialLeaderboardDynamicPar");

struct State {
  Zorv::RemoteConfig::RemoteBool useDynamicPar{"leaderboard_dynamic_par", true};
  Status current = Status::Disabled;
  DateTime nextStatusUpdate;
  bool initialised = false;      // Saved values are there to decide by.
  bool hasPulledStatus = false;  // The remote table has named a week.
  float lastPoll = 0;
};
engine::Static<State> state;

// None until remote rows have come, and for dates that make no week.
const DataSocialLeaderboardStatus* StatusRow() {
  const auto* table = DataAccessor::GetData<DataAssetSocialLeaderboardStatus>();
  if (!table || !table->HasDownloadedRemoteData()) return nullptr;
  const DataSocialLeaderboardStatus* row = table->DataOrNull();
  return row && row->HasSoundDates() ? row : nullptr;
}

void SaveDate(SaveValueDateTime& value, DateTime date) { value.SetValue(SerializableDateTime(date)); }

// Counts from 0. Only rivals with strictly more whole stars are ahead, so the player wins ties:
// 40.9 doesn't beat 40.
int PositionOf(int score) {
  return static_cast<int>(
      std::ranges::count_if(saveCurrentPlayers->Value(),
                            [&](const DataSocialLeaderboardPlayer& rival) { return rival.CurrentScore() > score; }));
}

// Plays the rivals on from the saved moment. If `toTime` lies before it, their scores stay as they
// are.
void UpdatePlayers(DateTime toTime) {
  AdvanceRivals(saveCurrentPlayers->Value(), Manager::LastUpdate(), toTime, Manager::ParStarsPerDay());
  Manager::OnPlayersUpdated().Raise(saveCurrentPlayers->Value());
  // The phone's date may have been put back: what they have played until then isn't played again.
  SaveDate(*saveLastUpdate, std::max(Manager::LastUpdate(), toTime));
}

// They have played since the league began.
void SetupPlayers(const DataSocialLeaderboardStatus& row) {
  saveCurrentPlayers->SetValue(MakeRivals());
  // Set directly, not as the later of two dates: the old league's rivals may have played past this
  // start, and the new ones would then miss those days.
  SaveDate(*saveLastUpdate, row.StartDate());
  UpdatePlayers(std::min(Time::UtcNow(), row.EndDate()));
  Manager::OnSetPlayers().Raise();
}

// The next league keeps pace with who was faster than the usual par.
void AdaptPar() {
  const int score = saveCurrentScore->Value();
  // Without both dates or without a star there is no pace to measure, and the par stays as it was.
  if (!saveLastLeaderboardStart->Value() || !saveLastLeaderboardEnd->Value() || score <= 0) return;
  const double days = (saveLastLeaderboardEnd->DateTime() - saveLastLeaderboardStart->DateTime()).TotalDays();
  if (days <= 0) return;
  const auto perDay = static_cast<float>(score / days);
  const auto par = std::trunc(SocialLeaderboardDataAccessor::LeaderboardConfig().parStarsPerDay);
  // 1400 stars in a week are 200 a day, which with a configured par of 90 gives 163. The
  // comparison is with the configured value, not with the last adapted one, so a slower week
  // brings the par back down.
  saveDynamicParValue->SetValue(perDay > par ? std::nearbyint((2 * perDay + par) / 3) : par);
}

// Ranks the player, once for each league. The table may end it early, and then nobody has played to its end. A phone's
// date that was set ahead or back is no such case.
void CompileAndClearCurrentLeaderboard(DateTime endTime) {
  if (saveHasConcludedLeaderboard->Value()) return;
  // Set before the events below are raised, so that a listener that leads back here can't have the
  // league ranked again.
  saveHasConcludedLeaderboard->SetValue(true);
  UpdatePlayers(std::min(std::max(Time::UtcNow(), Time::TrustedUtcNow()), endTime));
  // Must come after the rivals have played, because their gain depends on the par: the new one is
  // meant for the next league.
  AdaptPar();
  const int position = PositionOf(saveCurrentScore->Value());
  const std::vector<CastleReward> rewards = SocialLeaderboardDataAccessor::LeaderboardRewards();
  saveFinalPosition->SetValue(position);
  if (!rewards.empty()) {
    // Positions beyond the table get its last prize: with three prizes, position 4 takes the one
    // at index 2.
    CastleReward reward = rewards[std::min<std::size_t>(position, rewards.size() - 1)];
    // Another phone may never hear of the early end.
    Vuz::NoteClaim(reward, "league", saveLastLeaderboardEnd->DateTime().ToString("yyyy-MM-dd"));
    savePositionReward->SetValue(reward);
  }
  Manager::OnNotifyConcluded().Raise();
}

// The league that the player knows is over, and there may be another.
void CloseTrackedLeague() {
  // Ranks by the saved end, so this has to happen before the dates of the new row are saved. A
  // league that was ranked already is passed over, which works only while its flag is still set.
  // The position and the prize outlive the clearing below and wait for the claim.
  if (saveHasJoinedLeaderboard->Value()) CompileAndClearCurrentLeaderboard(saveLastLeaderboardEnd->DateTime());
  saveHasConcludedLeaderboard->SetValue(false);
  saveHasJoinedLeaderboard->SetValue(false);
}

Status ByDates(const DataSocialLeaderboardStatus& row, Status whileItRuns) {
  const bool hasBegun = Time::UtcNow() >= row.StartDate();
  // The moment at which the poll has to look again: for the week of the 6th to the 13th that is
  // the 6th before it begins, and the 13th afterwards.
  state->nextStatusUpdate = hasBegun ? row.EndDate() : row.StartDate();
  return hasBegun ? whileItRuns : Status::Preview;
}

// It was over only by a date that is put right by now. Whoever hasn't taken the prize plays on.
void ReopenLeague() {
  saveHasConcludedLeaderboard->SetValue(false);
  // Takes the result off the screen; the score, the rivals and the joining are kept, so the league
  // goes on where it stood.
  saveFinalPosition->SetValue(kClaimed);
  savePositionReward->SetValue(std::nullopt);
}

Status StateOfRunning(const DataSocialLeaderboardStatus& row) {
  const bool isOver = Time::UtcNow() > row.EndDate();
  // A row may outlive its league: nobody joins that one any more.
  if (!state->initialised) return isOver ? Status::Disabled : ByDates(row, Status::Active);
  // The order matters: first a league that is over gets ranked, then a result that came too early
  // is withdrawn, and only then is it asked whether one is to be shown.
  if (saveHasJoinedLeaderboard->Value() && isOver) CompileAndClearCurrentLeaderboard(row.EndDate());
  if (saveHasJoinedLeaderboard->Value() && !isOver && Manager::ShouldShowFinalResult()) ReopenLeague();
  if (Manager::ShouldShowFinalResult()) {
    // Raised on each pass while a result waits, also right after the ranking has raised it, so
    // listeners must bear repeats.
    Manager::OnNotifyConcluded().Raise();
    return Status::Concluded;
  }
  // The flag stays set after the claim. A clock that is put back then doesn't open the same league
  // a second time.
  if (isOver || saveHasConcludedLeaderboard->Value()) return Status::Disabled;
  return ByDates(row, saveHasJoinedLeaderboard->Value() ? Status::Joined : Status::Active);
}

bool IsOfALaterLeague(const DataSocialLeaderboardStatus& row) {
  // With no end saved yet there is no league to compare with, and so none to close.
  return saveLastLeaderboardEnd->Value() && row.EndDate() > saveLastLeaderboardEnd->DateTime();
}

Status StateBy(const DataSocialLeaderboardStatus& row) {
  if (row.state == Status::Preview) {
    state->nextStatusUpdate = row.StartDate();
    return Status::Preview;
  }
  // Once the league is closed to the player by its condition, a waiting result isn't shown either,
  // but it stays saved.
  if (row.state == Status::Disabled || !Manager::LeaderboardEnabled()) return Status::Disabled;
  if (row.state == Status::Active) return StateOfRunning(row);
  // Reached by a row that ends the league, such as one that says Concluded. Whoever had joined is
  // ranked now, and a result that waits is still shown.
  if (state->initialised) CloseTrackedLeague();
  return Manager::ShouldShowFinalResult() ? Status::Concluded : Status::Disabled;
}

void RememberDates(const DataSocialLeaderboardStatus& row) {
  SaveDate(*saveLastLeaderboardStart, row.StartDate());
  // If the table shortens the week of the 6th to the 13th to end on the 7th, the 13th stays saved.
  // The full week, when delivered again, then isn't taken for a later league.
  if (!saveLastLeaderboardEnd->Value() || IsOfALaterLeague(row)) SaveDate(*saveLastLeaderboardEnd, row.EndDate());
}

void HandleStatusUpdated() {
  const DataSocialLeaderboardStatus* row = StatusRow();
  state->hasPulledStatus = row != nullptr;
  // Before the league opens for a player, its weeks go by unseen.
  const bool isHidden = row && row->state == Status::Active && !Manager::LeaderboardEnabled();
  // Also for a mere preview: the dates by which the old league is ranked are about to be forgotten.
  if (row && !isHidden && state->initialised && IsOfALaterLeague(*row)) CloseTrackedLeague();
  // Has to come before the dates are saved, since a row that ends the league makes StateBy rank
  // the player by the saved ones.
  state->current = row ? StateBy(*row) : Status::Disabled;
  if (row && !isHidden) {
    // Before the first frame the saved values aren't to be relied on, so they aren't written
    // either.
    if (state->initialised) RememberDates(*row);
    Manager::OnSetNextUpdate().Raise(state->nextStatusUpdate);
    Zorv::RemoteConfig::RemoteDates::Await("League", row->StartDate(), row->EndDate());
  }
  Manager::OnStatusUpdated().Raise(state->current);
}

void Poll() {
  if (Time::Now() < state->lastPoll + kSecondsBetweenPolls) return;
  state->lastPoll = Time::Now();
  // These two states have no date to wait for; what ends them comes through the events or the
  // claim. Until a usable row has arrived, the poll goes on all the same.
  const bool awaitsNothing = state->current == Status::Disabled || state->current == Status::Concluded;
  if (state->hasPulledStatus && awaitsNothing) return;
  if (Time::UtcNow() >= state->nextStatusUpdate) HandleStatusUpdated();
}

// By the saved values: what was finished while the player was away is counted before the remote table has answered.
bool StarsCount() {
  return saveHasJoinedLeaderboard->Value() && !saveHasConcludedLeaderboard->Value() &&
         Time::UtcNow() < saveLastLeaderboardEnd->DateTime();
}

void HandleStarProgress(int count) {
  if (!StarsCount()) return;
  saveCurrentScore->SetValue(saveCurrentScore->Value() + count);
  Manager::OnScoreUpdated().Raise(saveCurrentScore->Value());
}

// Again after a reset or another save: the league of the old game isn't that of the new one.
void OnGameLoaded() {
  HandleStatusUpdated();
  // The saved rivals may be others now, even if the state has come out the same.
  Manager::OnSetPlayers().Raise();
}

void FollowCondition() {
  // The new value isn't needed, because the update asks for the condition itself.
  ConditionManager::SubscribeToConditionEnableStateChange(Zorv::Conditions::ConditionIdConstants::LeaderboardEnabled,
                                                          [](bool) { HandleStatusUpdated(); });
}

void OnFirstFrame() {
  // It removes itself, since a second run would subscribe the poll and the others twice.
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() -= &OnFirstFrame;
  // Must be set before the update that follows, which would otherwise leave the saved league out
  // of account.
  state->initialised = true;
  OnGameLoaded();
  LifecycleEventBroadcaster::UpdateAction() += &Poll;
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &OnGameLoaded;
  FollowCondition();
}

void ReportFigures(engine::Json& figures) {
  figures.Set("leagueStars", Manager::CurrentScore());
  // The place counts from 1 here, and 0 means that there are no rivals.
  figures.Set("leaguePlace", Manager::CurrentPlayers().empty() ? 0 : Manager::CurrentPosition() + 1);
}

}  // namespace

void SocialLeaderboardManager::Initialise() {
  engine::RunFigures::Collecting() += &ReportFigures;
  // The table may report rows before the first frame. The state is then worked out from the row
  // alone, and the first frame does it again with the saved values.
  if (auto* table = DataAccessor::GetData<DataAssetSocialLeaderboardStatus>())
    table->DetectedRemoteDataChangeAction += &HandleStatusUpdated;
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += &OnFirstFrame;
  Gameplay::Stages::StageStarHandling::OnStarsGained() += &HandleStarProgress;
}
static const engine::StartupHook hook(&SocialLeaderboardManager::Initialise);

Status SocialLeaderboardManager::CurrentState() { return state->current; }
DateTime SocialLeaderboardManager::NextStatusUpdate() { return state->nextStatusUpdate; }
bool SocialLeaderboardManager::LeaderboardEnabled() {
  return ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::LeaderboardEnabled);
}

float SocialLeaderboardManager::ParStarsPerDay() {
  const std::optional<float>& adapted = saveDynamicParValue->Value();
  // The adapted par serves only while the remote switch is on and a league has been measured;
  // otherwise the configured one does.
  if (state->useDynamicPar.Value() && adapted) return *adapted;
  return SocialLeaderboardDataAccessor::LeaderboardConfig().parStarsPerDay;
}

const Rivals& SocialLeaderboardManager::CurrentPlayers() { return saveCurrentPlayers->Value(); }
int SocialLeaderboardManager::CurrentScore() { return saveCurrentScore->Value(); }
int SocialLeaderboardManager::CurrentPosition() { return PositionOf(CurrentScore()); }

void SocialLeaderboardManager::JoinLeaderboard() {
  const DataSocialLeaderboardStatus* row = StatusRow();
  // Whoever is in the league already keeps his score, and whoever has a prize waiting must claim
  // it first.
  if (!row || state->current != Status::Active) return;
  saveCurrentScore->SetValue(0);
  // Set before the update, which then arrives at Joined and saves the dates by which stars are
  // counted.
  saveHasJoinedLeaderboard->SetValue(true);
  saveHasConcludedLeaderboard->SetValue(false);
  HandleStatusUpdated();
  SetupPlayers(*row);
}

DateTime SocialLeaderboardManager::LastUpdate() {
  // Without a saved moment there is no time to catch up on, so the rivals start from now.
  return saveLastUpdate->Value() ? saveLastUpdate->DateTime() : Time::UtcNow();
}

// While the player is in the league, the next status update is its end, so the rivals stop there
// even if the poll hasn't noticed it yet.
void SocialLeaderboardManager::RequestRefresh() {
  // When it is over, they rest.
  if (state->current == Status::Joined) UpdatePlayers(std::min(Time::UtcNow(), state->nextStatusUpdate));
}

bool SocialLeaderboardManager::ShouldShowFinalResult() {
  return state->initialised && saveFinalPosition->Value().value_or(kClaimed) >= 0;
}

int SocialLeaderboardManager::FinalPosition() {
  return state->initialised ? saveFinalPosition->Value().value_or(0) : 0;
}

CastleReward SocialLeaderboardManager::FinalReward() {
  const std::optional<CastleReward>& reward = savePositionReward->Value();
  // One gem stands in when nothing is saved, so callers should ask ShouldShowFinalResult first.
  if (!state->initialised || !reward) return {CastleRewardType::reward_hc, 1};
  // Worked out anew in each call, as in the claim below, so that what is shown matches what would
  // be paid at this moment.
  return SocialLeaderboardDataAccessor::Payable(*reward);
}

std::optional<CastleReward> SocialLeaderboardManager::ClaimPositionReward() {
  saveFinalPosition->SetValue(kClaimed);
  // Taken out of the save before anything is granted, so a second call finds nothing and returns
  // none.
  std::optional<CastleReward> reward = std::exchange(savePositionReward->Value(), std::nullopt);
  if (reward) {
    reward = SocialLeaderboardDataAccessor::Payable(*reward);
    const auto grant = [](const CastleReward& prize) {
      Gameplay::Castle::CastleRewardManager::Instance()->Reward(prize, {"social_leaderboard", "position_reward"});
    };
    grant(*reward);
    // Asked about the prize as it is paid, not as it was saved, for the gems depend on what the
    // player really gets.
    if (const auto gems = SocialLeaderboardDataAccessor::GemsBeside(*reward)) grant(*gems);
  }
  // With the result marked as claimed, this leads on to Disabled, or straight to Active when a
  // later week is already running.
  HandleStatusUpdated();
  return reward;
}

}  // namespace Game::Social
