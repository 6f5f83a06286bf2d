// Which cells hang together: answers at once whether one can walk from one cell to another.
#pragma once

#include <functional>
#include <unordered_map>
#include <unordered_set>

#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

// Steps lead along the edges of cells that are free, and through links, also where a link's end is blocked. It looks at
// the cells once, so whoever changes one makes it anew.
class WalkableRegions {
 public:
  using Links = std::unordered_map<LevelEditorCoordinate, LevelEditorCoordinate>;
  // Both corners are included.
  WalkableRegions(LevelEditorCoordinate min, LevelEditorCoordinate max,
                  const std::function<bool(LevelEditorCoordinate)>& isFree, Links links);

  bool CanWalk(LevelEditorCoordinate from, LevelEditorCoordinate to);

 private:
  // What can be reached from one cell: whole regions, and cells of none that a link leads to.
  struct Reach {
    std::unordered_set<int> regions;
    std::unordered_set<LevelEditorCoordinate> cells;
  };
  void Fill(LevelEditorCoordinate start, int region);
  const Reach& ReachOf(LevelEditorCoordinate from);
  bool Enter(LevelEditorCoordinate cell, Reach& reach) const;

  std::unordered_map<LevelEditorCoordinate, int> regionOf;
  Links links;
  std::unordered_map<LevelEditorCoordinate, Reach> reachOf;
};

}  // namespace LevelEditor
