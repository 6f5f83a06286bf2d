// The buttons that open and close game menus.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/ui/menus/dropdown_menu_type_category.h"

namespace engine {
class Label;
}

namespace Game::UI {

class GameMenu;

// Beside a Button: opens its menu, and shows whether something waits there.
class HudButton : public engine::Component {
 public:
  const std::string& MenuType() const { return menu.Value(); }
  void SetMenuType(std::string_view id) { menu.SetValue(id); }
  virtual void ButtonPressed();

  static void Describe(engine::TypeOf<HudButton>& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

  engine::Ref<GameMenu> gameMenu;

 private:
  DropdownMenuTypeCategory menu;
  engine::Ref<engine::Object> notificationPip;
  engine::Ref<engine::Label> notificationText;
};

// Also shows the time that its menu reports.
class TimerHudButton : public HudButton {
 public:
  static void Describe(engine::TypeOf<TimerHudButton>& type);

 protected:
  void EachFrame() override;

 private:
  engine::Ref<engine::Label> timerText;
};

// Beside a Button: closes the current menu.
class CloseMenuButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CloseMenuButton>& type);

 private:
  void WhenStarted() override;
};

}  // namespace Game::UI
