// The goal that the player is working on.
#pragma once

#include "engine/base/event.h"
#include "game/rewards/goals/goal_type.h"

namespace Gameplay::Goals {

// TODO(rewards): there is never one.
class GoalSystem {
 public:
  static GoalType CurrentGoalType() { return GoalType::None; }
  // What the goal is about: for an upgrade, the product's index.
  static int CurrentGoalId() { return 0; }

  static inline engine::StaticEvent<> OnGoalSet;
};

}  // namespace Gameplay::Goals
