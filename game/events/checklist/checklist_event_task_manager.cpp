/*
 * Counts what the player does towards the week's tasks, keeps progress and claims by place in the
 * table, and pays finished tasks. A tracked increment goes to the one task its chain allows, and
 * ProgressGoal saves the capped sum. Whether a task is ready is worked out from saved progress and
 * goal, while a claim is a saved flag that outranks both. The ready flag and the chains are
 * cached, so a change of tasks, claims or completion has to end in CheckAnyTaskReady. When the
 * event is over, ready tasks are marked as claimed and only their points are paid here.
 */
#include "game/events/checklist/checklist_event_task_manager.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/post_checklist_event_rewards.h"
#include "game/events/log_categories.h"
#include "game/events/task_lists.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/claims/sats_claim.h"
#include "game/save/saved.h"

namespace Gameplay::Events::ChecklistEvent {
namespace {

using Castle::CastleReward;
using Castle::CastleRewardType;
using Goals::GoalDataAccessor;
using Zorv::Conditions::ConditionManager;
using enum ChecklistTaskState;
using Manager = ChecklistEventTaskManager;
using Tasks = std::vector<DataMiniEventActiveTask>;
using namespace Zorv::Save;

constexpr Zorv::Debugging::CategoryLog<LimitedTimeEventLogs> kLog(typeid(Manager));

// This list and the next are indexed by a task's place, so a row put in or taken out ahead of
// others shifts whose progress is read.
StaticSaved<Manager, SaveValueListFloat> saveTaskProgress("Checklist Event Task Progress");
StaticSaved<Manager, SaveValueListBool> saveCompletedTasks("Checklist Event Tasks Complete");
// The ledger names of sats claims already paid, kept so that a later claim can be told apart from
// them.
StaticSaved<Manager, SaveValueListString> savePaidClaims("Checklist Event Paid Claims");

// None of this is saved: the tasks come from the table, and the chains and the flag are worked out
// from the tasks and the saved lists.
struct State {
  Zorv::RemoteConfig::RemoteFloat remoteTaskRequirementMult{"mini_event_task_amount_mult", 1};
  Tasks activeTasks;
  TaskChains chains;
  bool anyTaskReady = false;
};
constinit engine::Static<State> state;

class ChecklistEventTaskProgressionEvent : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit ChecklistEventTaskProgressionEvent(std::string taskId) : taskId(std::move(taskId)) {}

  std::string EventName() const override { return "progression"; }

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override {
    return {{"progression", "checklist_event"}, {"progression1", "task_" + taskId}, {"progression2", "claimed"}};
  }

