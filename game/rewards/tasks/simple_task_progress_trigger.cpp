/*
 * Registers the component and offers TriggerTaskProgressEvent as an operation, by which a scene
 * control raises the static TaskProgressTriggered with the id chosen in taskTypeId.
 */
#include "game/rewards/tasks/simple_task_progress_trigger.h"

#include "engine/types/describe.h"
#include "game/rewards/tasks/task_manager.h"

namespace Game::Tasks {

void SimpleTaskProgressTrigger::Describe(engine::TypeOf<SimpleTaskProgressTrigger>& type) {
  type.Base<engine::Component>()
      .Field("taskTypeId", &SimpleTaskProgressTrigger::taskTypeId, Zorv::TaskSystem::FieldValueSelectTaskId())
      .Operation("TriggerTaskProgressEvent", &SimpleTaskProgressTrigger::TriggerTaskProgressEvent);
}
static const engine::Registered<SimpleTaskProgressTrigger> registered;

}  // namespace Game::Tasks
