// Makes a UiScreen of one of the hub's displays: the back key, the order in front, and whoever waits for a clear view.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace Zorv::EarningHub::UI {

class EarnHubDisplay;

// It follows the display on its own object, and whoever closes the screen closes the display.
class EarnHubScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<EarnHubScreen>& type);

 protected:
  void WhenCreated() override;
  void OnHide() override;

 private:
  void OnOpenStarted();
  void Close();

  engine::Ref<EarnHubDisplay> display;
  bool isKnown = false;
};

}  // namespace Zorv::EarningHub::UI
