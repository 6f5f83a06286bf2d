// Takes the mine's whole HUD off the screen, for whatever lays its own over the floor.
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"

namespace Game::UI {

// What is in the HUD goes on meanwhile: its counters count, and its listeners hear.
class HudSwitch : public engine::Component {
 public:
  void SetShown(bool isShown) {
    auto& group = Owner().Require<engine::CanvasGroup>();
    group.SetOpacity(isShown ? 1 : 0);
    group.SetBlocksInput(isShown);
  }

  static void Describe(engine::TypeOf<HudSwitch>& type) {
    type.Base<engine::Component>().Operation("SetShown", &HudSwitch::SetShown);
  }
};
static const engine::Registered<HudSwitch> registered;

}  // namespace Game::UI
