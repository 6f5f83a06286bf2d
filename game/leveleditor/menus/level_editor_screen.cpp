/*
 * Turns the display and hide callbacks into one opening and one closing told to
 * LevelEditorUIManager.
 */
#include "game/leveleditor/menus/level_editor_screen.h"

#include "engine/types/describe.h"
#include "game/leveleditor/menus/level_editor_ui_manager.h"

namespace LevelEditor {

void LevelEditorScreen::SetCounted(bool value) {
  // A repeated display or hide stops here; counting it twice would leave the manager's tally
  // wrong.
  if (std::exchange(isCounted, value) == value) return;
  LevelEditorUIManager& ui = LevelEditorUIManager::Instance();
  value ? ui.RegisterScreenOpen() : ui.RegisterScreenClose();
}

void LevelEditorScreen::Describe(engine::TypeOf<LevelEditorScreen>& type) {
  type.Base<UiScreen>().Operation("Open", &LevelEditorScreen::Open).Operation("Close", &LevelEditorScreen::Close);
}
static const engine::Registered<LevelEditorScreen> registered;

}  // namespace LevelEditor
