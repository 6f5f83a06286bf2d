// Draws walls with the left mouse button and erases them with the right one.
#pragma once

#include "game/leveleditor/camera/level_editor_camera_controller.h"
#include "game/leveleditor/input/level_editor_input_manager.h"
#include "game/leveleditor/walls/level_editor_wall_manager.h"
#include "game/leveleditor/walls/level_editor_wall_preview_cursor.h"

namespace LevelEditor {

// What a stroke covers. Single takes a click; the others are dragged out from one cell to another.
enum class LevelEditorWallDrawMode { Single, Rect, FilledRect, Line };

class LevelEditorWallInputModule : public LevelEditorBaseInputModule {
 public:
  using Cell = LevelEditorCoordinate;
  using Cells = std::vector<Cell>;

  LevelEditorInputMode InputMode() const override { return LevelEditorInputMode::Walls; }
  void HandleInput() override;
  void HandleCursor() override;

  LevelEditorWallDrawMode DrawMode() const { return drawMode; }
  // A stroke under way keeps the one that it began with.
  void SetDrawMode(LevelEditorWallDrawMode mode) { drawMode = mode; }
  void CycleDrawMode();

  // A cell can be listed twice.
  static Cells GetCoordinates(Cell start, Cell target, LevelEditorWallDrawMode shape);

  static void Describe(engine::TypeOf<LevelEditorWallInputModule>& type);

 private:
  void WhenCreated() override { SetActive(ModuleActive()); }
  void SetActive(bool active) override;

  void Draw(Cell start, LevelEditorWallDrawMode shape) { StartRoutine(Stroke(start, shape, false)); }
  void Erase(Cell start, LevelEditorWallDrawMode shape) { StartRoutine(Stroke(start, shape, true)); }
  engine::Routine Stroke(Cell start, LevelEditorWallDrawMode shape, bool erases);

  // One for each cell, and no more.
  void UpdatePreviewTiles(const Cells& cells);
  // Of the tiles that are shown, those on which a wall may stand.
  Cells GetValidCoordinates() const;

  LevelEditorWallDrawMode drawMode = LevelEditorWallDrawMode::Single;
  engine::Ref<LevelEditorWallManager> wallManager;
  engine::Ref<LevelEditorWallPreviewCursor> cursorTemplate;
  engine::Ref<LevelEditorCameraController> cameraController;
  engine::Ref<engine::Object> cursorObject;  // Marks the cell under the pointer.
  float maxMoveDelta = 2;                    // In pixels, for a click.

  std::vector<engine::Ref<LevelEditorWallPreviewCursor>> wallCursors;
  bool drawing = false;
  engine::Vec2 inputPos;  // Where the stroke began.
};

}  // namespace LevelEditor
