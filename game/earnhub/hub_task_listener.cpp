// What counts for the task of opening the earning hub.
#include "engine/types/describe.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using Zorv::TaskSystem::TaskProgressListenerFor;

struct TaskProgressListenerOpenEarnhub : TaskProgressListenerFor<TaskTypeId::open_earnhub> {
  void Initialise() override { Count(Zorv::EarningHub::EarningHubManager::DisplayStateChangeAction()); }
};
static const engine::Registered<TaskProgressListenerOpenEarnhub> openEarnhub;

}  // namespace Game::Tasks
