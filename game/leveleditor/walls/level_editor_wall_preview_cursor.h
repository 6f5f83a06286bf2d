// A tile that shows where a wall is about to be drawn, and whether it may stand there.
#pragma once

#include <vector>

#include "engine/scene/scene_event.h"
#include "game/leveleditor/validation/level_editor_validation_checker.h"

namespace LevelEditor {

class LevelEditorWallPreviewCursor : public LevelEditorValidationChecker {
 public:
  void SetActive(bool active);
  // Shows it there.
  void SetCoordinate(LevelEditorCoordinate cell);
  // Adds its cell, if it is shown and valid.
  void CompileValidCoordinates(std::vector<LevelEditorCoordinate>& coordinates) const;

  static void Describe(engine::TypeOf<LevelEditorWallPreviewCursor>& type);

 private:
  engine::SceneEvent<bool> onSetValid;
  LevelEditorCoordinate coord;
  bool isValid = false;
  bool isActive = false;
};

}  // namespace LevelEditor
