/*
 * Keeps the day's tasks in the save, moves their progress on as goals are tracked, pays out claims
 * and draws a new day when the old one ends. Progress and claims are lists parallel to
 * currentTasks, while dailyState holds what isn't saved. Loading waits for the first frame after
 * the scene starts; from then on PollStatus compares the clock with nextStatusUpdate, which leads
 * to ResetTasks. A goal increment goes through the task chains to one task at most. Completions
 * and claims end in CheckAnyTaskReady, which refreshes the ready flag, the visible tasks and the
 * listeners.
 */
#include "game/events/dailytasks/daily_tasks_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/enums.h"
#include "game/data/store/rows_of.h"
#include "game/economy/place/stage_manager.h"
#include "game/events/dailytasks/daily_tasks_data_accessor.h"
#include "game/events/dailytasks/draw_daily_tasks.h"
#include "game/events/task_lists.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/goals/login_goal_handler.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/claims/sats_claim.h"
#include "game/sats/wallet/satoshi_source_type.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Gameplay::DailyTasks {
namespace {

using Castle::CastleReward;
using Castle::CastleRewardType;
using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Events::SetValueOfTask;
using Events::ValueOfTask;
using Zorv::Conditions::ConditionManager;
using Zorv::Data::DataAccessor;
using Zorv::Lifecycle::LifecycleEventBroadcaster;
using namespace Zorv::Save;
namespace ConditionIdConstants = Zorv::Conditions::ConditionIdConstants;
using Manager = DailyTasksManager;

using SaveValueDailyTasks = SaveValueOf<std::vector<DataDailyTask>>;

StaticSaved<Manager, SaveValueDailyTasks> currentTasks("DailyTasksCurrentTasks");
// This list and the two claimed lists are indexed by a task's place in currentTasks. A new day
// leaves them empty instead of filling them with zeroes, so go through ValueOfTask and
// SetValueOfTask rather than indexing them directly.
StaticSaved<Manager, SaveValueListFloat> taskProgress("DailyTasksProgress");
StaticSaved<Manager, SaveValueListBool> claimedFree("DailyTasksClaimedFree");
StaticSaved<Manager, SaveValueListBool> claimedPremium("DailyTasksClaimedPremium");
StaticSaved<Manager, SaveValueListString> paidClaims("DailyTasksPaidClaims");
StaticSaved<Manager, SaveValueDateTime> lastTaskStart("DailyTasksLastTaskStart");

constexpr float kSecondsBetweenPolls = 0.5f;
// Local times run from 14 hours ahead of UTC to 12 behind it, which makes 26.
constexpr double kWidestJourneyHours = 26;  // From the easternmost time zone to the westernmost.

struct State {
  Events::TaskChains chains;
  bool hasPulledStatus = false;
  // The minimum means that a day is due at once, unless UpdateDayEnd finds a saved start and sets
  // a later end.
  DateTime nextStatusUpdate = DateTime::MinValue();
  float lastPoll = 0;
  bool anyTaskReady = false;
};
constinit engine::Static<State> dailyState;

int TaskCount() { return static_cast<int>(Manager::ActiveTasks().size()); }

// Adds to a task's progress, caps it at the goal's requirement and tells whether that is reached.
// With 8 of 10 done, adding 5 makes 13, stores 10 and returns true. An index outside the day
// changes nothing and returns false.
bool AddProgress(int task, float amount) {
  if (task < 0 || task >= TaskCount()) return false;
  const float required = Manager::GetGoal(task).GoalRequirement();
  const float value = ValueOfTask(taskProgress->Value(), task) + amount;
  SetValueOfTask(taskProgress->Value(), task, std::min(value, required));
  return value >= required;
}

// Adding nothing still applies the cap, so progress above a requirement that has since dropped is
// cut down to it here.
bool IsComplete(int task) { return AddProgress(task, 0); }

int TasksADay() {
  const DataDailyTasksConfig* config = DailyTasksDataAccessor::ConfigData();
  return (config ? *config : DataDailyTasksConfig()).taskCount;
}

// A remote table may say anything, and a day without a length would never end, or always.
TimeSpan DayLength() {
  const DataDailyTasksConfig* config = DailyTasksDataAccessor::ConfigData();
  const bool isSound = config && config->resetInterval > 0;
  return TimeSpan::FromSeconds((isSound ? *config : DataDailyTasksConfig()).resetInterval);
}

void SetVisibleTasks() {
  dailyState->chains = Events::TaskChains::Of(
      TaskCount(), [](int task) { return Manager::ActiveTasks()[task].taskID; },
      [](int task) { return Manager::GetFreeClaimed(task) || Manager::GetPremiumClaimed(task); }, &IsComplete);
  Manager::OnSetVisibleTasks().Raise(dailyState->chains.visible);
}

void CheckAnyTaskReady() {
  dailyState->anyTaskReady = false;
  // The flag is settled in a loop of its own before any event goes out, so a listener that asks
  // AnyTaskReady gets the final answer. A task stays Ready while only its premium reward is left,
  // hence the separate check of the free one.
  for (int task = 0; task < TaskCount(); ++task) {
    dailyState->anyTaskReady |= Manager::GetTaskState(task) == DailyTaskState::Ready && !Manager::GetFreeClaimed(task);
  }
  for (int task = 0; task < TaskCount(); ++task) Manager::OnUpdateTask().Raise(task);
  SetVisibleTasks();
  Manager::OnSetAnyTaskReady().Raise(dailyState->anyTaskReady);
}

void ProgressGoal(int task, float amount) {
  if (!Manager::DailyTasksEnabled()) return;
  if (dailyState->chains.AreOld()) SetVisibleTasks();
  if (!dailyState->chains.IsCounted(task) || Manager::GetFreeClaimed(task)) return;
  if (AddProgress(task, amount)) CheckAnyTaskReady();
  // Also needed short of the requirement, where CheckAnyTaskReady hasn't told the listeners.
  Manager::OnUpdateTask().Raise(task);
}

void OnTrackedGoalIncrement(Goals::GoalType type, int target, float amount, const Goals::GoalDetails& details) {
  // One increment moves one task at most, even if several ask for the same kind of goal. A
  // negative index means that none fits.
  const int task = dailyState->chains.FirstFor(&Manager::GetGoal, type, target, details);
  if (task >= 0) ProgressGoal(task, amount);
}

// A day that holds the cash-out can't keep it while sats are off, and is drawn anew.
void HandleSatsEnabled(bool areEnabled) {
  const bool hasCashout =
      std::ranges::find(Manager::ActiveTasks(), "cashout", &DataDailyTask::taskID) != Manager::ActiveTasks().end();
  // ResetTasks calls this function again, so while sats are off it takes a draw without the
  // cash-out to end the recursion.
  if (!areEnabled && hasCashout) Manager::ResetTasks();
  Manager::OnSetTasks().Raise();
}

// A start that lies ahead was brought by a journey, or else was saved under a wrong clock.
void UpdateDayEnd() {
  // When this check fails the end stays as it was. On a load that is the minimum, so UpdateStatus
  // draws a day at once.
  if (!lastTaskStart->RunPopulatedCheck()) return;
  const DateTime now = Time::TrustedLocalNow();
  const double hoursAhead = (lastTaskStart->DateTime() - now).TotalHours();
  // After a flight across 9 time zones to the west, a start can lie up to 9 hours ahead and is
  // kept. One that is 40 hours ahead is past the 26 and goes to SavedStart, as does a start in the
  // past.
  const bool hasTravelled = hoursAhead > 0 && hoursAhead <= kWidestJourneyHours;
  if (!hasTravelled) Zorv::Timing::SavedStart(*lastTaskStart, now, DayLength());
  dailyState->nextStatusUpdate = lastTaskStart->DateTime() + DayLength();
  Manager::OnSetDayEnd().Raise(dailyState->nextStatusUpdate);
}

// At midnight, and where days are shorter, each so many hours after it.
DateTime StartOfDayWith(DateTime time) {
  // With days of 8 hours, 19:30 is 70200 seconds into the date; the remainder by 28800 is 12600,
  // or 3.5 hours, which gives 16:00. With 24 hours or more the remainder is the whole time of day,
  // which gives midnight.
  return time - TimeSpan::FromSeconds(std::fmod(time.TimeOfDay().TotalSeconds(), DayLength().TotalSeconds()));
}

// By the trusted clock: whoever could set the device to just before midnight, again and again, would have the prizes of
// a day each time.
DateTime StartOfNewDay() { return StartOfDayWith(Time::TrustedLocalNow()); }

// Its name to the ledger, if it pays sats on that track.
std::string SatsNameOf(int task, bool premium) {
  const std::optional<CastleReward> reward = Manager::GetReward(task, premium);
  if (!reward || reward->RewardType() != CastleRewardType::reward_sats) return {};
  const DateTime day = StartOfDayWith(lastTaskStart->DateTime());
  const DataDailyTask& asked = Manager::ActiveTasks()[task];
  // Days shorter than 24 hours can share a date, so a start other than midnight adds its time.
  // With 8-hour days the first of a date has the date alone, and the next two add 08:00 and 16:00.
  // The amount and the track keep steps of one task and its two rewards apart.
  return engine::FormatInvariant("{0} {1} {2} {3}", day.ToString(day == day.Date() ? "yyyy-MM-dd" : "yyyy-MM-dd HH:mm"),
                                 asked.taskID, asked.taskAmount, premium ? "premium" : "free");
}

void UpdateStatus() {
  // Must come first, since the comparison below reads the end that it sets. As this also runs on a
  // configuration update, a changed interval moves the end of the current day.
  UpdateDayEnd();
  if (Time::TrustedLocalNow() >= dailyState->nextStatusUpdate) Manager::ResetTasks();
}

void PollStatus() {
  // Runs with each update but does nothing until the save has been loaded, and then looks at the
  // clock every half second at most.
  if (!dailyState->hasPulledStatus || Time::Now() - dailyState->lastPoll < kSecondsBetweenPolls) return;
  dailyState->lastPoll = Time::Now();
  // UpdateStatus works the end out again before it draws, so an outdated end alone doesn't cost
  // the player the day.
  if (Time::TrustedLocalNow() >= dailyState->nextStatusUpdate) UpdateStatus();
}

void LoadValues() {
  // Drops the end that belonged to the save held before, which would otherwise remain if the new
  // one has no start.
  dailyState->nextStatusUpdate = DateTime::MinValue();
  UpdateStatus();
  SetVisibleTasks();
  HandleSatsEnabled(Manager::SatsEnabled());
  dailyState->hasPulledStatus = true;
  CheckAnyTaskReady();
}

void LoadFirstValues() {
  // Unsubscribes itself, so later scene starts don't load again. Configuration updates are
  // followed only from here on, as one that came earlier would draw a day before the values were
  // loaded.
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() -= &LoadFirstValues;
  DailyTasksDataAccessor::OnConfigUpdated() += &UpdateStatus;
  LoadValues();
}

// Another save brings another day.
void ReloadAfterReset() {
  // Before the first load there is nothing to replace, and LoadFirstValues is still to come.
  if (dailyState->hasPulledStatus) LoadValues();
}

// Rows of one name are the steps of one task.
int StepAt(const std::vector<DataDailyTask>& rows, int place) {
  // Counts the active rows of the same id ahead of this place. In rows A, B, A, A the last one has
  // two before it and is step 2, counted from zero.
  return static_cast<int>(std::count_if(rows.begin(), rows.begin() + place, [&](const DataDailyTask& row) {
    return row.isActive && row.taskID == rows[place].taskID;
  }));
}

// The day goes on with the new rows at its tasks' places. What is done stays as it was promised. A row that is gone,
// asks for something else or can't be done leaves its task as it is, and so does a table that can't be read.
void HandleTasksUpdatedRemote() {
  const auto& table = *DataAccessor::GetData<DataAssetDailyTasks>();
  if (table.RemoteValue().IsUnreadable()) return;
  const std::vector<DataDailyTask>& rows = table.Data();
  std::vector<DataDailyTask>& tasks = currentTasks->Value();
  for (int task = 0; task < TaskCount(); ++task) {
    const int place = tasks[task].cachedTaskIndex;
    if (IsComplete(task) || place < 0 || place >= std::ssize(rows)) continue;
    // The id alone isn't enough, because steps share it: a second step must not turn into the
    // first one when rows have moved.
    const bool asksForTheSame = rows[place].taskID == tasks[task].taskID && StepAt(rows, place) == StepAt(tasks, task);
    if (!asksForTheSame || !rows[place].TryGenerateGoal()) continue;
    tasks[task] = rows[place];
    // The copied row brings the table's own value for this field, so the place is set again for
    // the next update. Progress is kept: with 7 done and a requirement that drops from 10 to 5,
    // the check below finds the task complete.
    tasks[task].cachedTaskIndex = place;
  }
  HandleSatsEnabled(Manager::SatsEnabled());
  CheckAnyTaskReady();
}

void HandleStageLoaded() {
  CheckAnyTaskReady();
  Manager::OnSetTasks().Raise();
}

// The day's login counts as soon as there are tasks.
void HandleEnabled(bool isEnabled) {
  if (!isEnabled) return;
  Goals::LoginGoalHandler::RequestProgress();
  CheckAnyTaskReady();
}

void FollowConditions() {
  Manager::OnSetPremiumAvailable().Raise(Manager::PremiumAvailable());
  ConditionManager::SubscribeToConditionEnableStateChange(ConditionIdConstants::SatsSystemEnabled, &HandleSatsEnabled);
  ConditionManager::SubscribeToConditionEnableStateChange(ConditionIdConstants::DailyTasksActive, &HandleEnabled);
}

}  // namespace

