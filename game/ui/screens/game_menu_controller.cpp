/*
 * Keeps the current menu's id and announces its changes. While handlers run, isTransitioning makes
 * their own calls to open or close return false.
 */
#include "game/ui/screens/game_menu_controller.h"

#include "engine/types/describe.h"

namespace Game::UI {

bool GameMenuController::OpenMenu(const std::string& menuType) {
  if (isTransitioning) return false;
  // Noted first, because closing clears the id. With "shop" open, asking for "shop" only closes
  // it, while "map" closes it and then opens.
  const bool wasOpen = currentMenu == menuType;
  CloseCurrentMenu();
  if (wasOpen) return false;
  currentMenu = menuType;
  RunTransition(MenuOpened());
  return true;
}

bool GameMenuController::CloseCurrentMenu() {
  if (currentMenu.empty() || isTransitioning) return false;
  RunTransition(MenuClosed());
  currentMenu.clear();
  return true;
}

void GameMenuController::RunTransition(const engine::Event<std::string>& started) {
  isTransitioning = true;
  started.RaiseGuarded(currentMenu);
  isTransitioning = false;
}

void GameMenuController::Describe(engine::TypeOf<GameMenuController>& type) { type.Base<engine::Component>(); }
static const engine::Registered<GameMenuController> registered;

}  // namespace Game::UI
