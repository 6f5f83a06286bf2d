// Only gives its object a class to be found by.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

class WithdrawScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<WithdrawScreen>& type);
};

}  // namespace Game::UI
