// Takes the mine's whole HUD off the screen, for whatever lays its own over the floor.
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/ui/hud/attention.h"

namespace Game::UI {

// What is in the HUD goes on meanwhile: its counters count, and its listeners hear. But no lesson and no bubble speaks,
// since what they are about is out of sight.
class HudSwitch : public engine::Component {
 public:
  void SetShown(bool isShown) {
    auto& group = Owner().Require<engine::CanvasGroup>();
    group.SetOpacity(isShown ? 1 : 0);
    group.SetBlocksInput(isShown);
    isShown ? Attention::Withdraw(*this) : Attention::Ask(*this, Weight::Guide);
  }

  static void Describe(engine::TypeOf<HudSwitch>& type) {
    type.Base<engine::Component>().Operation("SetShown", &HudSwitch::SetShown);
  }

 private:
  void WhenDisabled() override { Attention::Withdraw(*this); }
};
static const engine::Registered<HudSwitch> registered;

}  // namespace Game::UI
