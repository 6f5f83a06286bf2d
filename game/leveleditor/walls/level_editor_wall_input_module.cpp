/*
 * Turns mouse input into strokes that add or remove walls. A button press starts a routine that
 * runs over several frames, recomputes the covered cells whenever the pointer enters another one,
 * and shows the outcome through preview tiles or hidden walls. Only at the end does it change the
 * wall manager. The drawing flag is shared: it keeps a second stroke from starting, and clearing
 * it cancels the one under way.
 */
#include "game/leveleditor/walls/level_editor_wall_input_module.h"

#include <algorithm>
#include <cmath>

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace LevelEditor {

using namespace engine;

using Cell = LevelEditorCoordinate;
using Cells = std::vector<Cell>;

static Cells LineBetween(Cell start, Cell target) {
  const Cell way = target - start;
  // The longer axis sets the number of steps, so neighbouring cells leave no gap, though they may
  // touch only at a corner. From (0, 0) to (4, 2) there are 4 steps; with the default rounding,
  // halves go to the even number: (0, 0), (1, 0), (2, 1), (3, 2), (4, 2).
  const int steps = std::max(std::abs(way.x), std::abs(way.y));
  // Without this, a stroke within one cell would divide by zero below.
  if (steps == 0) return {start};
  Cells cells;
  for (int step = 0; step <= steps; ++step) {
    const Vec2 place =
        LerpUnclamped(start.AsVector(), target.AsVector(), static_cast<float>(step) / static_cast<float>(steps));
    cells.push_back({static_cast<int>(std::nearbyint(place.x)), static_cast<int>(std::nearbyint(place.y))});
  }
  return cells;
}

static Cells Outline(Cell min, Cell max) {
  Cells cells;
  for (int x = min.x; x <= max.x; ++x) cells.insert(cells.end(), {{x, min.y}, {x, max.y}});
  // Leaves out the corners, which the rows above already hold. From (0, 0) to (2, 2) the first
  // loop gives 6 cells and this one 2. An outline one cell wide or high lists its cells twice.
  for (int y = min.y + 1; y < max.y; ++y) cells.insert(cells.end(), {{min.x, y}, {max.x, y}});
  return cells;
}

static Cells Filled(Cell min, Cell max) {
  Cells cells;
  for (int x = min.x; x <= max.x; ++x) {
    for (int y = min.y; y <= max.y; ++y) cells.push_back({x, y});
  }
  return cells;
}

Cells LevelEditorWallInputModule::GetCoordinates(Cell start, Cell target, LevelEditorWallDrawMode shape) {
  const Cell min{std::min(start.x, target.x), std::min(start.y, target.y)};
  const Cell max{std::max(start.x, target.x), std::max(start.y, target.y)};
  switch (shape) {
    case LevelEditorWallDrawMode::Single:
      return {start};
    case LevelEditorWallDrawMode::Rect:
      return Outline(min, max);
    case LevelEditorWallDrawMode::FilledRect:
      return Filled(min, max);
    case LevelEditorWallDrawMode::Line:
      return LineBetween(start, target);
  }
  // Reached only with a value outside the enum.
  return {};
}

void LevelEditorWallInputModule::CycleDrawMode() {
  // Must match the number of draw modes: from Line, (3 + 1) % 4 leads back to Single.
  constexpr int kModes = 4;
  drawMode = static_cast<LevelEditorWallDrawMode>((static_cast<int>(drawMode) + 1) % kModes);
}

void LevelEditorWallInputModule::SetActive(bool active) {
  cursorObject->SetActive(active);
  // A stroke under way ends at its next step, and leaves everything as it was.
  if (!active) drawing = false;
}

void LevelEditorWallInputModule::HandleInput() {
  if (AnyScreensOpen() || drawing) return;
  // Tested before the pointer's place, so Escape leaves the mode even while the cursor is over the
  // interface.
  if (Input::KeyWentDown(Key::Escape)) {
    LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Standard);
    return;
  }
  if (IsCursorOverUi()) return;
  if (Input::PointerWentDown()) {
    Draw(GetCoordinateUnderCursor(), drawMode);
  } else if (Input::RightButtonWentDown()) {
    Erase(GetCoordinateUnderCursor(), drawMode);
  }
}

