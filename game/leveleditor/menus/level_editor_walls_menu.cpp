/*
 * Lets the player choose a wall shape and keeps the options, the wall input module and the menu's
 * label in agreement. The module holds the chosen mode; each time the menu is shown it is read
 * from there. A chosen option calls back into SelectMode, which writes the mode to the module,
 * marks the options and raises the display events.
 */
#include "game/leveleditor/menus/level_editor_walls_menu.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/image.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

namespace LevelEditor {

using namespace engine;

// Must run before Select, which calls the stored handler. The name is raised here once, while
// DisplayName looks it up anew at each call.
void LevelEditorWallsDrawOption::Initialise(ChoiceHandler handler) {
  onSelect = std::move(handler);
  onSetDrawModeName.Raise(DisplayName());
}

void LevelEditorWallsDrawOption::Select() { onSelect(drawMode, DisplayName()); }

bool LevelEditorWallsDrawOption::SetActive(LevelEditorWallDrawMode currentMode) {
  const bool isChosen = drawMode == currentMode;
  background->SetSprite(isChosen ? activeBack : inactiveBack);
  return isChosen;
}

std::string LevelEditorWallsDrawOption::DisplayName() const {
  return Zorv::Localization::LocalizationManager::GetText(drawModeName);
}

void LevelEditorWallsDrawOption::Describe(TypeOf<LevelEditorWallsDrawOption>& type) {
  using Self = LevelEditorWallsDrawOption;
  type.Base<Component>()
      .Field("drawMode", &Self::drawMode)
      .Field("drawModeName", &Self::drawModeName, Zorv::Localization::SearchLocalizationLocId())
      .Field("activeBack", &Self::activeBack)
      .Field("inactiveBack", &Self::inactiveBack)
      .Field("background", &Self::background)
      .Field("onSetDrawModeName", &Self::onSetDrawModeName)
      .Operation("Select", &Self::Select);
}
static const Registered<LevelEditorWallsDrawOption> option;

void LevelEditorWallsMenu::SetActive(bool active) {
  Owner().SetActive(active);
  if (!active) return;
  // The setup waits for the first showing. If the wall module isn't found, the flag stays false
  // and the next showing tries again.
  if (!setup) {
    LevelEditorBaseInputModule* module = LevelEditorInputManager::Instance().GetModule(LevelEditorInputMode::Walls);
    wallInputModule = dynamic_cast<LevelEditorWallInputModule*>(module);
    if (!wallInputModule) return;
    for (const auto& option : options) option->Initialise({this, &LevelEditorWallsMenu::SelectMode});
    setup = true;
  }
  const LevelEditorWallDrawMode mode = wallInputModule->DrawMode();
  // The enum's own name is the fallback when no option stands for the current mode.
  std::string displayName(EnumName(mode));
  for (const auto& option : options) {
    // The loop runs to the end even after a match, because the options that don't match need their
    // inactive background. If two share the mode, the later one's name is shown.
    if (option->SetActive(mode)) displayName = option->DisplayName();
  }
  Tell(mode, displayName);
}

void LevelEditorWallsMenu::SelectMode(LevelEditorWallDrawMode mode, const std::string& displayName) {
  // Relies on the module found in SetActive; the options get their handler only after that
  // succeeded.
  wallInputModule->SetDrawMode(mode);
  for (const auto& option : options) option->SetActive(mode);
  Tell(mode, displayName);
}

void LevelEditorWallsMenu::Tell(LevelEditorWallDrawMode mode, const std::string& displayName) {
  onSetDisplayName.Raise(displayName);
  onSetCanDragView.Raise(mode == LevelEditorWallDrawMode::Single);
}

void LevelEditorWallsMenu::Close() {
  // Asks for the standard mode instead of hiding itself; LevelEditorUIManager hides this menu when
  // it hears of a mode other than Walls.
  LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Standard);
}

void LevelEditorWallsMenu::Describe(TypeOf<LevelEditorWallsMenu>& type) {
  type.Base<Component>()
      .Field("options", &LevelEditorWallsMenu::options)
      .Field("onSetDisplayName", &LevelEditorWallsMenu::onSetDisplayName)
      .Field("onSetCanDragView", &LevelEditorWallsMenu::onSetCanDragView)
      .Operation("Close", &LevelEditorWallsMenu::Close);
}
static const Registered<LevelEditorWallsMenu> menu;

}  // namespace LevelEditor
