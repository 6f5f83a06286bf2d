/*
 * Connects the editor's input to its menus and counts the open screens. At the start it subscribes
 * to mode changes, which show or hide the menus, and to the standard module's selection events,
 * which go straight to the options panel. Screens report their opening and closing separately, and
 * the count is turned into a single open-or-not event.
 */
#include "game/leveleditor/menus/level_editor_ui_manager.h"

#include "engine/types/describe.h"
#include "game/leveleditor/input/level_editor_standard_input_module.h"
#include "game/leveleditor/menus/level_editor_create_menu.h"
#include "game/leveleditor/menus/level_editor_options_display.h"
#include "game/leveleditor/menus/level_editor_walls_menu.h"
#include "game/leveleditor/one_in_scene.h"

namespace LevelEditor {

LevelEditorUIManager& LevelEditorUIManager::Instance() { return OneInScene<LevelEditorUIManager>(); }

void LevelEditorUIManager::WhenStarted() {
  LevelEditorInputManager& input = LevelEditorInputManager::Instance();
  input.onSetMode += {this, &LevelEditorUIManager::ShowMenusOf};
  auto* standard = dynamic_cast<LevelEditorStandardInputModule*>(input.GetModule(LevelEditorInputMode::Standard));
  // The mode subscription is already made, so without a standard module the menus still follow the
  // mode, but selections don't reach the panel.
  if (!standard) return;
  standard->onSelect += {optionsMenu, &LevelEditorOptionsDisplay::SelectObject};
  standard->onDeselect += {optionsMenu, &LevelEditorOptionsDisplay::SelectNone};
}

void LevelEditorUIManager::ShowMenusOf(LevelEditorInputMode mode) {
  createMenu->SetActive(mode == LevelEditorInputMode::Create);
  // Standard mode leaves the panel as it is, because selecting an object is what fills it.
  if (mode != LevelEditorInputMode::Standard) optionsMenu->SetActive(false);
  wallsMenu->SetActive(mode == LevelEditorInputMode::Walls);
}

void LevelEditorUIManager::CountScreens(int change) {
  currentScreensActive += change;
  // Raised after the change, so listeners get the new state. Closing one of two screens goes from
  // 2 to 1 and still reports true.
  onSetAnyScreensOpen.Raise(AnyScreensOpen());
}

void LevelEditorUIManager::Describe(engine::TypeOf<LevelEditorUIManager>& type) {
  type.Base<engine::Component>()
      .Field("createMenu", &LevelEditorUIManager::createMenu)
      .Field("optionsMenu", &LevelEditorUIManager::optionsMenu)
      .Field("wallsMenu", &LevelEditorUIManager::wallsMenu)
      .Field("onSetAnyScreensOpen", &LevelEditorUIManager::onSetAnyScreensOpen);
}
static const engine::Registered<LevelEditorUIManager> registered;

}  // namespace LevelEditor
