// The running total of everything that the goal system ever counted.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"
#include "game/rewards/goals/goal_type.h"

namespace Gameplay::Stats {

class StatManager {
 public:
  static double GetStatValue(Goals::GoalType goalType);
  // With the new total.
  static engine::Event<Goals::GoalType, double>& OnStatUpdated();

  static void Initialise();
  static void Describe(engine::TypeOf<StatManager>& type);

 private:
  static void AnyTrackedIncrement(Goals::GoalType goalType, float amount);

  struct State;
  static engine::Static<State> state;
};

}  // namespace Gameplay::Stats
