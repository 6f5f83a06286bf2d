// The event of a new player's first days: each brings its own tasks, and their points climb a ladder of rewards.
#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "game/events/starter/starter_event_rewards_ladder.h"
#include "game/events/starter/starter_event_task_handler.h"

namespace Zorv::StarterEvent {

// After the last day it is concluded until the player has collected what was left. An inactive one never comes back.
enum class StarterEventState { Pending, Active, Concluded, Inactive };

// It begins once a player, when its condition holds and the remote switch is on.
class StarterEventManager {
 public:
  using Tasks = std::vector<std::shared_ptr<StarterEventTaskHandler>>;

  static StarterEventState CurrentStarterEventState();
  static const std::string& EventStartConditionID();

  // From 1, and beyond the last when that has passed. A day begins at the hour at which the event began.
  static int CurrentDay();
  static int ClampedCurrentDay();
  static int EventDuration();
  static engine::DateTime EventEndTime();
  static engine::DateTime CurrentTime();
  // Negative once it has begun.
  static engine::TimeSpan GetTimeUntilDay(int day);

  static const Tasks& EventTasks();
  // In their order.
  static Tasks GetTaskHandlersForDay(int day);
  static Tasks GetAllClaimableTasks();
  static bool DoesDayHaveClaimableTasks(int day);
  static StarterEventRewardsLadder& RewardsLadder();

  // What all tasks and rungs still owe, added up for each kind of reward.
  static std::vector<RewardSystem::RewardInfo> GetAllUnclaimedRewards();
  static bool HasAnyClaimableRewards();
  // Ends a concluded event for good.
  static void ClaimAllUnclaimedRewards(const RewardSystem::RewardRequesterInfo* requester,
                                       const std::vector<std::string>& analyticsCategories);
  static RewardSystem::RewardPayloadInjector* GetEventRewardPayloadInjector();

  static inline engine::StaticEvent<> OnStartEvent;
  static inline engine::StaticEvent<> OnConcludedEvent;
  static inline engine::StaticEvent<> OnNewDayStarted;
  static inline engine::StaticEvent<> OnAnyTaskStateUpdated;
  // After each change, and once the saved values have been read.
  static inline engine::StaticEvent<StarterEventState> OnEventStateUpdated;
  // Both each second, with the seconds to the next day and to the end.
  static inline engine::StaticEvent<int> OnDayCountdownSecondsUpdated;
  static inline engine::StaticEvent<int> OnEventCountdownSecondsUpdated;

  static void Initialize();
};

}  // namespace Zorv::StarterEvent
