/*
 * Turns the boxes of a floor into a grid of square cells and answers where a walker's middle may
 * be. Each cell has an area and a count of what blocks it; edges are counted once at the start,
 * and obstacles come and go on top. Straight lines, searches for the nearest place and sliding
 * moves all rest on whether single cells are open. The version rises when a cell opens or closes,
 * so that plans made earlier can be told from current ones.
 */
#include "engine/navigation/floor_grid.h"

#include <limits>
#include <string>

#include "engine/base/errors.h"

namespace engine {
namespace {

constexpr float kMostCells = 16e6f;

Footprint FootprintOf(const FloorBox& box) { return {OnGround(box.center), OnGround(box.size) * 0.5f}; }

}  // namespace

// Visits the cells whose middles the footprint covers; one that it merely grazes is left out.
template <class Visit>
void FloorGrid::ForEachCell(const Footprint& footprint, Visit visit) const {
  const Vec2 low = footprint.center - footprint.Reach();
  const Vec2 high = footprint.center + footprint.Reach();
  for (int row = Row(low.y), lastRow = Row(high.y); row <= lastRow; ++row) {
    for (int column = Column(low.x), lastColumn = Column(high.x); column <= lastColumn; ++column) {
      if (footprint.Covers(CenterOf(column, row))) visit(row * columns + column);
    }
  }
}

FloorGrid::FloorGrid(const FloorData& data) {
  if (data.boxes.empty()) return;
  // Put as a negation so that NaN is refused too, as with the size below.
  if (!(data.cellSize > 0)) throw Error("A floor's cell size must be above 0.");
  cellSize = data.cellSize;
  cellsPerUnit = 1 / cellSize;
  clearance = data.clearance;
  height = data.boxes.front().center.y + data.boxes.front().size.y / 2;

  Vec2 low = OnGround(data.boxes.front().center);
  Vec2 high = low;
  for (const FloorBox& box : data.boxes) {
    if (box.area < 0 || box.area >= kAreaCount) throw Error("There is no floor area " + std::to_string(box.area) + ".");
    low = Min(low, OnGround(box.center - box.size * 0.5f));
    high = Max(high, OnGround(box.center + box.size * 0.5f));
  }
  // One spare cell on each side: 12 units at a cell size of 0.2 make 60 + 2 columns. The product
  // is tested as a float, before anything is narrowed to int.
  const Vec2 span = (high - low) * cellsPerUnit + Vec2{2, 2};
  if (!(span.x * span.y < kMostCells)) throw Error("The floor is too large for its cell size.");
  origin = low - Vec2{cellSize, cellSize};
  columns = int(std::ceil(span.x));
  rows = int(std::ceil(span.y));

  areas.assign(CellCount(), kNotWalkableArea);
  for (const FloorBox& box : data.boxes) {
    ForEachCell(FootprintOf(box), [&](int cell) { areas[cell] = std::uint8_t(box.area); });
  }
  KeepClearOfEdges();
}

void FloorGrid::KeepClearOfEdges() {
  const auto lacksFloor = [&](int cell) { return areas[cell] == kNotWalkableArea; };
  blockers.resize(areas.size());
  for (int cell = 0; cell < CellCount(); ++cell) {
    if (lacksFloor(cell)) {
      blockers[cell] = 1;
      continue;
    }
    // These indices need no bounds check, since the spare cells around the floor never have floor
    // themselves.
    for (const int neighbour : {cell - 1, cell + 1, cell - columns, cell + columns}) {
      if (!lacksFloor(neighbour)) continue;
      const Footprint edge{
          .center = CenterOf(neighbour), .halfSize = {cellSize / 2, cellSize / 2}, .margin = clearance};
      // Set and not added, so that a cell near several edges still counts them as one blocker.
      ForEachCell(edge, [&](int near) { blockers[near] = 1; });
    }
  }
  // Remembers which cells are open before any obstacle comes, for searches that ignore obstacles.
  hasRoom.resize(areas.size());
  for (int cell = 0; cell < CellCount(); ++cell) hasRoom[cell] = IsOpen(cell);
}

// Obstacles that overlap add up in a cell, so it opens again only when the last one is gone.
// Taking one away needs the same footprint that put it there.
void FloorGrid::Count(Footprint obstacle, int change) {
  if (!HasFloor()) return;
  // However thin an obstacle is, it must not fall between the middles of the cells.
  obstacle.margin += std::max(clearance, cellSize * 0.71f);
  // An obstacle that covers only cells already blocked leaves the version as it is.
  bool changed = false;
  ForEachCell(obstacle, [&](int cell) {
    const bool wasOpen = IsOpen(cell);
    blockers[cell] = std::uint16_t(blockers[cell] + change);
    changed |= wasOpen != IsOpen(cell);
  });
  if (changed) ++version;
}

bool FloorGrid::IsClear(Vec2 from, Vec2 to) const {
  if (!HasFloor()) return true;
  const int column = Column(from.x);
  const int row = Row(from.y);
  // The number of borders to cross is fixed beforehand, so rounding in `lead` can change their
  // order but never carry the walk past the last cell.
  int columnsLeft = std::abs(Column(to.x) - column);
  int rowsLeft = std::abs(Row(to.y) - row);
  int cell = row * columns + column;
  if (!IsOpen(cell)) return false;

  // Visit each cell that the line crosses. `lead` is negative while the next column comes before the next row.
  const Vec2 way{std::abs(to.x - from.x), std::abs(to.y - from.y)};
  const Vec2 inCell = (from - origin) * cellsPerUnit - Vec2{float(column), float(row)};
  const bool right = to.x > from.x;
  const bool up = to.y > from.y;
  // Compares the ways to the next column and row, multiplied out to avoid dividing by zero. From
  // the middle of a cell, 2 cells right and 1 up: -0.5 takes a column, 0.5 a row, -1.5 a column.
  float lead = (right ? 1 - inCell.x : inCell.x) * way.y - (up ? 1 - inCell.y : inCell.y) * way.x;
  while (columnsLeft + rowsLeft > 0) {
    if (rowsLeft == 0 || (columnsLeft > 0 && lead < 0)) {
      cell += right ? 1 : -1;
      lead += way.y;
      --columnsLeft;
    } else {
      cell += up ? columns : -columns;
      lead -= way.x;
      --rowsLeft;
    }
    if (!IsOpen(cell)) return false;
  }
  return true;
}

Vec2 FloorGrid::NearestIn(int cell, Vec2 point) const {
  const float half = cellSize * 0.49f;  // Short of the border, which may belong to the neighbour.
  const Vec2 center = CenterOf(cell);
  return Min(Max(point, center - Vec2{half, half}), center + Vec2{half, half});
}

std::optional<Vec2> FloorGrid::NearestOpen(Vec2 point, float radius, AreaMask mask, Obstacles obstacles) const {
  if (!HasFloor()) return std::nullopt;
  const auto fits = [&](int cell) {
    return (obstacles == Obstacles::Ignore ? hasRoom[cell] : IsOpen(cell)) && ((mask >> areas[cell]) & 1) != 0;
  };
  if (fits(CellAt(point))) return point;

  // Search ever wider square rings, until a ring lies beyond the best so far.
  const int column = Column(point.x);
  const int row = Row(point.y);
  std::optional<Vec2> nearest;
  // Cells of a ring are at least ring - 1 cells away. The radius shrinks to each find, which is
  // what ends the search early.
  for (int ring = 1; ring < std::max(columns, rows) && (ring - 1) * cellSize <= radius; ++ring) {
    for (int y = std::max(row - ring, 0); y <= std::min(row + ring, rows - 1); ++y) {
      // The top and bottom rows of a ring are visited in full, those between only at their two
      // ends.
      const int step = std::abs(y - row) == ring ? 1 : 2 * ring;
      for (int x = column - ring; x <= column + ring; x += step) {
        if (x < 0 || x >= columns || !fits(y * columns + x)) continue;
        const Vec2 candidate = NearestIn(y * columns + x, point);
        if (!(Distance(candidate, point) <= radius)) continue;
        radius = Distance(candidate, point);
        nearest = candidate;
      }
    }
  }
  return nearest;
}

// Moves towards the target as far as the floor allows, slipping along walls and round corners. The
// step isn't aimed anew after a detour, so the move may end beside the target.
Vec2 FloorGrid::Slide(Vec2 from, Vec2 to) const {
  if (IsClear(from, to)) return to;
  // A start that is blocked is first moved to the nearest open place.
  Vec2 place = NearestOpen(from, std::numeric_limits<float>::infinity()).value_or(from);
  if (!std::isfinite(Distance(place, to))) return place;

  // Steps of a quarter cell, each axis by itself; no move needs more of them than cross the grid.
  const float steps = std::ceil(Distance(place, to) * cellsPerUnit * 4);
  const Vec2 step = (to - place) / std::max(steps, 1.0f);
  for (int left = int(std::min(steps, 4.0f * (columns + rows))); left > 0; --left) {
    const Vec2 next = StepAlong(place, step);
    // At 45 degrees to a wall 0.71 of the step remains and it slides on; less than 0.3 remains
    // only when it runs almost straight at the wall.
    const bool isHeld = Distance(next, place) < Length(step) * 0.3f;
    const std::optional<Vec2> round = isHeld ? WayRound(place, Normalized(step)) : std::nullopt;
    place = round ? StepAlong(place, *round * Length(step)) : next;
  }
  return place;
}

Vec2 FloorGrid::StepAlong(Vec2 place, Vec2 step) const {
  if (IsOpen(place + Vec2{step.x, 0})) place.x += step.x;
  // Tested from where the first axis has led, so the two together can't end in a blocked cell.
  if (IsOpen(place + Vec2{0, step.y})) place.y += step.y;
  return place;
}

// Obstacles have corners as round as the clearance is wide. From the flat of a wall no way leads on.
std::optional<Vec2> FloorGrid::WayRound(Vec2 place, Vec2 direction) const {
  const float ahead = std::max(clearance, 2 * cellSize);
  // The circle stops short of the place itself, so whatever is found lies ahead, within about 58
  // degrees of the direction.
  const std::optional<Vec2> open = NearestOpen(place + direction * ahead, ahead * 0.85f);
  if (!open) return std::nullopt;
  return Normalized(*open - place);
}

}  // namespace engine