  std::string taskId;
};

int TaskCount() { return static_cast<int>(Manager::ActiveTasks().size()); }
// A remote table may have fewer tasks than a caller remembers.
bool IsTask(int task) { return task >= 0 && task < TaskCount(); }
bool IsClaimed(int task) { return ValueOfTask(saveCompletedTasks->Value(), task); }
bool IsComplete(int task) {
  // The range is checked first because GetGoal uses at(), which throws for a place outside the
  // list.
  return IsTask(task) && Manager::GetTaskProgress(task) >= Manager::GetGoal(task).GoalRequirement();
}

void Tell(int task) {
  Manager::OnSetTaskProgress().Raise(task, Manager::GetTaskState(task), Manager::GetTaskProgress(task));
}

// Claims and completion shape the chains, so they are built anew after either changes. Of two
// tasks with one alias, the second begins to count when the first is complete, but shows only once
// the first is claimed.
void SetVisibleTasks() {
  state->chains =
      TaskChains::Of(TaskCount(), [](int task) { return Manager::ActiveTasks()[task].alias; }, &IsClaimed, &IsComplete);
  Manager::OnSetVisibleTasks().Raise(state->chains.visible);
}

void CheckAnyTaskReady() {
  // The flag is set before anyone is told, because UnclaimedRewards returns nothing while it is
  // false, and the ladder asks for those rewards on hearing OnSetAnyTaskReady. The event is raised
  // even if the flag stays the same, since a second ready task changes what is owed.
  state->anyTaskReady = Manager::CountTasksReady() > 0;
  for (int task = 0; task < TaskCount(); ++task) Tell(task);
  SetVisibleTasks();
  Manager::OnSetAnyTaskReady().Raise(state->anyTaskReady);
}

// One for each row that is on and names a goal.
Tasks TasksOf(const std::vector<DataMiniEventTask>& rows, bool& areAllKnown) {
  Tasks tasks;
  areAllKnown = true;
  for (const DataMiniEventTask& row : rows) {
    // A row that is off takes no place: with the third of four rows off, the fourth becomes task
    // 2.
    if (!row.isActive) continue;
    const auto goal = GoalDataAccessor::TryGenerateGoal(row.taskID, static_cast<float>(row.TaskAmount()));
    if (goal) {
      tasks.push_back({row.taskID, *goal, row.CompileRewards(), row.order});
    } else {
      // The loop goes on after a failure, so each unknown goal is logged and the caller still gets
      // the tasks that are known.
      areAllKnown = false;
      kLog.Error("Failed to generate goal: " + row.taskID);
    }
  }
  return tasks;
}

// Progress is saved by a task's place, so remote rows with a flaw would hand it to another task: the table's own rows
// stand in for all of them.
Tasks TasksOf(const DataAssetMiniEventTasks& table) {
  bool areAllKnown = true;
  Tasks tasks = TasksOf(table.Data(), areAllKnown);
  // Equal addresses mean the rows just read were the table's own already. A second pass would find
  // the same gaps, so the known tasks are returned as they are.
  return areAllKnown || &table.Data() == &table.OriginalData() ? tasks : TasksOf(table.OriginalData(), areAllKnown);
}

// The tasks outlast a table that can't be read, but not what they pay to whoever may have no sats by now.
void UpdateActiveTasks() {
  const auto* table = Zorv::Data::DataAccessor::GetData<DataAssetMiniEventTasks>();
  if (!table) return;
  // Tasks already built are kept when the remote value is unreadable; an empty list is filled
  // regardless, since there is nothing to keep.
  if (state->activeTasks.empty() || !table->RemoteValue().IsUnreadable()) state->activeTasks = TasksOf(*table);
  for (DataMiniEventActiveTask& task : state->activeTasks) {
    std::ranges::transform(task.rewards, task.rewards.begin(), &Castle::CastleDataAccessor::Payable);
  }
  // States and chains are settled before OnSetEventTasks, so a listener that builds its rows from
  // the tasks reads current ones.
  CheckAnyTaskReady();
  Manager::OnSetEventTasks().Raise();
}

void ProgressGoal(int task, float amount) {
  if (!ChecklistEventManager::IsOpenToPlayer()) return;
  if (state->chains.AreOld()) SetVisibleTasks();
  if (!state->chains.IsCounted(task) || IsClaimed(task)) return;
  // What exceeds the goal is dropped and not passed on: 4 of 10 plus 9 is saved as 10, and the
  // other 3 are lost.
  const float progress = std::min(Manager::GetTaskProgress(task) + amount, Manager::GetGoal(task).GoalRequirement());
  SetValueOfTask(saveTaskProgress->Value(), task, progress);
  // Completion can open the next task of a chain and changes what is ready, so it needs the full
  // update; lesser progress concerns one row.
  IsComplete(task) ? CheckAnyTaskReady() : Tell(task);
}

void OnTrackedGoalIncrement(Goals::GoalType type, int target, float amount, const Goals::GoalDetails& details) {
  // One increment goes to one task at most, and a negative place means that none takes it.
  const int task = state->chains.FirstFor(&Manager::GetGoal, type, target, details);
  if (task >= 0) ProgressGoal(task, amount);
}

// Its name to the ledger, if it pays sats.
std::string SatsNameOf(int task) {
  const DataMiniEventActiveTask& asked = state->activeTasks[task];
  const bool paysSats = std::ranges::count(asked.rewards, CastleRewardType::reward_sats, &CastleReward::RewardType) > 0;
  if (!paysSats) return {};
  // Built from the event's start day and the row's order, such as the day followed by " 4". Two
  // rows may share an order, so the name alone needn't be unique; ClaimOf also weighs the claims
  // already paid.
  return ChecklistEventManager::EventStart().ToString("yyyy-MM-dd ") + std::to_string(asked.order);
}

std::string ClaimOf(int task) { return ClaimOfTask(task, &SatsNameOf, savePaidClaims->Value()); }

// With what the ledger knows their sats by.
Manager::Rewards RewardsOf(int task) {
  // A copy, so the claim's name isn't left on the active task, whose name can still change as
  // others are paid.
  Manager::Rewards rewards = state->activeTasks[task].rewards;
  for (CastleReward& reward : rewards) Game::Vuz::NoteClaim(reward, "task", ClaimOf(task));
  return rewards;
}

bool Claim(int task) {
  if (!IsTask(task) || Manager::GetTaskState(task) != Ready) return false;
  // Marked as claimed before anything is paid, so a second claim made while the reward is handed
  // out is refused.
  SetValueOfTask(saveCompletedTasks->Value(), task, true);
  // The rewards get their claim name before it joins savePaidClaims. ClaimOf reads that list, so
  // asked afterwards it could give another name than the one recorded.
  const Manager::Rewards rewards = RewardsOf(task);
  if (const std::string claim = ClaimOf(task); !claim.empty()) savePaidClaims->Value().push_back(claim);
  Castle::CastleRewardManager::Instance()->Reward(rewards, {"checklist_event", "task_" + std::to_string(task + 1)});
  Tell(task);
  return true;
}

// The event is over. The points still reach their rungs; what else those tasks pay is among the ladder's leftovers.
void UpdateAvailableTasksToCompleted() {
  // UnclaimedRewards trusts this flag, so it is refreshed before the points are summed. The sum
  // must in turn come before the loop, because a task marked as claimed no longer counts towards
  // it.
  state->anyTaskReady = Manager::CountTasksReady() > 0;
  const double points = Manager::TotalUnclaimedTaskPoints();
  for (int task = 0; task < TaskCount(); ++task) {
    if (Manager::GetTaskState(task) == Ready) SetValueOfTask(saveCompletedTasks->Value(), task, true);
  }
  if (points > 0) {
    ChecklistEventCurrencyManager::AddCurrency(ChecklistEventCurrencyType::TaskPoint, points, {});
  }
  CheckAnyTaskReady();
}

}  // namespace

