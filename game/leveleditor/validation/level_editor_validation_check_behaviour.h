// A point on a placed object that goes on asking something of the cell under it, and shows whether it gets it.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

class LevelEditorValidationCheckBehaviour : public LevelEditorPlaceableBehaviour {
 public:
  LevelEditorCoordinate Coordinate() const;
  // Sets the value to false when this point isn't valid.
  void Validate(bool& validated);

  void OnInitialise(LevelEditorPlaceable& placeable) override;
  void OnMove(LevelEditorCoordinate cell) override;
  void OnRotate() override;

  static void Describe(engine::TypeOf<LevelEditorValidationCheckBehaviour>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  LevelEditorGridValidationType validationType = LevelEditorGridValidationType::None;
  engine::SceneEvent<bool> onSetValid;
};

}  // namespace LevelEditor
