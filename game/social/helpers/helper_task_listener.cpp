// What counts for the task of hiring a helper.
#include "engine/types/describe.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "game/social/helpers/social_helper_manager.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using Zorv::TaskSystem::TaskProgressListenerFor;

struct TaskProgressListenerHireHelper : TaskProgressListenerFor<TaskTypeId::hire_helper> {
  void Initialise() override { Count(Social::SocialHelperManager::OnHelperHired()); }
};
static const engine::Registered<TaskProgressListenerHireHelper> hireHelper;

}  // namespace Game::Tasks
