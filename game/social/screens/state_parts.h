// What shows and hides parts of the friend's screens, and of the league's, by the state that things are in.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"

namespace Game::Social {

// Tells its scene whether the state is one of some, and a condition holds.
template <class State>
class StateHandler : public engine::Component {
  using Conditions = Zorv::Conditions::ConditionManager;

 public:
  bool CanBeEnabled() const { return !requireCondition || Conditions::IsConditionEnabled(conditionId); }

  static void Describe(engine::TypeOf<StateHandler>& type) {
    type.template Base<engine::Component>()
        .Field("validStates", &StateHandler::validStates)
        .Field("triggerOnStart", &StateHandler::triggerOnStart)
        .Field("requireCondition", &StateHandler::requireCondition)
        .Field("conditionId", &StateHandler::conditionId)
        .Field("onSetActive", &StateHandler::onSetActive)
        .Field("onSetInactive", &StateHandler::onSetInactive);
  }

 protected:
  explicit StateHandler(std::string conditionId) : conditionId(std::move(conditionId)) {}

  void Evaluate(State state) const {
    const bool isValid = CanBeEnabled() && std::ranges::count(validStates, state) > 0;
    (isValid ? onSetActive : onSetInactive).Raise();
  }

 private:
  virtual State CurrentState() const = 0;
  // Lets each change call Evaluate.
  virtual void FollowState() = 0;

  void WhenStarted() override {
    FollowState();
    Conditions::SubscribeToConditionEnableStateChange(conditionId, {this, [this](bool) { Evaluate(CurrentState()); }});
    if (triggerOnStart) Evaluate(CurrentState());
  }

  std::vector<State> validStates;
  bool triggerOnStart = true;
  bool requireCondition = true;
  std::string conditionId;
  engine::SceneEvent<> onSetActive;
  engine::SceneEvent<> onSetInactive;
};

}  // namespace Game::Social
