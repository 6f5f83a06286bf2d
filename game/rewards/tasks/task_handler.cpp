/*
 * Ties a task to the listener of its type. Tracking subscribes to that listener's ProgressChanged,
 * and each change that passes the variant filter moves the progress and is announced through the
 * handler's own events.
 */
#include "game/rewards/tasks/task_handler.h"

#include "engine/types/describe.h"
#include "game/rewards/tasks/task_manager.h"

namespace Zorv::TaskSystem {

void TaskHandler::StartTracking() {
  TaskProgressListener* listener = TaskManager::GetProgressListener(taskTypeId);
  if (!listener) return;
  listener->ProgressChanged.Resubscribe({this, &TaskHandler::OnProgressChanged});
  isTracking = true;
  OnTaskStateUpdated.Raise();
  // Comes last because a listener may send progress from within it, as the login one does, and the
  // handler must already be subscribed to hear it.
  listener->OnTrackingStarted();
}

void TaskHandler::StopTracking() {
  isTracking = false;
  if (!TaskManager::GetProgressListener(taskTypeId)) return;
  // The qualified call passes by an override of Dispose, so stopping only ends the subscription.
  TaskHandler::Dispose();
  OnTaskStateUpdated.Raise();
}

void TaskHandler::Dispose() {
  if (TaskProgressListener* listener = TaskManager::GetProgressListener(taskTypeId)) {
    listener->ProgressChanged -= {this, &TaskHandler::OnProgressChanged};
  }
}

void TaskHandler::OnProgressChanged(const TaskProgressListener&, const TaskProgressEventArgs& change) {
  if (!specificRequirementId.empty() && specificRequirementId != change.AdditionalId) return;
  // Set never lowers the progress: at 5, a Set of 3 leaves 5 and a Set of 8 gives 8, while an
  // Increment of 3 gives 8.
  progress = change.ChangeType == ProgressChangeType::Set ? std::max(progress, change.Value) : progress + change.Value;
  OnProgressUpdated.Raise();
  if (Complete()) OnTaskStateUpdated.Raise();
}

void TaskHandler::Describe(engine::TypeOf<TaskHandler>& type) {
  type.Field("taskTypeId", &TaskHandler::taskTypeId)
      .Field("requiredAmount", &TaskHandler::requiredAmount)
      .Field("specificRequirementId", &TaskHandler::specificRequirementId)
      .Field("progress", &TaskHandler::progress)
      .Field("isTracking", &TaskHandler::isTracking);
}

}  // namespace Zorv::TaskSystem
