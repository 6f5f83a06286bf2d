/*
 * Keeps one preview for the chosen type and moves it from cell to cell, and a press and release
 * close together create the real object there. Each choice starts from the clean state that
 * SelectNone leaves. The preview's active flag is part of the logic: placing switches it off, and
 * only a move to another cell switches it on again, so a second click on the same cell places
 * nothing.
 */
#include "game/leveleditor/input/level_editor_create_input_module.h"

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorCreateInputModule::HandleInput() {
  if (AnyScreensOpen()) return;
  if (Input::KeyWentDown(Key::Q)) Rotate(-90);
  if (Input::KeyWentDown(Key::E)) Rotate(90);
  if (Input::KeyWentDown(Key::Escape)) {
    // The switch reaches this module's SetActive(false) too, which drops the preview and its
    // rotation.
    LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Standard);
  }
}

void LevelEditorCreateInputModule::HandleCursor() {
  if (!currentCursorPreview) return;
  const LevelEditorCoordinate cell = GetCoordinateUnderCursor();
  // An empty coordinate differs from every cell, so the first one seen always moves the preview.
  if (currentCoordinate != cell) {
    currentCoordinate = cell;
    currentCursorPreview->Owner().SetActive(true);
    currentCursorPreview->Move(cell);
  }
  if (Input::PointerWentDown()) {
    // A press that can't place anything clears the position, so its release is no click, even if
    // the pointer has reached a free cell by then.
    inputPos = IsReadyToPlace() ? std::optional(Input::PointerPosition()) : std::nullopt;
  }
  const bool isClick =
      Input::PointerWentUp() && inputPos && Distance(*inputPos, Input::PointerPosition()) < maxMoveDelta;
  // Asked again, because the cell may have changed or a screen may have opened since the press.
  if (isClick && IsReadyToPlace()) PlaceObject();
}

void LevelEditorCreateInputModule::PlaceObject() {
  LevelEditorPlaceable* placed = LevelEditorPlaceableObjectManager::Instance().CreateObjectAtCoordinate(
      selectedId, *currentCoordinate, currentRotation);
  // The next one begins on another cell.
  if (currentCursorPreview) currentCursorPreview->Owner().SetActive(false);
  // No event is raised when the manager made nothing.
  if (placed) onPlacedObject.Raise(*placed);
}

// Needs a preview: HandleCursor, the only caller, has already left when there is none.
bool LevelEditorCreateInputModule::IsReadyToPlace() const {
  const bool fits = currentCursorPreview->Owner().IsActiveSelf() && currentCursorPreview->Validate();
  return currentCoordinate && fits && !IsCursorOverUi() && !AnyScreensOpen();
}

void LevelEditorCreateInputModule::SelectObject(std::string_view objectTypeId) {
  // Kept aside because SelectNone clears it.
  const std::optional<LevelEditorCoordinate> lastSeen = currentCoordinate;
  SelectNone();
  const LevelEditorCursorPreview* preview = LevelEditorManager::Instance().TryGetCursorTemplate(objectTypeId);
  if (!preview) return;
  selectedId = objectTypeId;
  currentCursorPreview = preview->Owner().Copy(&Owner()).Get<LevelEditorCursorPreview>();
  currentCoordinate = lastSeen;
  // HandleCursor moves the preview only when the cell changes, so without this a new one would not
  // come to a pointer that rests.
  if (currentCoordinate) currentCursorPreview->Move(*currentCoordinate);
  onSetCanBeTurned.Raise(currentCursorPreview->CanBeTurned());
}

void LevelEditorCreateInputModule::SelectNone() {
  if (currentCursorPreview) currentCursorPreview->Owner().Destroy();
  currentCursorPreview = nullptr;
  currentRotation = 0;
  currentCoordinate.reset();
  inputPos.reset();
  onSetCanBeTurned.Raise(false);
}

void LevelEditorCreateInputModule::Rotate(float degrees) {
  if (!currentCursorPreview || !currentCursorPreview->CanBeTurned()) return;
  // Keeps the angle within one full turn: from 0, a turn by -90 gives 270, and from 270 a turn by
  // 90 gives 0.
  currentRotation = Repeat(currentRotation + degrees, 360);
  currentCursorPreview->SetRotation(currentRotation);
}

void LevelEditorCreateInputModule::SetActive(bool active) {
  if (!active) SelectNone();
}

void LevelEditorCreateInputModule::Describe(TypeOf<LevelEditorCreateInputModule>& type) {
  type.Base<LevelEditorBaseInputModule>()
      .Field("onSetCanBeTurned", &LevelEditorCreateInputModule::onSetCanBeTurned)
      .Field("maxMoveDelta", &LevelEditorCreateInputModule::maxMoveDelta);
}
static const Registered<LevelEditorCreateInputModule> registered;

}  // namespace LevelEditor
