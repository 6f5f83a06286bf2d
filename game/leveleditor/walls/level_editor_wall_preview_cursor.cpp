/*
 * Places a preview tile on a cell, judges the cell and tells listeners the result. The result is
 * kept, so that the stroke can later collect the valid cells without judging them again.
 */
#include "game/leveleditor/walls/level_editor_wall_preview_cursor.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"

namespace LevelEditor {

void LevelEditorWallPreviewCursor::SetActive(bool active) {
  isActive = active;
  Owner().SetActive(active);
}

void LevelEditorWallPreviewCursor::SetCoordinate(LevelEditorCoordinate cell) {
  SetActive(true);
  coord = cell;
  Owner().SetPosition(LevelEditorGridManager::Instance().GetPositionForCoordinate(cell));
  // IsValid is given no cell, so the tile is moved first.
  isValid = IsValid();
  onSetValid.Raise(isValid);
}

void LevelEditorWallPreviewCursor::CompileValidCoordinates(std::vector<LevelEditorCoordinate>& coordinates) const {
  // A hidden tile keeps its last result, hence both tests.
  if (isActive && isValid) coordinates.push_back(coord);
}

void LevelEditorWallPreviewCursor::Describe(engine::TypeOf<LevelEditorWallPreviewCursor>& type) {
  type.Base<LevelEditorValidationChecker>().Field("onSetValid", &LevelEditorWallPreviewCursor::onSetValid);
}
static const engine::Registered<LevelEditorWallPreviewCursor> registered;

}  // namespace LevelEditor
