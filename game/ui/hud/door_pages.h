// A door's screen in which each entry is a page, with a tab to turn to it.
#pragma once

#include <string>

#include "game/ui/hud/doors.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

// A page is the child of `pages` that is named like its DoorEntry. It is on while it is open, and only then.
class DoorPagesScreen : public Zorv::UI::UiScreen {
 public:
  // Also opens the screen.
  void Open(const std::string& page);
  const std::string& Page() const { return current; }
  static inline engine::StaticEvent<std::string> OnPageOpened;

  static void Describe(engine::TypeOf<DoorPagesScreen>& type);

 private:
  void WhenStarted() override;
  void OnDisplay() override;
  void OnDoorChanged(Door changed);
  void Refresh();

  Door door = Door::Tasks;
  engine::Ref<engine::Object> pages;
  engine::Ref<engine::Object> tabs;  // Off while there is one page.
  std::string current;
};

}  // namespace Game::UI
