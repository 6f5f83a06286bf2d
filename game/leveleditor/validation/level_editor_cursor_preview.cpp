/*
 * Moves and turns the preview of an object, and after each step asks the checkers below it whether
 * their cells suit them. The result is stored and raised as an event, so reading it later costs no
 * new check.
 */
#include "game/leveleditor/validation/level_editor_cursor_preview.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/validation/level_editor_validation_checker.h"

namespace LevelEditor {

void LevelEditorCursorPreview::Revalidate() {
  // One failing checker is enough to make the whole invalid; with no checkers at all it counts as
  // valid.
  currentlyValid =
      std::ranges::all_of(Owner().AllBelow<LevelEditorValidationChecker>(), &LevelEditorValidationChecker::IsValid);
  onSetValid.Raise(currentlyValid);
}

void LevelEditorCursorPreview::Move(LevelEditorCoordinate cell) {
  // The position comes first, since the checkers work out their cells from where they stand.
  Owner().SetPosition(LevelEditorGridManager::Instance().GetPositionForCoordinate(cell));
  Revalidate();
}

void LevelEditorCursorPreview::SetRotation(float degrees) {
  if (!canBeTurned) return;
  Owner().SetEuler({0, degrees, 0});
  Revalidate();
}

void LevelEditorCursorPreview::Describe(engine::TypeOf<LevelEditorCursorPreview>& type) {
  type.Base<engine::Component>()
      .Field("onSetValid", &LevelEditorCursorPreview::onSetValid)
      .Field("canBeTurned", &LevelEditorCursorPreview::canBeTurned);
}
static const engine::Registered<LevelEditorCursorPreview> registered;

}  // namespace LevelEditor