void DailyTasksManager::Initialise() {
  Goals::BaseGoalHandler::OnAnyTrackedIncrement() += &OnTrackedGoalIncrement;
  Stages::StageManager::OnStageSceneLoaded() += &HandleStageLoaded;
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &ReloadAfterReset;
  if (auto* table = DataAccessor::GetData<DataAssetDailyTasks>())
    table->DetectedRemoteDataChangeAction += &HandleTasksUpdatedRemote;
  // The handlers of conditions are subscribed only once the condition manager reports itself
  // ready.
  ConditionManager::WhenReady(&FollowConditions);
  LifecycleEventBroadcaster::UpdateAction() += &PollStatus;
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += &LoadFirstValues;
}
static const engine::StartupHook hook(&DailyTasksManager::Initialise);

void DailyTasksManager::ResetTasks() {
  using Investor = Economy::InvestorOfferHandler;
  currentTasks->SetValue(DrawDailyTasks(Zorv::Data::RowsOf<DataAssetDailyTasks>(), TasksADay(), SatsEnabled(),
                                        Investor::IsInvestorKnown() && Investor::InvestorEnabled()));
  // These lists go by place, so they have to be emptied along with the draw, or the new tasks
  // would inherit the claims and progress of the old ones.
  claimedFree->SetValue({});
  claimedPremium->SetValue({});
  paidClaims->SetValue({});
  taskProgress->SetValue({});

  // The day begins at its regular start and not at the moment of the draw. A 24-hour day drawn at
  // 15:00 therefore ends at midnight, 9 hours later.
  const DateTime start = StartOfNewDay();
  lastTaskStart->SetValue(Zorv::Serialization::SerializableDateTime(start));
  dailyState->nextStatusUpdate = start + DayLength();

  // Events go out only after tasks, lists and end are all in place, since listeners read them back
  // through the manager.
  OnSetDayEnd().Raise(dailyState->nextStatusUpdate);
  SetVisibleTasks();
  HandleSatsEnabled(SatsEnabled());
  CheckAnyTaskReady();
}

