// The menu of the shapes in which walls can be drawn.
#pragma once

#include <string>
#include <vector>

#include "engine/draw/sprite.h"
#include "game/leveleditor/walls/level_editor_wall_input_module.h"

namespace engine {
class Image;
}

namespace LevelEditor {

class LevelEditorWallsDrawOption : public engine::Component {
 public:
  using ChoiceHandler = engine::Action<LevelEditorWallDrawMode, std::string>;

  void Initialise(ChoiceHandler handler);
  void Select();
  // Marks it when the mode is its own, and answers whether it is.
  bool SetActive(LevelEditorWallDrawMode currentMode);
  // In the player's language.
  std::string DisplayName() const;

  static void Describe(engine::TypeOf<LevelEditorWallsDrawOption>& type);

 private:
  LevelEditorWallDrawMode drawMode = LevelEditorWallDrawMode::Single;
  std::string drawModeName;
  std::shared_ptr<engine::Sprite> activeBack;
  std::shared_ptr<engine::Sprite> inactiveBack;
  engine::Ref<engine::Image> background;
  engine::SceneEvent<std::string> onSetDrawModeName;

  ChoiceHandler onSelect;
};

class LevelEditorWallsMenu : public engine::Component {
 public:
  void SetActive(bool active);
  void SelectMode(LevelEditorWallDrawMode mode, const std::string& displayName);
  void Close();

  static void Describe(engine::TypeOf<LevelEditorWallsMenu>& type);

 private:
  void Tell(LevelEditorWallDrawMode mode, const std::string& displayName);

  std::vector<engine::Ref<LevelEditorWallsDrawOption>> options;
  engine::SceneEvent<std::string> onSetDisplayName;
  engine::SceneEvent<bool> onSetCanDragView;  // The other shapes need the drag for themselves.

  bool setup = false;
  engine::Ref<LevelEditorWallInputModule> wallInputModule;
};

}  // namespace LevelEditor
