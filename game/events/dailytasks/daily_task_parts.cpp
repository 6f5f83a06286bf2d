/*
 * Lets parts of a daily task's row react to its state, its claimed rewards or its goal. The state
 * and goal bases look up the value they are told in a list set in the scene, and pass the answer
 * to a virtual SetActive. The classes at the end decide what that means: raising an event or
 * switching their own object. The reward part has no such split and raises its event directly.
 */
#include "game/events/dailytasks/daily_task_parts.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Gameplay::DailyTasks {

void DailyTaskStateConditionalBehaviour::SetState(DailyTaskState state) {
  // An empty list matches no state, so such a part is told false each time.
  SetActive(std::ranges::find(validStates, state) != validStates.end());
}

// The base is abstract and so isn't registered itself. The concrete parts below take over its
// field through Base.
void DailyTaskStateConditionalBehaviour::Describe(engine::TypeOf<DailyTaskStateConditionalBehaviour>& type) {
  type.Base<engine::Component>().Field("validStates", &DailyTaskStateConditionalBehaviour::validStates);
}

void DailyTaskRewardStateConditionalBehaviour::SetClaimed(bool premium, bool claimed) const {
  // A part hears of both tracks and answers only for its own. News of the other track raises
  // nothing, so what it last showed stands.
  if (premium == isPremium) onSetClaimed.Raise(claimed);
}

void DailyTaskRewardStateConditionalBehaviour::Describe(
    engine::TypeOf<DailyTaskRewardStateConditionalBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("isPremium", &DailyTaskRewardStateConditionalBehaviour::isPremium)
      .Field("onSetClaimed", &DailyTaskRewardStateConditionalBehaviour::onSetClaimed);
}
static const engine::Registered<DailyTaskRewardStateConditionalBehaviour> rewardStatePart;

void DailyTasksGoalDependentBehaviour::SetGoal(Goals::GoalType type) {
  SetActive(std::ranges::find(validTypes, type) != validTypes.end());
}

void DailyTasksGoalDependentBehaviour::Describe(engine::TypeOf<DailyTasksGoalDependentBehaviour>& type) {
  type.Base<engine::Component>().Field("validTypes", &DailyTasksGoalDependentBehaviour::validTypes);
}

namespace {

// Passes on false as well as true, so listeners in the scene can also undo what they did for an
// earlier state.
class DailyTaskStateConditionalEvent : public DailyTaskStateConditionalBehaviour {
 public:
  static void Describe(engine::TypeOf<DailyTaskStateConditionalEvent>& type) {
    type.Base<DailyTaskStateConditionalBehaviour>().Field("onSetActive", &DailyTaskStateConditionalEvent::onSetActive);
  }

 private:
  void SetActive(bool isValid) override { onSetActive.Raise(isValid); }

  engine::SceneEvent<bool> onSetActive;
};
const engine::Registered<DailyTaskStateConditionalEvent> stateEvent;

class DailyTaskStateConditionalObject : public DailyTaskStateConditionalBehaviour {
 public:
  static void Describe(engine::TypeOf<DailyTaskStateConditionalObject>& type) {
    type.Base<DailyTaskStateConditionalBehaviour>();
  }

 private:
  // This switches off the very object the part sits on, so whoever calls SetState must reach
  // inactive objects too, or a later state couldn't bring it back.
  void SetActive(bool isValid) override { Owner().SetActive(isValid); }
};
const engine::Registered<DailyTaskStateConditionalObject> stateObject;

class DailyTasksGoalDependentObject : public DailyTasksGoalDependentBehaviour {
 public:
  static void Describe(engine::TypeOf<DailyTasksGoalDependentObject>& type) {
    type.Base<DailyTasksGoalDependentBehaviour>();
  }

 private:
  // As with the state object, SetGoal must still reach this part after it has switched its object
  // off.
  void SetActive(bool isValid) override { Owner().SetActive(isValid); }
};
const engine::Registered<DailyTasksGoalDependentObject> goalObject;

}  // namespace
}  // namespace Gameplay::DailyTasks
