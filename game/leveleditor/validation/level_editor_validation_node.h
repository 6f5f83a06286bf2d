// A point on a placed object that blocks or reserves the cell under it, while its object rests.
#pragma once

#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"

namespace LevelEditor {

class LevelEditorValidationNode : public LevelEditorPlaceableBehaviour {
 public:
  void OnInitialise(LevelEditorPlaceable& placeable) override;
  void OnMove(LevelEditorCoordinate cell) override;
  void OnRotate() override;
  void OnBeginDrag() override;
  void OnEndDrag() override;
  void OnDelete() override;

  static void Describe(engine::TypeOf<LevelEditorValidationNode>& type);

 private:
  void Register();
  void Unregister();

  LevelEditorGridState nodeState = LevelEditorGridState::Blocked;
  LevelEditorCoordinate currentCoordinate;
};

}  // namespace LevelEditor
