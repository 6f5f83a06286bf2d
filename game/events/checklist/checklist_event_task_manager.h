// The tasks of the week's checklist: what the player does counts for them, and a finished one waits to be claimed.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "game/events/checklist/checklist_tasks_table.h"

namespace Gameplay::Events::ChecklistEvent {

enum class ChecklistTaskState { InProgress, Ready, Claimed };

// A task is named by its place in the table, which is what its progress is saved by. Tasks with one alias are a chain.
class ChecklistEventTaskManager {
 public:
  using Rewards = std::vector<Castle::CastleReward>;

  // None until the goals' tables have loaded.
  static const std::vector<DataMiniEventActiveTask>& ActiveTasks();
  static const Goals::DataGoal& GetGoal(int task);
  static ChecklistTaskState GetTaskState(int task);
  // Never above what the goal asks for.
  static float GetTaskProgress(int task);
  static bool GetIsTaskVisible(int task);
  static int CountTasksReady();
  // Whether one is done and waits to be claimed.
  static bool AnyTaskReady();
  // The factor on what the table's rows ask for.
  static float TaskRequirementMultiplier();

  // Pays a task that is ready, once.
  static void CompleteTask(int task);
  // Tells neither the screens nor analytics.
  static void CompleteTaskSilent(int task);

  // What is ready and unclaimed.
  static Rewards UnclaimedRewards();
  static double TotalUnclaimedTaskPoints();

  static inline engine::StaticEvent<float> OnRequirementUpdated;
  static inline engine::StaticEvent<> OnSetEventTasks;
  static inline engine::StaticEvent<int, ChecklistTaskState, float> OnSetTaskProgress;
  static inline engine::StaticEvent<int, Rewards> OnTaskClaimed;
  static inline engine::StaticEvent<std::vector<int>> OnSetVisibleTasks;
  static inline engine::StaticEvent<bool> OnSetAnyTaskReady;

  static void Initialise();
};

}  // namespace Gameplay::Events::ChecklistEvent
