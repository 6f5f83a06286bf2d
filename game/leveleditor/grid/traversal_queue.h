// The cells that a search over the grid has yet to visit.
#pragma once

#include <optional>
#include <vector>

#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

struct LevelEditorTraversalCoordinate {
  LevelEditorCoordinate coordinate;
  float remainingPower = 0;  // On the way to a target, how far it is in cells.

  bool operator==(const LevelEditorTraversalCoordinate&) const = default;
};

// It holds each cell once. Taking one out of an empty queue is an error.
class TraversalQueue {
 public:
  // A cell that waits already keeps its place, with the greater power of the two.
  void Enqueue(const LevelEditorTraversalCoordinate& entry);
  void Enqueue(const std::vector<LevelEditorTraversalCoordinate>& newEntries);

  // The first in. Of equal powers the earlier goes first.
  LevelEditorTraversalCoordinate Dequeue() { return TakeOut(0); }
  LevelEditorTraversalCoordinate DequeueLowest();
  LevelEditorTraversalCoordinate DequeueHighest();

  // Where the cell waits.
  std::optional<std::size_t> Contains(LevelEditorCoordinate cell) const;
  bool IsEmpty() const { return entries.empty(); }

 private:
  LevelEditorTraversalCoordinate TakeOut(std::size_t index);

  std::vector<LevelEditorTraversalCoordinate> entries;
};

}  // namespace LevelEditor
