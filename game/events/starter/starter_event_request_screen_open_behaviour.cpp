/*
 * Makes the request for the starter event's screen usable from a scene, with the source as a field
 * and RequestOpen as an operation that raises the static event.
 */
#include "game/events/starter/starter_event_request_screen_open_behaviour.h"

#include "engine/types/describe.h"

namespace Game::UI {

void StarterEventRequestScreenOpenBehaviour::Describe(engine::TypeOf<StarterEventRequestScreenOpenBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("openSource", &StarterEventRequestScreenOpenBehaviour::openSource)
      .Operation("RequestOpen", &StarterEventRequestScreenOpenBehaviour::RequestOpen);
}
static const engine::Registered<StarterEventRequestScreenOpenBehaviour> starterEventRequestScreenOpenBehaviour;

}  // namespace Game::UI
