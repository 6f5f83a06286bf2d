/*
 * Tests the cell nearest to this point against the kind of validation set for it. Nothing is
 * stored: cell and answer are worked out at each call, so they follow the object as it moves or
 * turns.
 */
#include "game/leveleditor/validation/level_editor_validation_checker.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"

namespace LevelEditor {

LevelEditorCoordinate LevelEditorValidationChecker::Coordinate() const {
  return LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
}

bool LevelEditorValidationChecker::IsValid() const {
  return LevelEditorValidationManager::CheckValidation(Coordinate(), validationType);
}

void LevelEditorValidationChecker::Describe(engine::TypeOf<LevelEditorValidationChecker>& type) {
  type.Base<engine::Component>().Field("validationType", &LevelEditorValidationChecker::validationType);
}
static const engine::Registered<LevelEditorValidationChecker> registered;

}  // namespace LevelEditor
