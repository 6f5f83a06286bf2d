// An empty editor with the game's own catalogue, on a small grid.
#pragma once

#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"
#include "testing/game_fixture.h"

namespace LevelEditor {

// Runs each test in a scene with one object that carries the managers, which the static helpers
// reach through Instance().
class EditorFixture : public GameFixture {
 protected:
  using Cell = LevelEditorCoordinate;

  // Open stands apart, so that a test can also start the scene again midway.
  void SetUp() override { Open(); }
  void Open() {
    // The placed objects and the walls share one parent, the child "Objects", which both managers
    // find by its name.
    Start(R"([{ name: "Managers",
      LevelEditorGridManager: { totalColumns: 30, totalRows: 20, gridSize: 0.725, startAnchor: [0, 0, 0] },
      LevelEditorPlaceableObjectManager: { rootParent: "Objects" }, LevelEditorValidationManager: {},
      LevelEditorWallManager: { wallTemplate: "@leveleditor/walls/Wall", wallHolder: "Objects" },
      LevelEditorManager: {}, LevelEditorProcessorManager: {}, LevelEditorSaveManager: {}, LevelEditorInputManager: {},
      children: [{ name: "Objects" }] }])");
  }

  static LevelEditorGridManager& Grid() { return LevelEditorGridManager::Instance(); }
  static LevelEditorPlaceableObjectManager& Objects() { return LevelEditorPlaceableObjectManager::Instance(); }
  static LevelEditorManager& Editor() { return LevelEditorManager::Instance(); }
  static bool IsLayoutValid() { return LevelEditorValidationManager::Instance().ValidationState(); }

  template <class Placeable = LevelEditorPlaceable>
  static Placeable& Put(std::string_view type, Cell cell) {
    // The type must be one that can be created at that cell, as the result is dereferenced at
    // once. If it is of another class than Placeable, the cast to a reference throws
    // std::bad_cast.
    return dynamic_cast<Placeable&>(*Objects().CreateObjectAtCoordinate(type, cell));
  }
  static void DragTo(LevelEditorPlaceable& placeable, Cell cell) {
    // The whole gesture in its order, with a single step: Drag gets the goal at once, with no
    // cells between.
    placeable.BeginDrag();
    placeable.Drag(cell);
    placeable.EndDrag(cell);
  }
};

}  // namespace LevelEditor
