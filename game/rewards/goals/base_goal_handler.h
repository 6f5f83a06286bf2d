// Base of the components that turn what the player does into goal progress.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/rewards/goals/data_goal_meta_data.h"
#include "game/rewards/goals/goal_type.h"

namespace Gameplay::Goals {

// TODO(rewards): there are no goals, and no handler that counts anything.
class BaseGoalHandler : public engine::Component {
 public:
  // With every counted activity, whatever the current goal: its type, target index, amount and details.
  static inline engine::StaticEvent<GoalType, int, float, std::vector<DataGoalMetaData>> OnAnyTrackedIncrement;
};

}  // namespace Gameplay::Goals
