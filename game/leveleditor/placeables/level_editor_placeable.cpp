/*
 * Keeps a placed object's position, cell, id and behaviours in step with the editor's registry. An
 * object enters through Place or Load, which both register it and then initialise its behaviours,
 * and leaves through Delete. In between it can be dragged, moved and turned; a drag changes only
 * the visible position until EndDrag commits the cell. Behaviours below the object hear of these
 * steps through Tell, and the dragging flag holds back the news of turns made during a drag.
 */
#include "game/leveleditor/placeables/level_editor_placeable.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/placeables/level_editor_unique_identifier_manager.h"
#include "game/leveleditor/validation/level_editor_validation_checker.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace LevelEditor {

namespace {
constexpr float kFullTurn = 360;

// Brings an angle into the range from 0 up to but not including 360: 450 becomes 90, and -90
// becomes 270 because floor rounds -0.25 down to -1.
float WrappedAngle(float degrees) { return degrees - std::floor(degrees / kFullTurn) * kFullTurn; }
engine::Vec3 PositionOf(LevelEditorCoordinate cell) {
  return LevelEditorGridManager::Instance().GetPositionForCoordinate(cell);
}
LevelEditorPlaceableObjectManager& Registry() { return LevelEditorPlaceableObjectManager::Instance(); }
}  // namespace

void LevelEditorPlaceable::WhenEnabled() {
  // Both subscriptions last only while the object is enabled, so one switched off by Delete no
  // longer answers presses or takes part in the completeness check.
  RaycastOnTouch::OnRaycastHit() += {this, &LevelEditorPlaceable::OnPressed};
  LevelEditorValidationManager::Instance().requestValidate += {this, &LevelEditorPlaceable::CheckIsComplete};
}

void LevelEditorPlaceable::WhenDisabled() {
  RaycastOnTouch::OnRaycastHit() -= {this, &LevelEditorPlaceable::OnPressed};
  LevelEditorValidationManager::Instance().requestValidate -= {this, &LevelEditorPlaceable::CheckIsComplete};
}

void LevelEditorPlaceable::OnPressed(const std::vector<engine::Object*>& hits) {
  if (RaycastOnTouch::HasHit(hits, Owner())) OnSelectAny().Raise(*this);
}

template <class... Parameters, class... Arguments>
void LevelEditorPlaceable::Tell(void (LevelEditorPlaceableBehaviour::*news)(Parameters...), Arguments&&... arguments) {
  // Behaviours that are gone are skipped. The arguments are passed on without being moved, since
  // each behaviour needs the same ones.
  for (const auto& behaviour : behaviours) {
    if (behaviour) ((*behaviour).*news)(arguments...);
  }
}

LevelEditorPlaceableData LevelEditorPlaceable::ObjectData() const {
  // The last member is the metadata, left empty for subclasses to add to.
  return {std::string(ObjectTypeId()), coordinate, uniqueId, Owner().Euler().y, {}};
}

void LevelEditorPlaceable::Place(LevelEditorCoordinate cell) {
  // Registration comes first, so that behaviours and subclasses find the id, cell and registry
  // entry in place when they are initialised.
  Register(cell, LevelEditorUniqueIdentifierManager::GetNewId());
  Initialise();
}

void LevelEditorPlaceable::Load(const LevelEditorPlaceableData& record) {
  if (CanBeTurned()) Owner().SetEuler(record.EulerAngles());
  LevelEditorUniqueIdentifierManager::RegisterId(record.uniqueId);
  // In a file that was edited by hand two objects may have one id; neither is to be lost.
  const bool isTaken = Registry().TryGetObject(record.uniqueId) != nullptr;
  // The lookup has to precede this call, which enters the object itself under the id.
  Register(record.coordinate, isTaken ? LevelEditorUniqueIdentifierManager::GetNewId() : record.uniqueId);
  Initialise();
}

void LevelEditorPlaceable::Register(LevelEditorCoordinate cell, std::string id) {
  coordinate = cell;
  uniqueId = std::move(id);
  Owner().SetPosition(PositionOf(cell));
  Registry().RegisterObject(uniqueId, *this);
  Registry().RegisterObjectAtCoordinate(uniqueId, cell);
}

void LevelEditorPlaceable::Initialise() {
  // Without this a second initialisation would list the same behaviours twice, and each would get
  // its news twice.
  behaviours.clear();
  for (LevelEditorPlaceableBehaviour* behaviour : Owner().AllBelow<LevelEditorPlaceableBehaviour>()) {
    behaviours.emplace_back(behaviour);
    behaviour->OnInitialise(*this);
  }
}

