/*
 * The behaviour that menus share: a menu marks itself open, asks the controller for its backing,
 * and rests the main camera while it covers the whole screen.
 */
#include "game/ui/menus/game_menu.h"

#include "engine/draw/camera.h"
#include "engine/types/describe.h"
#include "game/ui/menus/game_menu_controller.h"

namespace Game::UI {

void GameMenu::Close() { GameMenuController::Instance()->CloseCurrentMenu(); }

void GameMenu::OnOpen() {
  IsOpen = true;
  GameMenuController::Instance()->ShowDarkenedBacking(ShowDarkenedBacking);
}

// Does nothing unless the menu is fullscreen and the setting is on. The camera goes off only once
// the opening has ended and returns as the close begins, so the scene is drawn behind a moving
// menu.
void GameMenu::SetCameraBehind(bool enabled) const {
  if (OverlayType != MenuOverlayType::Fullscreen || !Zorv::UI::UISettings::Settings().OptimiseFullscreens) return;
  if (engine::Camera* camera = GameMenuController::Instance()->MainCamera()) camera->SetEnabled(enabled);
}

void GameMenu::Describe(engine::TypeOf<GameMenu>& type) {
  type.Base<engine::Component>()
      .Field("menuTypeId", &GameMenu::menuTypeId)
      .Field("TransitionType", &GameMenu::TransitionType)
      .Field("OverlayType", &GameMenu::OverlayType)
      .Field("ShowDarkenedBacking", &GameMenu::ShowDarkenedBacking)
      .Operation("Close", &GameMenu::Close)
      .Operation("UpdateVisuals", &GameMenu::UpdateVisuals);
}
static const engine::Registered<GameMenu> registered;

}  // namespace Game::UI
