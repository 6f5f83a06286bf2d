/*
 * Tracks one task of the starter event and pays its rewards once. A handler is built from a table
 * row, or loaded from a save and then given its row through SetData; without a row it has no
 * rewards and can't be claimed. Track starts the counting and SetTaskActive opens the claim, which
 * are separate because some tasks count before their day.
 */
#include "game/events/starter/starter_event_task_handler.h"

#include "engine/types/describe.h"
#include "game/events/event_figures.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/rewards/log_categories.h"
#include "game/rewards/requests/reward_manager.h"

namespace Zorv::StarterEvent {

using RewardSystem::RewardInfo;

constexpr Debugging::CategoryLog<RewardSystemLogs> kLog;

StarterEventTaskHandler::StarterEventTaskHandler(const ::Data::DataStarterEventTask& row)
    : TaskHandler(row.taskType, row.taskAmount, row.taskRequirementId) {
  SetData(row);
}

void StarterEventTaskHandler::SetData(const ::Data::DataStarterEventTask& row) {
  TaskId = row.taskId;
  taskData = row;
  // The isListening flag isn't a described field, so a loaded handler has it false even if the
  // task was tracking, and Track really starts it again.
  if (IsTracking()) Track();
}

void StarterEventTaskHandler::TakeOver(const StarterEventTaskHandler& former) {
  // Partial progress is dropped; only a finished task carries over. RewardClaimed comes along, so
  // a reward that was collected under the old id isn't paid again under the new one.
  if (!former.Complete()) return;
  Finish();
  RewardClaimed = former.RewardClaimed;
  TaskActive = former.TaskActive;
}

void StarterEventTaskHandler::Track() {
  // Sets the flag and reads its former value in one step, so StartTracking runs once however often
  // this is called.
  if (std::exchange(isListening, true)) return;
  StartTracking();
}

void StarterEventTaskHandler::SetTaskActive(bool active) {
  TaskActive = active;
  OnTaskStateUpdated.Raise();
}

std::vector<RewardInfo> StarterEventTaskHandler::Rewards() {
  return taskData ? taskData->RewardInfos() : std::vector<RewardInfo>();
}

void StarterEventTaskHandler::RequestClaim(const RewardSystem::RewardRequesterInfo* requester,
                                           const std::vector<std::string>& analyticsCategories) {
  if (!CanClaim()) return;
  // Each reward is a copy, so the payload added below serves this claim only and doesn't reach the
  // stored row.
  for (RewardInfo reward : Rewards()) {
    // A missing payload is logged and no more: the reward is still applied.
    if (!StarterEventManager::GetEventRewardPayloadInjector()->RequestAddPayload(reward, requester)) {
      kLog.Info("Did not find payload for reward type: " + reward.RewardType());
    }
    RewardSystem::RewardManager::ApplyReward(reward, analyticsCategories);
  }
  // Set before the event is raised, so listeners that ask CanClaim already get false.
  RewardClaimed = true;
  Gameplay::Events::EventFigures::CountTask();
  OnTaskStateUpdated.Raise();
}

void StarterEventTaskHandler::Describe(engine::TypeOf<StarterEventTaskHandler>& type) {
  type.Base<TaskHandler>()
      .Field("TaskId", &StarterEventTaskHandler::TaskId)
      .Field("RewardClaimed", &StarterEventTaskHandler::RewardClaimed)
      .Field("TaskActive", &StarterEventTaskHandler::TaskActive);
}

}  // namespace Zorv::StarterEvent
