// The tasks of the day.
#pragma once

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::DailyTasks {

// TODO(events): no day has any.
class DailyTasksManager {
 public:
  // When the day's tasks were drawn or loaded.
  static inline engine::StaticEvent<> OnSetTasks;
  // With the task's index, whether it was the premium reward, and the reward.
  static inline engine::StaticEvent<int, bool, Castle::CastleReward> OnTaskClaimed;
};

}  // namespace Gameplay::DailyTasks
