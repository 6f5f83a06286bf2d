// What follows the pointer while an object is being placed, and shows whether it may stand there.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

class LevelEditorCursorPreview : public engine::Component {
 public:
  // Whether the cells suited it at the last look.
  bool Validate() const { return currentlyValid; }
  // Asks the checkers below it again.
  void Revalidate();
  void Move(LevelEditorCoordinate cell);
  // Does nothing for an object that can't be turned.
  void SetRotation(float degrees);
  bool CanBeTurned() const { return canBeTurned; }

  static void Describe(engine::TypeOf<LevelEditorCursorPreview>& type);

 private:
  engine::SceneEvent<bool> onSetValid;
  bool canBeTurned = true;
  bool currentlyValid = false;
};

}  // namespace LevelEditor
