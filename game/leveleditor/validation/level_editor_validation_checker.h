// A point on an object that is being placed: it asks something of the cell under it.
#pragma once

#include "engine/scene/component.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

class LevelEditorValidationChecker : public engine::Component {
 public:
  LevelEditorCoordinate Coordinate() const;
  bool IsValid() const;

  static void Describe(engine::TypeOf<LevelEditorValidationChecker>& type);

 private:
  LevelEditorGridValidationType validationType = LevelEditorGridValidationType::None;
};

}  // namespace LevelEditor