const std::vector<DataDailyTask>& DailyTasksManager::ActiveTasks() { return currentTasks->Value(); }
DateTime DailyTasksManager::NextStatusUpdate() { return dailyState->nextStatusUpdate; }
bool DailyTasksManager::AnyTaskReady() { return dailyState->anyTaskReady; }
bool DailyTasksManager::GetIsTaskVisible(int task) { return dailyState->chains.IsVisible(task); }

int DailyTasksManager::RewardsWaiting() {
  int waiting = 0;
  for (const int task : dailyState->chains.visible) {
    if (GetTaskState(task) != DailyTaskState::Ready) continue;
    // Each track adds one if it is unclaimed and has a reward. A ready task whose free reward is
    // taken adds 1 for the premium one, or 0 if the tables lack that.
    for (const bool premium : {false, true}) waiting += !GetClaimed(task, premium) && GetReward(task, premium);
  }
  return waiting;
}

bool DailyTasksManager::SatsEnabled() {
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
}
bool DailyTasksManager::DailyTasksEnabled() {
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::DailyTasksActive);
}

DailyTaskState DailyTasksManager::GetTaskState(int task) {
  // Asked before completion, so a task with both rewards taken stays Claimed whatever its
  // requirement becomes.
  if (GetFreeClaimed(task) && GetPremiumClaimed(task)) return DailyTaskState::Claimed;
  return IsComplete(task) ? DailyTaskState::Ready : DailyTaskState::InProgress;
}

