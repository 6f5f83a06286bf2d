/*
 * Chooses between two events by a remote bool, through one method that serves the start, later
 * changes and calls from the scene.
 */
#include "game/ui/parts/triggers/general_ab_handler.h"

#include "engine/types/describe.h"

namespace Game::UI {

void GeneralABHandler::WhenStarted() {
  abBool.SubscribeToValueChangeDetection({this, &GeneralABHandler::ProcessABEvents});
  // Raises the event for the value held at the start: true picks AGroupEvent, false BGroupEvent.
  ProcessABEvents();
}

void GeneralABHandler::Describe(engine::TypeOf<GeneralABHandler>& type) {
  type.Base<engine::Component>()
      .Field("abBool", &GeneralABHandler::abBool)
      .Field("AGroupEvent", &GeneralABHandler::AGroupEvent)
      .Field("BGroupEvent", &GeneralABHandler::BGroupEvent)
      .Operation("ProcessABEvents", &GeneralABHandler::ProcessABEvents);
}
static const engine::Registered<GeneralABHandler> generalABHandler;

}  // namespace Game::UI
