// Parts of a task's row that follow its state, its rewards or its goal. They stand anywhere below the row.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/dailytasks/daily_tasks_manager.h"

namespace Gameplay::DailyTasks {

// SetState does the matching and a subclass only says what being valid changes, so a new kind of
// part needs just SetActive.
class DailyTaskStateConditionalBehaviour : public engine::Component {
 public:
  void SetState(DailyTaskState state);

  static void Describe(engine::TypeOf<DailyTaskStateConditionalBehaviour>& type);

 private:
  // Called at every SetState, even when the answer is the same as before, so an override must bear
  // repeats.
  virtual void SetActive(bool isValid) = 0;

  std::vector<DailyTaskState> validStates;
};

class DailyTaskRewardStateConditionalBehaviour : public engine::Component {
 public:
  void SetClaimed(bool premium, bool claimed) const;

  static void Describe(engine::TypeOf<DailyTaskRewardStateConditionalBehaviour>& type);

 private:
  // Picks the track whose claims this part follows; unless set, that is the one that isn't
  // premium.
  bool isPremium = false;
  engine::SceneEvent<bool> onSetClaimed;
};

class DailyTasksGoalDependentBehaviour : public engine::Component {
 public:
  void SetGoal(Goals::GoalType type);

  static void Describe(engine::TypeOf<DailyTasksGoalDependentBehaviour>& type);

 private:
  virtual void SetActive(bool isValid) = 0;

  // Several goal types can share one part, while an empty list fits none.
  std::vector<Goals::GoalType> validTypes;
};

}  // namespace Gameplay::DailyTasks
