// The running total of everything that the goal system ever counted.
#pragma once

#include "engine/base/event.h"
#include "game/goals/goal_type.h"

namespace Gameplay::Stats {

class StatManager {
 public:
  static double GetStatValue(Goals::GoalType goalType);
  // With the new total.
  static inline engine::StaticEvent<Goals::GoalType, double> OnStatUpdated;

  static void Initialise();

 private:
  static void AnyTrackedIncrement(Goals::GoalType goalType, float amount);
};

}  // namespace Gameplay::Stats