DailyTasksManager::Progress DailyTasksManager::GetTaskProgress(int task) {
  // An index outside the day throws here and in GetReward, while GetGoal and IsComplete accept it.
  return {ValueOfTask(taskProgress->Value(), task), static_cast<float>(ActiveTasks().at(task).taskAmount)};
}

bool DailyTasksManager::GetClaimed(int task, bool premium) {
  return ValueOfTask(premium ? claimedPremium->Value() : claimedFree->Value(), task);
}

Goals::DataGoal DailyTasksManager::GetGoal(int task) {
  const bool exists = task >= 0 && task < TaskCount();
  const std::optional<Goals::DataGoal> goal = exists ? ActiveTasks()[task].TryGenerateGoal() : std::nullopt;
  return goal.value_or(Goals::DataGoal(Goals::GoalType::None, 0, 1));
}

std::optional<CastleReward> DailyTasksManager::GetReward(int task, bool premium) {
  const std::optional<CastleReward> reward = ActiveTasks().at(task).TryGetReward(premium);
  return reward ? Castle::CastleDataAccessor::Payable(*reward) : reward;
}

std::optional<CastleReward> DailyTasksManager::ClaimTask(int task, bool premium) {
  // IsComplete is false for an index outside the day, so GetReward below isn't reached with one.
  if (!IsComplete(task) || GetClaimed(task, premium)) return std::nullopt;
  // Marked before anything is paid, so a listener that claims again during the payout is turned
  // away.
  SetValueOfTask(premium ? claimedPremium->Value() : claimedFree->Value(), task, true);
  std::optional<CastleReward> reward = GetReward(task, premium);
  if (!reward) return std::nullopt;

  if (reward->RewardType() == CastleRewardType::reward_sats)
    reward->AddMetaData({"satSource", engine::EnumName(Game::Vuz::SatoshiSourceType::DailyReward)});
  const auto satsNameOf = [premium](int asked) { return SatsNameOf(asked, premium); };
  const std::string claim = Events::ClaimOfTask(task, satsNameOf, paidClaims->Value());
  // The claim is worked out against the claims already paid this day, so it has to be added after
  // that and before the next one is asked for.
  if (!claim.empty()) paidClaims->Value().push_back(claim);
  Game::Vuz::NoteClaim(*reward, "day", claim);
  Castle::CastleRewardManager::Instance()->Reward(*reward, {"daily_tasks", premium ? "premium" : "free"});
  OnUpdateTask().Raise(task);
  OnTaskClaimed().Raise(task, premium, *reward);
  // Builds the chains again now that a reward is claimed, which can bring the next step of the
  // same task into view.
  CheckAnyTaskReady();
  return reward;
}

}  // namespace Gameplay::DailyTasks
