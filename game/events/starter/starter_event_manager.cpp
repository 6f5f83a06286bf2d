/*
 * Runs the event from its start to its last payout, with its state, start date, tasks and ladder
 * kept in the save. Initialize hooks Load to the first scene and to game resets; Load matches the
 * saved tasks to the table, subscribes to outside changes and then starts, resumes or concludes
 * the event. While it is active, a timer calls UpdateEvent each second, which opens new days and
 * raises the countdowns. The state goes from Pending to Active, then Concluded while rewards are
 * left, and at last Inactive; a remote switch that is off takes Pending straight to Inactive.
 */
#include "game/events/starter/starter_event_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/rows_of.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/events/starter/starter_event_reward_payload_injection_handler.h"
#include "game/events/starter/starter_event_settings.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/time/set_timer.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"
#include "ids/reward_type_id.h"

namespace Zorv::StarterEvent {
namespace {

using Conditions::ConditionManager;
using ::Data::DataAssetStarterEventTasks;
using ::Data::DataStarterEventTask;
using engine::TimeSpan;
using RemoteConfig::RemoteConfigManager;
using RewardSystem::RewardInfo;
using Timing::SetTimer;
using Self = StarterEventManager;
using namespace Zorv::Save;

using SaveValueStaterEventState = SaveValueOf<StarterEventState>;
using SaveValueListStarterEventTask = SaveValueOf<StarterEventManager::Tasks>;
using SaveValueStarterEventRewardsLadder = SaveValueOf<StarterEventRewardsLadder>;

StaticSaved<Self, SaveValueStaterEventState> saveStaterEventState("Event State");
StaticSaved<Self, SaveValueDateTime> saveStartDate("Start Date");
StaticSaved<Self, SaveValueListStarterEventTask> saveTasks("Starter Tasks");
StaticSaved<Self, SaveValueStarterEventRewardsLadder> saveRewardsLadder("Reward Ladder");
// The day for which StartNewDay last ran. Being saved, it lets UpdateEvent notice a day that began
// while the game was closed.
StaticSaved<Self, SaveValueInt> savePreviousOpenDay("Last Opened Day");

struct State {
  std::shared_ptr<StarterEventSettings> cachedSettings;
  std::shared_ptr<StarterEventRewardPayloadInjectionHandler> payloadInjectionHelper;
  RemoteConfig::RemoteBool remoteStarterEventEnabled{"starter_event_enabled", false, "debug_starter_event_enabled"};
  engine::Ref<SetTimer> timer;
  bool isFollowing = false;
};
constinit engine::Static<State> state;

DataAssetStarterEventTasks* TaskTable() { return Data::DataAccessor::GetData<DataAssetStarterEventTasks>(); }

// The start that the day and end calculations count from. Load also looks at the raw saved value,
// to tell whether a start was stored.
engine::DateTime StartDate() {
  return Timing::SavedStart(*saveStartDate, Self::CurrentTime(), TimeSpan::FromDays(Self::EventDuration()));
}

bool IsActive() { return Self::CurrentStarterEventState() == StarterEventState::Active; }

void SetEventState(StarterEventState newState) {
  // Saved before the event is raised, so a listener that asks for the current state gets the new
  // one.
  saveStaterEventState->SetValue(newState);
  Self::OnEventStateUpdated().Raise(newState);
}

// Days.

void UnlockTasksOfToday() {
  // Goes through every day up to the present one, not just the newest: a player away from day 2 to
  // day 5 gets the tasks of days 3, 4 and 5 in one pass. Tasks already active are skipped, so
  // repeated calls do no harm.
  for (const auto& task : Self::EventTasks()) {
    if (task->Day() > Self::CurrentDay() || task->TaskActive) continue;
    task->Track();
    task->SetTaskActive(true);
  }
}

void Conclude() {
  // Stored without an announcement, so that tracking has stopped before listeners hear of the end.
  saveStaterEventState->SetValue(StarterEventState::Concluded);
  for (const auto& task : Self::EventTasks()) task->StopTracking();
  Self::OnConcludedEvent().Raise();
  // With nothing left to collect there is no reason to wait for the player, and the event goes
  // straight on to Inactive.
  if (!Self::HasAnyClaimableRewards()) SetEventState(StarterEventState::Inactive);
  Self::OnEventStateUpdated().Raise(Self::CurrentStarterEventState());
}

void StartNewDay() {
  UnlockTasksOfToday();
  // The day after the last one ends the event: with tasks up to day 7, this holds once CurrentDay
  // gives 8.
  if (Self::CurrentDay() > Self::EventDuration()) Conclude();
  Self::OnNewDayStarted().Raise();
  savePreviousOpenDay->SetValue(Self::CurrentDay());
}

void UpdateEvent() {
  if (!IsActive()) return;
  // Compares with the saved day, so several missed days lead to one StartNewDay and not to one for
  // each.
  if (savePreviousOpenDay->Value() < Self::CurrentDay()) StartNewDay();
  const TimeSpan untilTomorrow = Self::GetTimeUntilDay(Self::CurrentDay() + 1);
  const TimeSpan untilEnd = Self::EventEndTime() - Self::CurrentTime();
  Self::OnDayCountdownSecondsUpdated().Raise(engine::TruncateToInt(untilTomorrow.TotalSeconds()));
  Self::OnEventCountdownSecondsUpdated().Raise(engine::TruncateToInt(untilEnd.TotalSeconds()));
}

// One for the run: a game reset leaves it running.
void StartTimer() {
  // Both a fresh start and a resumed event come here. The timer may outlast the event, because
  // UpdateEvent returns at once when it is not active.
  if (state->timer) return;
  state->timer = &SetTimer::StartTimer(1, &UpdateEvent, /*repeating=*/true, "TimerStarterEventUpdate",
                                       /*keepAcrossScenes=*/true);
}

// The start.

void TryStartEvent() {
  // The condition, the saved state and the remote switch can become ready in any order, so this is
  // tried from Load, on the condition and after a fetch. Leaving Pending is what keeps a second
  // call from starting the event again.
  const bool mayStart = ConditionManager::IsConditionEnabled(Self::EventStartConditionID()) &&
                        Self::CurrentStarterEventState() == StarterEventState::Pending &&
                        state->remoteStarterEventEnabled.Value();
  if (!mayStart) return;

  // The date has to be stored before tasks are unlocked, since CurrentDay is counted from it.
  saveStartDate->SetValue(Serialization::SerializableDateTime(Self::CurrentTime()));
  saveStaterEventState->SetValue(StarterEventState::Active);
  for (const auto& task : Self::EventTasks()) {
    // Such tasks gather progress from the start, even if their own day comes later.
    if (task->TrackBeforeUnlock()) task->Track();
  }
  UnlockTasksOfToday();
  StartTimer();
  // Gives the countdowns their first values now instead of a second later.
  UpdateEvent();
  Self::OnStartEvent().Raise();
  Self::OnEventStateUpdated().Raise(StarterEventState::Active);
}

// A switch that was once off ends the event for good, whatever a later fetch says. What was reached is still paid.
void OnRemoteValuesFetched() {
  // A concluded event fits none of the branches that act on a switch that is off, so its rewards
  // stay open to the player.
  if (state->remoteStarterEventEnabled.Value()) {
    TryStartEvent();
  } else if (IsActive()) {
    Conclude();
  } else if (Self::CurrentStarterEventState() == StarterEventState::Pending) {
    SetEventState(StarterEventState::Inactive);
  }
}

void OnStartCondition(bool holds) {
  // The condition matters for the start alone; when it stops holding, a running event goes on.
  if (holds) TryStartEvent();
}

// From the saved values.

void RelayTaskState() { Self::OnAnyTaskStateUpdated().Raise(); }

// Gives a pointer into the table's own rows, or null when the task's id is no longer there.
const DataStarterEventTask* RowOf(const StarterEventTaskHandler& task) {
  const std::vector<DataStarterEventTask>& rows = TaskTable()->Data();
  const auto row = std::ranges::find(rows, task.TaskId, &DataStarterEventTask::taskId);
  return row == rows.end() ? nullptr : &*row;
}

void Link(StarterEventTaskHandler& task) {
  if (const DataStarterEventTask* row = RowOf(task)) task.SetData(*row);
  // Link runs again for the same handler after resets and table changes, so the relay is
  // resubscribed rather than added once more.
  task.OnTaskStateUpdated.Resubscribe(&RelayTaskState);
}

void LinkTasks() {
  for (const auto& task : Self::EventTasks()) Link(*task);
}

// In the table's order. A later version of the game may have other tasks than a week that has begun: a new one takes
// over from the one whose place it has.
void LoadTasks() {
  const StarterEventManager::Tasks saved = saveTasks->Value();
  StarterEventManager::Tasks tasks;
  for (const DataStarterEventTask& row : TaskTable()->Data()) {
    const std::size_t place = tasks.size();
    const auto known = std::ranges::find_if(saved, [&row](const auto& task) { return task->TaskId == row.taskId; });
    tasks.push_back(known != saved.end() ? *known : std::make_shared<StarterEventTaskHandler>(row));
    // With A, B, C saved and A, D, C in the table, D finds B in its place; B has no row left, so D
    // takes over from it. With D, A, B, C in the table, D finds A, which still has its row, and
    // starts afresh.
    if (known == saved.end() && place < saved.size() && !RowOf(*saved[place])) tasks.back()->TakeOver(*saved[place]);
  }
  saveTasks->SetValue(std::move(tasks));
  LinkTasks();
}

// Its page may be open, and shows the new rungs as it shows new points.
void RenewLadder() {
  // The rungs are set up before the event is raised, as its listeners read them at once.
  Self::RewardsLadder().SetupRewards();
  Self::RewardsLadder().OnProgressUpdated.Raise();
}

// Once a run. All of it outlives a game reset.
void Follow() {
  // Load comes by after each reset, and without this guard every handler below would be added
  // again.
  if (std::exchange(state->isFollowing, true)) return;
  TaskTable()->DetectedRemoteDataChangeAction += &LinkTasks;
  if (auto* rungs = Data::DataAccessor::GetData<::Data::DataAssetStarterEventRewardsLadder>()) {
    rungs->DetectedRemoteDataChangeAction += &RenewLadder;
  }
  ConditionManager::SubscribeToConditionEnableStateChange(Conditions::ConditionIdConstants::SatsSystemEnabled,
                                                          [](bool) { RenewLadder(); });
  ConditionManager::SubscribeToConditionEnableStateChange(Self::EventStartConditionID(), &OnStartCondition);
  RemoteConfigManager::FetchValuesCompleteAction() += &OnRemoteValuesFetched;
}

// With the first scene, and again after each game reset.
void Load() {
  if (!TaskTable()) return;
  LoadTasks();
  Self::RewardsLadder().SetupRewards();
  Follow();
  // After a reset it still holds for the old game.
  if (auto* start = ConditionManager::TryGetCondition(Self::EventStartConditionID())) start->RefreshState();
  // Comes before the checks for an active event, so one that starts here is handled by them too.
  TryStartEvent();
  // Catches a week that ran out while the game was closed, before the timer and the tasks would be
  // taken up again.
  if (IsActive() && saveStartDate->Value() && Self::EventEndTime() < Self::CurrentTime()) Conclude();
  if (IsActive()) {
    StartTimer();
    UnlockTasksOfToday();
  }
  // The values may have arrived before Follow subscribed, or before a reset; no further call would
  // come for them, so they are handled here.
  if (RemoteConfigManager::HasFetchedValues()) OnRemoteValuesFetched();
  Self::OnEventStateUpdated().Raise(Self::CurrentStarterEventState());
}

void ScheduleNotifications() {
  if (!IsActive()) return;
  for (const StarterEventNotificationInfo& reminder : state->cachedSettings->NotificationInfos()) {
    // Times count from the start of the event, while the scheduler wants a delay from now: a
    // reminder set for hour 48 is given 18 hours when 30 have passed. Reminders whose time has
    // come are skipped.
    const engine::DateTime trigger = StartDate() + reminder.ScheduleTimeFromEventStart().TimeSpan();
    if (Self::CurrentTime() >= trigger) continue;
    LocalNotifications::LocalNotificationManager::ScheduleNotification(
        reminder.NotificationInstanceId(), reminder.NotificationId(), /*cancelOnAppFocus=*/true,
        trigger - Self::CurrentTime());
  }
}

const engine::StartupHook hook(&StarterEventManager::Initialize);

}  // namespace

// Loads the settings and subscribes, but leaves the saved values to Load. EventStartConditionID
// reads those settings, so it must not be called earlier.
void StarterEventManager::Initialize() {
  state->cachedSettings = Lifecycle::ZorvResourcesHelper::LoadObject<StarterEventSettings>();
  state->payloadInjectionHelper =
      Helper::AssemblyHelper::TryCreateFirstInstanceOf<StarterEventRewardPayloadInjectionHandler>();
  LocalNotifications::LocalNotificationManager::SuggestedNotificationScheduleTimeAction() += &ScheduleNotifications;
  Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &Load;
}

StarterEventState StarterEventManager::CurrentStarterEventState() { return saveStaterEventState->Value(); }
const std::string& StarterEventManager::EventStartConditionID() {
  return state->cachedSettings->EventStartConditionID();
}

engine::DateTime StarterEventManager::CurrentTime() { return engine::Time::TrustedUtcNow(); }

int StarterEventManager::CurrentDay() {
  // Rounds the elapsed days up: after 0.5 days it is day 1, after 1.25 days it is day 2.
  return static_cast<int>(std::ceil(static_cast<float>((CurrentTime() - StartDate()).TotalDays())));
}

// The inner max keeps the range valid when the table is empty and EventDuration is 0. With 7 days,
// day 9 becomes 7.
int StarterEventManager::ClampedCurrentDay() { return engine::Clamp(CurrentDay(), 1, std::max(1, EventDuration())); }

int StarterEventManager::EventDuration() {
  // The highest day among the rows, not their number, so days without tasks in between still
  // count.
  int last = 0;
  for (const DataStarterEventTask& row : Data::RowsOf<DataAssetStarterEventTasks>()) last = std::max(last, row.day);
  return last;
}

engine::DateTime StarterEventManager::EventEndTime() { return StartDate().AddDays(EventDuration()); }

// Day 1 begins at the start itself, hence the minus one. After 1.25 days, day 3 is 0.75 days away,
// or 64800 seconds.
TimeSpan StarterEventManager::GetTimeUntilDay(int day) { return StartDate().AddDays(day - 1) - CurrentTime(); }

const StarterEventManager::Tasks& StarterEventManager::EventTasks() { return saveTasks->Value(); }

StarterEventManager::Tasks StarterEventManager::GetTaskHandlersForDay(int day) {
  Tasks tasks;
  std::ranges::copy_if(EventTasks(), std::back_inserter(tasks), [day](const auto& task) { return task->Day() == day; });
  // A stable sort leaves tasks of equal order as the table has them.
  std::ranges::stable_sort(tasks, {}, [](const auto& task) { return task->Order(); });
  return tasks;
}

StarterEventManager::Tasks StarterEventManager::GetAllClaimableTasks() {
  Tasks tasks;
  std::ranges::copy_if(EventTasks(), std::back_inserter(tasks), [](const auto& task) { return task->CanClaim(); });
  return tasks;
}

bool StarterEventManager::DoesDayHaveClaimableTasks(int day) {
  return std::ranges::any_of(EventTasks(), [day](const auto& task) { return task->Day() == day && task->CanClaim(); });
}

StarterEventRewardsLadder& StarterEventManager::RewardsLadder() { return saveRewardsLadder->Value(); }

// The points of tasks that are ready and not collected yet.
static double PointsToCome() {
  double points = 0;
  for (const auto& task : StarterEventManager::GetAllClaimableTasks()) {
    for (const RewardInfo& reward : task->Rewards()) {
      // With claimable tasks worth 10 and 15 points this gives 25. The ladder is handed that sum,
      // so that rungs the points would reach count as owed too.
      if (reward.RewardType() == Game::Rewards::RewardTypeId::reward_taskpoints) points += reward.RewardAmount();
    }
  }
  return points;
}

std::vector<RewardInfo> StarterEventManager::GetAllUnclaimedRewards() {
  std::vector<RewardInfo> merged;
  const auto add = [&merged](const RewardInfo& reward) {
    // A reward without a type is left out, so it can't make HasAnyClaimableRewards true by itself.
    if (reward.RewardType().empty()) return;
    const auto same = std::ranges::find_if(merged, [&reward](const RewardInfo& other) {
      // Type and variant must both match: 50 and 30 of the same kind become one entry of 80, while
      // another variant gets its own.
      return other.RewardType() == reward.RewardType() && other.Variant() == reward.Variant();
    });
    const double before = same == merged.end() ? 0 : same->RewardAmount();
    RewardInfo sum(reward.RewardType(), before + reward.RewardAmount(), reward.Variant());
    // Both arms are cast to void because the conditional operator needs them to agree on a type.
    same == merged.end() ? void(merged.push_back(std::move(sum))) : void(*same = std::move(sum));
  };
  for (const auto& task : GetAllClaimableTasks()) std::ranges::for_each(task->Rewards(), add);
  std::ranges::for_each(RewardsLadder().GetUnclaimedRewards(PointsToCome()), add);
  return merged;
}

bool StarterEventManager::HasAnyClaimableRewards() { return !GetAllUnclaimedRewards().empty(); }

void StarterEventManager::ClaimAllUnclaimedRewards(const RewardSystem::RewardRequesterInfo* requester,
                                                   const std::vector<std::string>& analyticsCategories) {
  // Tasks go first, since their points can raise the ladder; the rungs are looked up afterwards.
  for (const auto& task : GetAllClaimableTasks()) task->RequestClaim(requester, analyticsCategories);
  // Those too that the tasks' points have just reached.
  for (const int rung : RewardsLadder().GetUnclaimedRewardIndexes()) {
    RewardsLadder().TryClaimReward(rung, requester, analyticsCategories);
  }
  // An active event stays active after a claim, as its later days may still bring rewards.
  if (CurrentStarterEventState() == StarterEventState::Concluded) SetEventState(StarterEventState::Inactive);
}

RewardSystem::RewardPayloadInjector* StarterEventManager::GetEventRewardPayloadInjector() {
  return &state->payloadInjectionHelper->PayloadInjector();
}

}  // namespace Zorv::StarterEvent
