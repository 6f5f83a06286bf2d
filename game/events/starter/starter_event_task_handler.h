// One task of the first week: its progress, and whether it was claimed.
#pragma once

#include <optional>

#include "game/events/starter/starter_event_tables.h"
#include "game/rewards/requests/reward_payload_injector.h"
#include "game/rewards/tasks/task_handler.h"

namespace Zorv::StarterEvent {

class StarterEventTaskHandler : public TaskSystem::TaskHandler {
 public:
  StarterEventTaskHandler() = default;
  explicit StarterEventTaskHandler(const ::Data::DataStarterEventTask& row);

  // The row with its id. One that was tracking when it was saved counts again from here on.
  void SetData(const ::Data::DataStarterEventTask& row);
  // What was done, or collected, for a task that the game no longer has counts for this one.
  void TakeOver(const StarterEventTaskHandler& former);
  // Begins to count, unless it does already.
  void Track();
  // Called when its day has come.
  void SetTaskActive(bool active);

  // Hands out both rewards, once.
  void RequestClaim(const RewardSystem::RewardRequesterInfo* requester,
                    const std::vector<std::string>& analyticsCategories);
  bool CanClaim() const { return taskData && TaskActive && !RewardClaimed && Complete(); }

  // A saved task whose row is gone has none of these, and can't be claimed.
  int Day() const { return taskData ? taskData->day : 0; }
  int Order() const { return taskData ? taskData->order : 0; }
  bool TrackBeforeUnlock() const { return taskData && taskData->trackBeforeUnlock; }
  std::vector<RewardSystem::RewardInfo> Rewards();

  std::string TaskId;
  bool RewardClaimed = false;
  bool TaskActive = false;

  static void Describe(engine::TypeOf<StarterEventTaskHandler>& type);

 private:
  std::optional<::Data::DataStarterEventTask> taskData;
  bool isListening = false;
};

}  // namespace Zorv::StarterEvent
