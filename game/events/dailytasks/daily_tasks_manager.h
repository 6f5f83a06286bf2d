// The tasks of the day: four goals, each with two rewards that are claimed one by one. A new day draws new ones.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "game/economy/data/castle_reward.h"
#include "game/events/dailytasks/daily_task_tables.h"

namespace Gameplay::DailyTasks {

// Ready until both of its rewards are claimed.
enum class DailyTaskState { InProgress, Ready, Claimed };

// A task is named by its place in ActiveTasks. The table's rows are saved with the day, so what a player was given
// stays as it was until the day ends. Days are those of the trusted clock.
class DailyTasksManager {
 public:
  static const std::vector<DataDailyTask>& ActiveTasks();
  // When the next tasks come.
  static engine::DateTime NextStatusUpdate();
  // A task whose free reward can be claimed.
  static bool AnyTaskReady();
  // How many rewards can be claimed, free and premium ones.
  static int RewardsWaiting();
  // To every player.
  static bool PremiumAvailable() { return true; }
  static bool SatsEnabled();
  static bool DailyTasksEnabled();

  struct Progress {
    float current = 0;
    float goal = 0;
  };
  static DailyTaskState GetTaskState(int task);
  static Progress GetTaskProgress(int task);
  static bool GetClaimed(int task, bool premium);
  static bool GetFreeClaimed(int task) { return GetClaimed(task, false); }
  static bool GetPremiumClaimed(int task) { return GetClaimed(task, true); }
  // Of the steps of one task only the next is shown, and those that were claimed.
  static bool GetIsTaskVisible(int task);
  // A goal of no kind where the tables have none.
  static Goals::DataGoal GetGoal(int task);
  // What its claim grants: gems in place of sats while those are off. None when the tables lack it.
  static std::optional<Castle::CastleReward> GetReward(int task, bool premium);

  // None when the task isn't done or the reward was claimed. A reward that the tables lack is used up all the same.
  static std::optional<Castle::CastleReward> ClaimTask(int task, bool premium);
  static std::optional<Castle::CastleReward> ClaimTaskFree(int task) { return ClaimTask(task, false); }
  static std::optional<Castle::CastleReward> ClaimTaskPremium(int task) { return ClaimTask(task, true); }
  // Begins a new day at once.
  static void ResetTasks();

  static inline engine::StaticEvent<int> OnUpdateTask;
  // With the task's index, whether it was the premium reward, and the reward.
  static inline engine::StaticEvent<int, bool, Castle::CastleReward> OnTaskClaimed;
  static inline engine::StaticEvent<std::vector<int>> OnSetVisibleTasks;
  static inline engine::StaticEvent<bool> OnSetAnyTaskReady;
  static inline engine::StaticEvent<engine::DateTime> OnSetDayEnd;
  // When the day's tasks were drawn or loaded, and with each load of a stage.
  static inline engine::StaticEvent<> OnSetTasks;
  static inline engine::StaticEvent<bool> OnSetPremiumAvailable;

  static void Initialise();
};

}  // namespace Gameplay::DailyTasks
