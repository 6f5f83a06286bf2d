/*
 * Turns the end of a screen's way out into a static event with the screen's id, so listeners need
 * no reference to the screen itself.
 */
#include "game/ui/services/notify_screen_close_behaviour.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

void NotifyScreenCloseBehaviour::WhenStarted() {
  // The object must carry a UiScreen. Closings are heard from this start onwards.
  auto& screen = Owner().Require<Zorv::UI::UiScreen>();
  screen.screenTransitionOutCompleteAction += {this, &NotifyScreenCloseBehaviour::OnScreenClose};
}

// OnScreenClose is also an operation, so scene data can call it by name.
void NotifyScreenCloseBehaviour::Describe(engine::TypeOf<NotifyScreenCloseBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("screenId", &NotifyScreenCloseBehaviour::screenId)
      .Operation("OnScreenClose", &NotifyScreenCloseBehaviour::OnScreenClose);
}
static const engine::Registered<NotifyScreenCloseBehaviour> registered;

}  // namespace Game::UI
