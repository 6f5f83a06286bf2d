// Which of the big panels behind the HUD buttons is open.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Game::UI {

// It has no menus to show yet: it only keeps the id of the current one, and a transition ends as soon as it is
// announced.
class GameMenuController : public engine::Component {
 public:
  // None in a scene without menus.
  static engine::Ref<GameMenuController> Instance() { return state->instance; }

  // Empty while no menu is open.
  const std::string& GetCurrentMenu() const { return currentMenu; }
  bool IsAnimating() const { return isTransitioning; }

  // Both answer whether they did. Opening the menu that is open closes it.
  bool OpenMenu(const std::string& menuType);
  bool CloseCurrentMenu();

  // With the menu's id, when its transition starts. A closing menu is still the current one.
  static engine::Event<std::string>& MenuOpened() { return state->menuOpened; }
  static engine::Event<std::string>& MenuClosed() { return state->menuClosed; }

  static void Describe(engine::TypeOf<GameMenuController>& type);

 private:
  void WhenCreated() override { state->instance = this; }
  void RunTransition(const engine::Event<std::string>& started);

  std::string currentMenu;
  bool isTransitioning = false;

  struct State {
    engine::Ref<GameMenuController> instance;
    engine::Event<std::string> menuOpened;
    engine::Event<std::string> menuClosed;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::UI
