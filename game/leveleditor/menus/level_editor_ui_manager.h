// Shows the menus that belong to the editor's input mode, and knows whether a screen covers the grid.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/leveleditor/input/level_editor_input_manager.h"

namespace LevelEditor {

class LevelEditorCreateMenu;
class LevelEditorOptionsDisplay;
class LevelEditorWallsMenu;

class LevelEditorUIManager : public engine::Component {
 public:
  static LevelEditorUIManager& Instance();

  // While one is open, keys and clicks are none of the grid's business.
  bool AnyScreensOpen() const { return currentScreensActive > 0; }
  void RegisterScreenOpen() { CountScreens(1); }
  void RegisterScreenClose() { CountScreens(-1); }

  static void Describe(engine::TypeOf<LevelEditorUIManager>& type);

 private:
  void WhenStarted() override;
  void ShowMenusOf(LevelEditorInputMode mode);
  void CountScreens(int change);

  engine::Ref<LevelEditorCreateMenu> createMenu;
  engine::Ref<LevelEditorOptionsDisplay> optionsMenu;
  engine::Ref<LevelEditorWallsMenu> wallsMenu;
  engine::SceneEvent<bool> onSetAnyScreensOpen;

  int currentScreensActive = 0;
};

}  // namespace LevelEditor
