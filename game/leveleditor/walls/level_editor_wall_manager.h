// The walls that were drawn: each fills one cell and blocks it.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

class LevelEditorWallManager : public engine::Component {
 public:
  using Cells = std::vector<LevelEditorCoordinate>;

  static LevelEditorWallManager& Instance();

  // Cells that have a wall already keep it, and those without one have none to remove.
  void AddCoordinates(const Cells& cells);
  void LoadWalls(const Cells& cells) { AddCoordinates(cells); }
  void RemoveWalls(const Cells& cells);
  // The walls' cells, in the order in which they were drawn.
  Cells SaveWalls() const;
  // Leaves the cells blocked, for a caller who clears the whole grid.
  void ClearAllWalls();

  // Shows all others.
  void SetWallsHidden(const Cells& cells);
  void UnhideAllWalls() { SetWallsHidden({}); }

  static void Describe(engine::TypeOf<LevelEditorWallManager>& type);

 private:
  engine::Object& GetNewWall();
  void AddWallToPool(engine::Object& wall);

  engine::Ref<engine::Object> wallTemplate;
  engine::Ref<engine::Object> wallHolder;

  engine::OrderedMap<LevelEditorCoordinate, engine::Ref<engine::Object>> activeWalls;
  std::deque<engine::Ref<engine::Object>> wallPool;
};

}  // namespace LevelEditor
