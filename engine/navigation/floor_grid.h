// The floor as square cells: which are open, and what follows from that for points and straight lines.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/navigation/floor_data.h"
#include "engine/navigation/footprint.h"

namespace engine {

// A cell is open when it has floor and no obstacle covers it. The outermost cells never are, so every open cell
// has eight neighbours. A grid without floor holds nobody back: all its lines are clear.
class FloorGrid {
 public:
  FloorGrid() = default;
  explicit FloorGrid(const FloorData& data);

  bool HasFloor() const { return !areas.empty(); }
  float Height() const { return height; }

  // Obstacles are counted: a cell opens when the last one on it has gone.
  void Block(const Footprint& obstacle) { Count(obstacle, 1); }
  void Unblock(const Footprint& obstacle) { Count(obstacle, -1); }

  // Changes whenever a cell opens or closes.
  int Version() const { return version; }

  bool IsOpen(Vec2 point) const { return HasFloor() && IsOpen(CellAt(point)); }
  bool IsClear(Vec2 from, Vec2 to) const;
  std::optional<Vec2> NearestOpen(Vec2 point, float radius, AreaMask mask = kAllAreas,
                                  Obstacles obstacles = Obstacles::Avoid) const;

  // Where a move ends that walls and obstacles hold back: it glides along them, and round their corners.
  Vec2 Slide(Vec2 from, Vec2 to) const;

  // Cells are numbered row by row.
  int CellCount() const { return columns * rows; }
  int Columns() const { return columns; }
  float CellSize() const { return cellSize; }
  bool IsOpen(int cell) const { return blockers[cell] == 0; }
  int CellAt(Vec2 point) const { return Row(point.y) * columns + Column(point.x); }
  Vec2 CenterOf(int cell) const { return CenterOf(cell % columns, cell / columns); }
  Vec2 NearestIn(int cell, Vec2 point) const;

 private:
  // Points beyond the grid, and those that are not a number, fall into its closed rim.
  static int Index(float cells, int count) { return int(std::min(std::max(0.0f, cells), float(count - 1))); }
  int Column(float x) const { return Index((x - origin.x) * cellsPerUnit, columns); }
  int Row(float y) const { return Index((y - origin.y) * cellsPerUnit, rows); }
  Vec2 CenterOf(int column, int row) const { return origin + Vec2{column + 0.5f, row + 0.5f} * cellSize; }

  template <class Visit>
  void ForEachCell(const Footprint& footprint, Visit visit) const;
  void KeepClearOfEdges();
  Vec2 StepAlong(Vec2 place, Vec2 step) const;
  std::optional<Vec2> WayRound(Vec2 place, Vec2 direction) const;
  void Count(Footprint obstacle, int change);

  Vec2 origin;
  float height = 0;
  float cellSize = 1;
  float cellsPerUnit = 1;
  float clearance = 0;
  int columns = 0;
  int rows = 0;
  int version = 0;
  std::vector<std::uint8_t> areas;
  std::vector<std::uint16_t> blockers;  // Lack of floor counts as one.
  std::vector<bool> hasRoom;            // Open as long as no obstacle is on it.
};

}  // namespace engine
