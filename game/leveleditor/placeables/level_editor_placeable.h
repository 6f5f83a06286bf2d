// A thing that a designer places on the editor's grid: it stands on a cell, turns in steps, can be dragged, and writes
// itself into the level.
#pragma once

#include <vector>

#include "engine/scene/scene_event.h"
#include "game/leveleditor/level/level_editor_level_data.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"

namespace LevelEditor {

class LevelEditorValidationChecker;

class LevelEditorPlaceable : public engine::Component {
 public:
  // The pointer was pressed on a placed object.
  static inline engine::StaticEvent<engine::Ref<LevelEditorPlaceable>> OnSelectAny;

  virtual std::string_view ObjectTypeId() const = 0;
  // Its number among its kind, from 0.
  virtual int ObjectIndex() const = 0;
  virtual bool IncludeInCreateMenu() const { return true; }
  // Counters and stations are pictures that face the viewer, so nobody would see that one was turned.
  virtual bool CanBeTurned() const { return true; }
  // Whether it has what it needs apart from its place, such as a portal its partner. Without that the layout is
  // invalid.
  virtual bool IsComplete() const { return true; }
  virtual LevelEditorPlaceableData ObjectData() const;
  const std::string& UniqueId() const { return uniqueId; }
  LevelEditorCoordinate Coordinate() const { return coordinate; }

  // These begin its life: new on a cell, or as a level file tells of it. PostLoad comes once all others are there.
  virtual void Place(LevelEditorCoordinate cell);
  virtual void Load(const LevelEditorPlaceableData& record);
  virtual void PostLoad(const LevelEditorPlaceableData& /*record*/) {}
  // Hides it for good; the registry destroys it with all others. Deleting it again does nothing.
  virtual void Delete();

  virtual void Move(LevelEditorCoordinate cell);
  // Turns on by the step until it stands well, at most once round. If it never does, it stays as it was.
  virtual void Rotate(float stepInDegrees);
  void SetRotation(float angle);

  // While it is dragged it is shown on another cell, but its own stays as it is until the end.
  virtual void BeginDrag();
  virtual void Drag(LevelEditorCoordinate cell);
  virtual void EndDrag(LevelEditorCoordinate cell);

  void Select();
  void Deselect();

  // Whether it may stand where it is shown now.
  virtual bool IsValid() const;
  // The same, and shows the answer on it.
  bool Validate();
  void ClearValidation() { UpdateValidationState(true); }
  void UpdateValidationState(bool isValid) { onSetValidationState.Raise(isValid); }

  static void Describe(engine::TypeOf<LevelEditorPlaceable>& type);

 protected:
  virtual void Initialise();

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void CheckIsComplete(bool& validated);
  void OnPressed(const std::vector<engine::Object*>& hits);
  void Register(LevelEditorCoordinate cell, std::string id);
  template <class... Parameters, class... Arguments>
  void Tell(void (LevelEditorPlaceableBehaviour::*news)(Parameters...), Arguments&&... arguments);

  engine::SceneEvent<bool> onSetValidationState;
  engine::SceneEvent<bool> onSetComplete;
  LevelEditorCoordinate coordinate;
  std::string uniqueId;
  std::vector<engine::Ref<LevelEditorPlaceableBehaviour>> behaviours;
  bool dragging = false;
};

}  // namespace LevelEditor
