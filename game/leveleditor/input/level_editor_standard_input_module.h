// Selects what stands on the grid. A press selects an object and drags it at once.
#pragma once

#include "game/leveleditor/camera/level_editor_camera_controller.h"
#include "game/leveleditor/input/level_editor_input_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorStandardInputModule : public LevelEditorBaseInputModule {
 public:
  LevelEditorInputMode InputMode() const override { return LevelEditorInputMode::Standard; }
  void HandleInput() override;
  void HandleCursor() override;

  void Select(const engine::Ref<LevelEditorPlaceable>& target);
  void Deselect();
  void DeleteSelection();

  engine::Event<LevelEditorPlaceable&> onSelect;
  engine::Event<> onDeselect;

  static void Describe(engine::TypeOf<LevelEditorStandardInputModule>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void SetActive(bool active) override;

  // Where the selection is dragged to: it stays under the pointer by the place where it was grabbed.
  LevelEditorCoordinate DragTarget() const;
  void EndDrag(LevelEditorCoordinate cell);
  // To where it was grabbed, if it is being dragged.
  void PutBack();

  engine::Ref<engine::Object> cursorObject;  // Marks the cell under the pointer.
  engine::Ref<LevelEditorCameraController> cameraController;

  engine::Ref<LevelEditorPlaceable> currentSelection;
  bool currentlyDragging = false;
  // When the selection was grabbed.
  LevelEditorCoordinate startCoordinate;
  LevelEditorCoordinate grabbedAt;
  float startRotation = 0;
};

}  // namespace LevelEditor
