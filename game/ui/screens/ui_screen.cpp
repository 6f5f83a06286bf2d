#include "game/ui/screens/ui_screen.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::UI {

void UiScreen::Display(bool /*instant*/) { Owner().SetActive(true); }
void UiScreen::Hide(bool /*instant*/) { Owner().SetActive(false); }

void UiScreen::Describe(engine::TypeOf<UiScreen>& type) {
  type.Base<engine::Component>()
      .Operation("DisplayEventFriendly", [](UiScreen& screen) { screen.Display(false); })
      .Operation("HideEventFriendly", [](UiScreen& screen) { screen.Hide(false); });
}
static const engine::Registered<UiScreen> registered;

}  // namespace Zorv::UI