void LevelEditorWallInputModule::HandleCursor() { cursorObject->SetPosition(GetGridPosUnderCursor()); }

Routine LevelEditorWallInputModule::Stroke(Cell start, LevelEditorWallDrawMode shape, bool erases) {
  drawing = true;
  inputPos = Input::PointerPosition();
  cursorObject->SetActive(false);
  // Whoever draws single walls can drag the view all the while.
  const bool dragsOut = shape != LevelEditorWallDrawMode::Single;
  if (dragsOut) cameraController->EnableCameraMode(LevelEditorCameraMode::ScreenEdgePush);

  Cells cells;
  std::optional<Cell> lastCoordinate;
  while (erases ? Input::RightButtonIsHeld() : Input::PointerIsHeld()) {
    const Cell cell = GetCoordinateUnderCursor();
    // The optional starts empty and so differs from any cell, which makes the first pass fill the
    // list. After that, a pointer resting in one cell costs no new work.
    if (lastCoordinate != cell) {
      lastCoordinate = cell;
      cells = GetCoordinates(start, cell, shape);
      erases ? wallManager->SetWallsHidden(cells) : UpdatePreviewTiles(cells);
    }
    if (Input::KeyWentDown(Key::Escape)) drawing = false;
    if (!drawing) break;
    co_await NextFrame{};
  }
  // A single wall counts only if the pointer ends within maxMoveDelta of where it began; otherwise
  // the press was a drag of the view. Dragged shapes count at any distance.
  const bool isClick = Distance(inputPos, Input::PointerPosition()) <= maxMoveDelta;
  if (drawing && (isClick || dragsOut)) {
    // The tiles must still be shown here, because GetValidCoordinates reads them and the clean-up
    // below hides them.
    erases ? wallManager->RemoveWalls(cells) : wallManager->AddCoordinates(GetValidCoordinates());
  }

  // From here on the steps run for cancelled strokes too, bringing back hidden walls and clearing
  // the preview.
  drawing = false;
  wallManager->UnhideAllWalls();
  UpdatePreviewTiles({});
  // The module may have been switched off during the stroke, and then the marker must stay hidden.
  cursorObject->SetActive(ModuleActive());
  if (dragsOut) cameraController->EnableCameraMode(LevelEditorCameraMode::TouchToMove);
}

void LevelEditorWallInputModule::UpdatePreviewTiles(const Cells& cells) {
  // Tiles are kept for later strokes, so their number only grows. With 5 tiles and 3 cells, the
  // first 3 are placed and the last 2 hidden.
  while (wallCursors.size() < cells.size()) {
    wallCursors.emplace_back(cursorTemplate->Owner().Copy(&Owner()).Get<LevelEditorWallPreviewCursor>());
  }
  for (std::size_t i = 0; i < wallCursors.size(); ++i) {
    i < cells.size() ? wallCursors[i]->SetCoordinate(cells[i]) : wallCursors[i]->SetActive(false);
  }
}

Cells LevelEditorWallInputModule::GetValidCoordinates() const {
  Cells cells;
  for (const auto& tile : wallCursors) tile->CompileValidCoordinates(cells);
  return cells;
}

void LevelEditorWallInputModule::Describe(TypeOf<LevelEditorWallInputModule>& type) {
  type.Base<LevelEditorBaseInputModule>()
      .Field("drawMode", &LevelEditorWallInputModule::drawMode)
      .Field("wallManager", &LevelEditorWallInputModule::wallManager)
      .Field("cursorTemplate", &LevelEditorWallInputModule::cursorTemplate)
      .Field("cameraController", &LevelEditorWallInputModule::cameraController)
      .Field("cursorObject", &LevelEditorWallInputModule::cursorObject)
      .Field("maxMoveDelta", &LevelEditorWallInputModule::maxMoveDelta);
}
static const Registered<LevelEditorWallInputModule> registered;

}  // namespace LevelEditor
