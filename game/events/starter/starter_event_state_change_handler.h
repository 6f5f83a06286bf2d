// Turns the starter event's state into scene events.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/starter/starter_event_manager.h"

namespace Zorv::Conditions {

// Raises one of its two events when it starts, and at every update of the state.
class StarterEventStateChangeHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StarterEventStateChangeHandler>& type);

 private:
  void WhenStarted() override;
  void HandleState(StarterEvent::StarterEventState state) const;

  std::vector<StarterEvent::StarterEventState> validStates;
  engine::SceneEvent<> stateMatchEvent;
  engine::SceneEvent<> stateNotMatchEvent;
};

}  // namespace Zorv::Conditions
