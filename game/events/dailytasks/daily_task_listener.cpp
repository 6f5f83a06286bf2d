// What counts for the task of completing daily tasks.
#include "engine/types/describe.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using Zorv::TaskSystem::TaskProgressListenerFor;

// The template argument names the task type whose progress this feeds. Count is given the claim
// event, so a daily task counts when it is claimed, not when it becomes ready.
struct TaskProgressListenerCompleteDailyTask : TaskProgressListenerFor<TaskTypeId::complete_dailytask> {
  void Initialise() override { Count(Gameplay::DailyTasks::DailyTasksManager::OnTaskClaimed()); }
};
static const engine::Registered<TaskProgressListenerCompleteDailyTask> completeDailyTask;

}  // namespace Game::Tasks
