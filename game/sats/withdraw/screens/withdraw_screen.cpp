// Only gives its object a class to be found by.
#include "engine/types/describe.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

class WithdrawScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<WithdrawScreen>& type) { type.Base<UiScreen>(); }
};
static const engine::Registered<WithdrawScreen> withdrawScreen;

}  // namespace Game::UI
