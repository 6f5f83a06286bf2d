// Asks the interface to point the player at the current goal.
#pragma once

#include "engine/base/event.h"
#include "game/rewards/goals/goal_type.h"

namespace Gameplay::Goals {

// TODO(rewards): it never does.
class GoalPromptManager {
 public:
  // With the index of what the goal is about.
  static inline engine::StaticEvent<GoalType, int> OnPromptMission;
  static inline engine::StaticEvent<> OnClearMissionPrompt;
};

}  // namespace Gameplay::Goals
