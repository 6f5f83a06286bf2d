// Places new objects: the chosen one follows the pointer, and each click leaves one behind.
#pragma once

#include <optional>

#include "game/leveleditor/input/level_editor_input_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"
#include "game/leveleditor/validation/level_editor_cursor_preview.h"

namespace LevelEditor {

class LevelEditorCreateInputModule : public LevelEditorBaseInputModule {
 public:
  LevelEditorInputMode InputMode() const override { return LevelEditorInputMode::Create; }
  void HandleInput() override;
  void HandleCursor() override;

  // Nothing is chosen for a type that has no preview.
  void SelectObject(std::string_view objectTypeId);
  void SelectNone();
  // Turns what is about to be placed, if it can be turned.
  void Rotate(float degrees);

  engine::Event<LevelEditorPlaceable&> onPlacedObject;

  static void Describe(engine::TypeOf<LevelEditorCreateInputModule>& type);

 protected:
  void SetActive(bool active) override;

  std::optional<LevelEditorCoordinate> currentCoordinate;  // Under the pointer, once it was seen.

 private:
  bool IsReadyToPlace() const;
  void PlaceObject();

  engine::SceneEvent<bool> onSetCanBeTurned;  // Whether that goes for what is chosen.
  float maxMoveDelta = 2;                     // In pixels. Whoever moves further while pressing drags the view.

  std::string selectedId;
  engine::Ref<LevelEditorCursorPreview> currentCursorPreview;  // None while nothing is chosen.
  float currentRotation = 0;
  std::optional<engine::Vec2> inputPos;  // Of the last press, if it could place something.
};

}  // namespace LevelEditor
