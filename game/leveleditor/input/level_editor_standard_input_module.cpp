/*
 * Lets the designer pick, drag, turn and delete what already stands on the grid. A press on any
 * placeable raises OnSelectAny and reaches Select, which records the start cell, rotation and
 * grabbed cell and begins the drag; HandleCursor then moves the object each time it runs until the
 * pointer is released. A drag ends through EndDrag, either on the new cell or, by way of PutBack,
 * where it began. currentlyDragging implies that currentSelection is set, so Deselect puts a
 * dragged object back before it empties the selection.
 */
#include "game/leveleditor/input/level_editor_standard_input_module.h"

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorStandardInputModule::WhenCreated() {
  LevelEditorPlaceable::OnSelectAny() += {this, &LevelEditorStandardInputModule::Select};
  // Brings the cursor marker in line with whether this mode is the active one at creation.
  SetActive(ModuleActive());
}

void LevelEditorStandardInputModule::WhenStarted() {
  LevelEditorManager::Instance().onLevelClear += {this, &LevelEditorStandardInputModule::Deselect};
}

void LevelEditorStandardInputModule::SetActive(bool active) {
  cursorObject->SetActive(active);
  if (!active) Deselect();
}

void LevelEditorStandardInputModule::HandleInput() {
  if (AnyScreensOpen()) return;
  LevelEditorInputManager& input = LevelEditorInputManager::Instance();
  // Other modes stay out of reach during a drag, though turning, deleting and Escape below still
  // work on the dragged object.
  if (Input::KeyWentDown(Key::C) && !currentlyDragging) {
    input.SetModuleActive(LevelEditorInputMode::Create);
    return;
  }
  if (Input::KeyWentDown(Key::W) && !currentlyDragging) {
    input.SetModuleActive(LevelEditorInputMode::Walls);
    return;
  }
  if (!currentSelection) return;
  if (Input::KeyWentDown(Key::Q)) currentSelection->Rotate(-90);
  if (Input::KeyWentDown(Key::E)) currentSelection->Rotate(90);
  if (Input::KeyWentDown(Key::Delete)) return DeleteSelection();
  if (Input::KeyWentDown(Key::Escape)) Deselect();
}

void LevelEditorStandardInputModule::HandleCursor() {
  cursorObject->SetPosition(GetGridPosUnderCursor());
  if (!currentlyDragging) return;
  const LevelEditorCoordinate cell = DragTarget();
  currentSelection->Drag(cell);
  if (Input::PointerIsHeld()) return;
  // An object let go on a cell where it isn't valid returns to its start, with the rotation it had
  // there.
  currentSelection->IsValid() ? EndDrag(cell) : PutBack();
}

void LevelEditorStandardInputModule::Select(const Ref<LevelEditorPlaceable>& target) {
  // A second press during a drag is passed over, since it would overwrite the start values that
  // PutBack needs.
  if (AnyScreensOpen() || !ModuleActive() || currentlyDragging) return;
  if (currentSelection) currentSelection->Deselect();
  currentSelection = target;
  startCoordinate = target->Coordinate();
  startRotation = target->Owner().Euler().y;
  grabbedAt = GetCoordinateUnderCursor();
  currentlyDragging = true;
  target->BeginDrag();
  cameraController->EnableCameraMode(LevelEditorCameraMode::ScreenEdgePush);
  target->Select();
  onSelect.Raise(*target);
}

LevelEditorCoordinate LevelEditorStandardInputModule::DragTarget() const {
  const LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  // The object moves by as many cells as the pointer has, so it doesn't jump to the pointer.
  // Grabbed at (6, 5) while standing on (5, 5), with the pointer now on (9, 7), it is wanted on
  // (8, 7).
  const LevelEditorCoordinate wanted = startCoordinate + (GetCoordinateUnderCursor() - grabbedAt);
  return grid.GetNearestCoordinate(grid.GetPositionForCoordinate(wanted));
}

void LevelEditorStandardInputModule::PutBack() {
  // Deselect calls this in every case, and an object whose drag has ended must keep its new cell
  // and rotation.
  if (!currentlyDragging) return;
  // Q and E turn the object during a drag too, so the cell alone wouldn't restore it.
  currentSelection->SetRotation(startRotation);
  EndDrag(startCoordinate);
}

void LevelEditorStandardInputModule::EndDrag(LevelEditorCoordinate cell) {
  currentlyDragging = false;
  currentSelection->EndDrag(cell);
  cameraController->EnableCameraMode(LevelEditorCameraMode::TouchToMove);
}

void LevelEditorStandardInputModule::DeleteSelection() {
  if (!ModuleActive() || !currentSelection) return;
  // Deselect empties currentSelection, so this reference keeps hold of the object that is to be
  // deleted.
  const Ref<LevelEditorPlaceable> deleted = currentSelection;
  Deselect();
  deleted->Delete();
}

void LevelEditorStandardInputModule::Deselect() {
  if (!currentSelection) return;
  PutBack();
  // The field is emptied before the object hears of it, so a call back into Deselect finds nothing
  // to do.
  std::exchange(currentSelection, {})->Deselect();
  onDeselect.Raise();
}

void LevelEditorStandardInputModule::Describe(TypeOf<LevelEditorStandardInputModule>& type) {
  type.Base<LevelEditorBaseInputModule>()
      .Field("cursorObject", &LevelEditorStandardInputModule::cursorObject)
      .Field("cameraController", &LevelEditorStandardInputModule::cameraController);
}
static const Registered<LevelEditorStandardInputModule> registered;

}  // namespace LevelEditor
