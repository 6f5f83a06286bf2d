/*
 * Compares the event's state with a list set in the scene and raises one of two scene events. The
 * state is read once at the start and after that comes from the manager's update event; both paths
 * end in HandleState.
 */
#include "game/events/starter/starter_event_state_change_handler.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Zorv::Conditions {

using StarterEvent::StarterEventManager;

void StarterEventStateChangeHandler::WhenStarted() {
  // The update event tells only of later updates, so without this call a scene that loads in
  // mid-event would raise nothing until the next one.
  HandleState(StarterEventManager::CurrentStarterEventState());
  StarterEventManager::OnEventStateUpdated() += {this, &StarterEventStateChangeHandler::HandleState};
}

// An empty list matches no state. The outcome is raised again even if it hasn't changed, so
// whatever the scene attaches must bear repeats.
void StarterEventStateChangeHandler::HandleState(StarterEvent::StarterEventState state) const {
  (std::ranges::count(validStates, state) > 0 ? stateMatchEvent : stateNotMatchEvent).Raise();
}

void StarterEventStateChangeHandler::Describe(engine::TypeOf<StarterEventStateChangeHandler>& type) {
  type.Base<engine::Component>()
      .Field("validStates", &StarterEventStateChangeHandler::validStates)
      .Field("stateMatchEvent", &StarterEventStateChangeHandler::stateMatchEvent)
      .Field("stateNotMatchEvent", &StarterEventStateChangeHandler::stateNotMatchEvent);
}
static const engine::Registered<StarterEventStateChangeHandler> registered;

}  // namespace Zorv::Conditions