void Manager::Initialise() {
  Goals::BaseGoalHandler::OnAnyTrackedIncrement() += &OnTrackedGoalIncrement;
  Stages::StageManager::OnStageSceneLoaded() += &CheckAnyTaskReady;
  PostChecklistEventRewardHandler::OnFlushCache() += &UpdateAvailableTasksToCompleted;
  ChecklistEventManager::OnEventDataReset() += &CheckAnyTaskReady;
  // Whether sats can be paid is a condition, so rewards are chosen only once conditions can be
  // answered.
  ConditionManager::WhenReady([] {
    UpdateActiveTasks();
    // Whether a task pays sats or gems hangs on it.
    ConditionManager::SubscribeToConditionEnableStateChange(Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled,
                                                            &UpdateActiveTasks);
  });
  if (auto* table = Zorv::Data::DataAccessor::GetData<DataAssetMiniEventTasks>())
    table->DetectedRemoteDataChangeAction += &UpdateActiveTasks;
  state->remoteTaskRequirementMult.SubscribeToValueChangeDetection([] {
    OnRequirementUpdated().Raise(TaskRequirementMultiplier());
    // A goal's amount is fixed when the goal is generated, so a new factor takes effect only by
    // building the tasks again.
    UpdateActiveTasks();
  });
}
static const engine::StartupHook hook(&Manager::Initialise);

const Tasks& Manager::ActiveTasks() { return state->activeTasks; }
const Goals::DataGoal& Manager::GetGoal(int task) { return state->activeTasks.at(task).goal; }
bool Manager::GetIsTaskVisible(int task) { return state->chains.IsVisible(task); }
bool Manager::AnyTaskReady() { return state->anyTaskReady; }
float Manager::TaskRequirementMultiplier() { return state->remoteTaskRequirementMult.Value(); }

float Manager::GetTaskProgress(int task) {
  // A table may lower what it asks in mid-week: 4 saved against a new goal of 3 reads as 3, and
  // the task is ready.
  return IsTask(task) ? std::min(ValueOfTask(saveTaskProgress->Value(), task), GetGoal(task).GoalRequirement()) : 0;
}

ChecklistTaskState Manager::GetTaskState(int task) {
  // Asked first, so a claimed task stays claimed even if a later table asks for more than was
  // done.
  if (IsClaimed(task)) return Claimed;
  return IsComplete(task) ? Ready : InProgress;
}

int Manager::CountTasksReady() {
  int count = 0;
  for (int task = 0; task < TaskCount(); ++task) count += GetTaskState(task) == Ready;
  return count;
}

void Manager::CompleteTask(int task) {
  if (!Claim(task)) return;
  // Told before the chains and the ready flag are renewed; their own events follow from
  // CheckAnyTaskReady.
  OnTaskClaimed().Raise(task, state->activeTasks[task].rewards);
  CheckAnyTaskReady();
  // Analytics names the task by alias, as "task_serve_customers", while the reward's source in
  // Claim counts places from 1, as "task_1".
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      ChecklistEventTaskProgressionEvent(state->activeTasks[task].alias));
}

void Manager::CompleteTaskSilent(int task) {
  if (Claim(task)) CheckAnyTaskReady();
}

Manager::Rewards Manager::UnclaimedRewards() {
  Rewards rewards;
  if (!AnyTaskReady()) return rewards;
  for (int task = 0; task < TaskCount(); ++task) {
    if (GetTaskState(task) != Ready) continue;
    const Rewards ofTask = RewardsOf(task);
    rewards.insert(rewards.end(), ofTask.begin(), ofTask.end());
  }
  return rewards;
}

double Manager::TotalUnclaimedTaskPoints() {
  float points = 0;
  for (const CastleReward& reward : UnclaimedRewards()) {
    if (reward.RewardType() == CastleRewardType::reward_taskpoints) points += reward.RewardMagnitude();
  }
  return points;
}

}  // namespace Gameplay::Events::ChecklistEvent
