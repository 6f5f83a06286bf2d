// Turns the starter event's state into scene events.
#include <algorithm>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/starter/starter_event_manager.h"

namespace Zorv::Conditions {

using StarterEvent::StarterEventManager;

// Raises one of its two events when it starts, and at every update of the state.
class StarterEventStateChangeHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StarterEventStateChangeHandler>& type) {
    type.Base<engine::Component>()
        .Field("validStates", &StarterEventStateChangeHandler::validStates)
        .Field("stateMatchEvent", &StarterEventStateChangeHandler::stateMatchEvent)
        .Field("stateNotMatchEvent", &StarterEventStateChangeHandler::stateNotMatchEvent);
  }

 private:
  void WhenStarted() override {
    // Handled once by hand, because the subscription only hears of later updates and the scene
    // would otherwise stay without an event until the next one.
    HandleState(StarterEventManager::CurrentStarterEventState());
    StarterEventManager::OnEventStateUpdated() += {this, &StarterEventStateChangeHandler::HandleState};
  }
  // Raises exactly one of the two events per call, even if the state is the same as before, so
  // whatever listens must bear repeats. With validStates holding only Pending, Pending raises
  // stateMatchEvent and the rest raise stateNotMatchEvent.
  void HandleState(StarterEvent::StarterEventState state) const {
    (std::ranges::count(validStates, state) > 0 ? stateMatchEvent : stateNotMatchEvent).Raise();
  }

  // An empty list matches no state. A state listed twice still raises the event once, as only a
  // count above zero matters.
  std::vector<StarterEvent::StarterEventState> validStates;
  engine::SceneEvent<> stateMatchEvent;
  engine::SceneEvent<> stateNotMatchEvent;
};
static const engine::Registered<StarterEventStateChangeHandler> registered;

}  // namespace Zorv::Conditions
