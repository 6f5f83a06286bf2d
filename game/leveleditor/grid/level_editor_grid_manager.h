// The grid that the level editor lays a stage out on: where its cells lie, what stands on them, and who can walk where.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scene/component.h"
#include "game/leveleditor/grid/traversal_queue.h"
#include "game/leveleditor/grid/walkable_regions.h"

namespace LevelEditor {

enum class LevelEditorGridState {
  Clear = 0,
  Blocked = 1,     // Nobody walks through: a wall, or the solid part of an object.
  Validation = 2,  // Reserved, but free to walk on.
};

class LevelEditorGridManager : public engine::Component {
 public:
  using Cell = LevelEditorCoordinate;

  static LevelEditorGridManager& Instance();

  float GridSize() const { return gridSize; }
  float HalfGridSize() const { return gridSize / 2; }
  int TotalColumns() const { return totalColumns; }
  int TotalRows() const { return totalRows; }
  int TotalTiles() const { return totalColumns * totalRows; }
  bool Contains(Cell cell) const;

  // The middle of a cell in the world.
  engine::Vec3 GetPositionForCoordinate(Cell cell) const;
  engine::Vec3 GetPositionForCoordinate(int x, int y) const { return GetPositionForCoordinate(Cell{x, y}); }
  // The cell that holds a position. Beyond the grid that is the nearest cell of its border.
  Cell GetNearestCoordinate(engine::Vec3 position) const;
  engine::Vec3 SnapPositionToCoordinate(engine::Vec3 position) const;

  // Flags are counted: a cell that two have blocked is free once both have taken their flag back.
  void RegisterStateFlag(Cell cell, LevelEditorGridState state);
  void UnregisterStateFlag(Cell cell, LevelEditorGridState state);
  // Whether nothing blocks the cell and, with `checkValidation`, nothing has reserved it either.
  bool GetGridSlotClear(Cell cell, bool checkValidation) const;
  bool IsReserved(Cell cell) const;
  // The cells with a flag, in no order.
  std::vector<Cell> UsedCoordinates() const;

  // A link joins two cells as if they were neighbours. A cell keeps the first link that it got.
  void LinkCoordinates(Cell from, Cell to);
  // Takes away what both cells are linked with.
  void RemoveLink(Cell from, Cell to);

  void ClearGrid();

  // The extent of all that was drawn, and one cell more on each side. It is counted from the corner of cell (0, 0), and
  // in depth from the middle of the first row to that of the last.
  engine::Vec3 GetMinBound();
  engine::Vec3 GetMaxBound();

  // Whether one can walk from one cell to another within that extent, along the edges of cells and through links.
  bool GetTraversable(Cell from, Cell to);
  // To be called when an object came, went or moved, since the extent depends on it.
  void ForgetExtent() { regions.reset(); }

  // The nearest cell that nothing blocks; none when there is no such cell.
  std::optional<Cell> GetNearestFreeCoordinate(Cell cell) const;
  std::optional<Cell> GetNearestFreeCoordinate(engine::Vec3 position) const;

  static float Distance(Cell from, Cell to) { return engine::Distance(from.AsVector(), to.AsVector()); }
  // The neighbours of a cell, as far as they lie within the grid.
  std::vector<Cell> GetSurroundingCoordinates(Cell from, bool includeCorners) const;

  static void Describe(engine::TypeOf<LevelEditorGridManager>& type);

 private:
  struct Flags {
    int blocked = 0;
    int reserved = 0;
  };
  void DetermineBounds();

  float gridSize = 1;
  engine::Vec3 startAnchor{-50, 0, -50};  // The outer corner of cell (0, 0).
  int totalColumns = 0;
  int totalRows = 0;

  std::unordered_map<Cell, Flags> stateLookup;
  WalkableRegions::Links gridLinks;
  Cell min;
  Cell max;
  std::unique_ptr<WalkableRegions> regions;  // None while something has changed since the last question.
};

}  // namespace LevelEditor
