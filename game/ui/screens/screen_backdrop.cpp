// Lets a tap beside a screen close it, if the back key would.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/pointer_handlers.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::UI {

class ScreenBackdrop : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<ScreenBackdrop>& type) { type.Base<engine::Component>(); }

 private:
  // Not on the way in: a hasty tap would close what has just been opened.
  void WhenClicked(const engine::PointerEvent& /*event*/) override {
    UiScreen* screen = Owner().GetAbove<UiScreen>();
    if (screen && screen->AndroidBackButtonCloses() && !screen->IsTransitioning()) screen->HideEventFriendly();
  }
};
static const engine::Registered<ScreenBackdrop> registered;

}  // namespace Zorv::UI