void LevelEditorPlaceable::CheckIsComplete(bool& validated) {
  // Asked even if an earlier object has already failed, so that each one shows its own state. The
  // shared result can only go from true to false here.
  const bool isComplete = IsComplete();
  onSetComplete.Raise(isComplete);
  validated = validated && isComplete;
}

void LevelEditorPlaceable::Delete() {
  // Does nothing for an object that isn't registered, which makes a second call harmless.
  if (Registry().TryGetObject(uniqueId) != this) return;
  // A drag under way is ended first, so behaviours that began one can finish it before they hear
  // of the deletion.
  if (std::exchange(dragging, false)) Tell(&LevelEditorPlaceableBehaviour::OnEndDrag);
  Tell(&LevelEditorPlaceableBehaviour::OnDelete);
  behaviours.clear();
  Owner().SetActive(false);
  Registry().UnregisterObjectAtCoordinate(uniqueId, coordinate);
  Registry().UnregisterObject(uniqueId);
}

void LevelEditorPlaceable::Move(LevelEditorCoordinate cell) {
  Owner().SetPosition(PositionOf(cell));
  // The old cell is released while coordinate still holds it; overwriting it earlier would leave
  // the old entry behind.
  Registry().UnregisterObjectAtCoordinate(uniqueId, coordinate);
  Registry().RegisterObjectAtCoordinate(uniqueId, cell);
  coordinate = cell;
  Tell(&LevelEditorPlaceableBehaviour::OnMove, cell);
}

void LevelEditorPlaceable::BeginDrag() {
  dragging = true;
  Tell(&LevelEditorPlaceableBehaviour::OnBeginDrag);
}

void LevelEditorPlaceable::Drag(LevelEditorCoordinate cell) {
  if (!dragging) return;
  // Only the position follows; coordinate and the registry keep the old cell.
  Owner().SetPosition(PositionOf(cell));
  Validate();
}

void LevelEditorPlaceable::EndDrag(LevelEditorCoordinate cell) {
  if (!dragging) return;
  // Behaviours hear the end of the drag before OnMove. The flag is cleared only after the move.
  Tell(&LevelEditorPlaceableBehaviour::OnEndDrag);
  Move(cell);
  dragging = false;
  ClearValidation();
}

void LevelEditorPlaceable::SetRotation(float angle) {
  engine::Vec3 angles = Owner().Euler();
  angles.y = angle;
  Owner().SetEuler(angles);
  if (!dragging) Tell(&LevelEditorPlaceableBehaviour::OnRotate);
}

// What it stands on is lifted meanwhile, so that it isn't in its own way.
void LevelEditorPlaceable::Rotate(float stepInDegrees) {
  if (!CanBeTurned() || stepInDegrees == 0) return;
  const float startAngle = Owner().Euler().y;
  // Enough steps for at most one full turn: 90 gives 4, the last of which is the starting angle
  // again, and 100 gives 3. A step above 360 gives none, so the angle stays.
  const int steps = static_cast<int>(kFullTurn / std::abs(stepInDegrees));
  if (!dragging) Tell(&LevelEditorPlaceableBehaviour::OnBeginDrag);

  float angle = startAngle;
  bool fits = false;
  for (int step = 0; step < steps && !fits; ++step) {
    angle = WrappedAngle(angle + stepInDegrees);
    // The object is really turned for each trial, because IsValid asks the checkers below it about
    // its present state.
    Owner().SetEuler({Owner().Euler().x, angle, Owner().Euler().z});
    fits = IsValid();
  }
  if (!dragging) Tell(&LevelEditorPlaceableBehaviour::OnEndDrag);
  ClearValidation();
  // A fitting angle goes through SetRotation so that OnRotate is told; a failed search just
  // restores the start angle without that news.
  fits ? SetRotation(angle) : Owner().SetEuler({Owner().Euler().x, startAngle, Owner().Euler().z});
}

void LevelEditorPlaceable::Select() { Tell(&LevelEditorPlaceableBehaviour::OnSelect); }
void LevelEditorPlaceable::Deselect() { Tell(&LevelEditorPlaceableBehaviour::OnDeselect); }

bool LevelEditorPlaceable::IsValid() const {
  // An object with no checkers below it counts as valid.
  return std::ranges::all_of(Owner().AllBelow<LevelEditorValidationChecker>(), &LevelEditorValidationChecker::IsValid);
}

bool LevelEditorPlaceable::Validate() {
  const bool isValid = IsValid();
  UpdateValidationState(isValid);
  return isValid;
}

void LevelEditorPlaceable::Describe(engine::TypeOf<LevelEditorPlaceable>& type) {
  type.Base<engine::Component>()
      .Field("onSetValidationState", &LevelEditorPlaceable::onSetValidationState)
      .Field("onSetComplete", &LevelEditorPlaceable::onSetComplete);
}

}  // namespace LevelEditor
