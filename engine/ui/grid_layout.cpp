/*
 * Works out a grid's column count, its size as a block and the rectangle of each cell. ContentSize
 * and CellAt both go through ColumnsFor and BlockSize, so measuring and placing agree for the same
 * inner width. Nothing is cached.
 */
#include "engine/ui/grid_layout.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace engine {
namespace {

int DividedRoundingUp(int count, int divisor) { return (count + divisor - 1) / divisor; }

}  // namespace

GridConstraint GridLayout::Constraint() const {
  if (columns > 0) return GridConstraint::FixedColumns;
  return rows > 0 ? GridConstraint::FixedRows : GridConstraint::Flexible;
}

int GridLayout::ColumnsFor(int count, float innerWidth) const {
  if (columns > 0) return columns;
  if (rows > 0) return std::max(DividedRoundingUp(count, rows), 1);
  constexpr float kSlack = 0.01f;
  // n columns need n cells but only n - 1 gaps, hence the added spacing: 170 wide with cells of 50
  // and gaps of 10 gives 180 / 60 = 3. The slack keeps a rounding error from losing a column, and
  // the minimum of 1 keeps callers from dividing by zero.
  return std::max(std::min(FloorToInt((innerWidth + spacing.x + kSlack) / (cellSize.x + spacing.x)), count), 1);
}

Vec2 GridLayout::BlockSize(int count, float innerWidth) const {
  if (count == 0) return {};
  const int across = ColumnsFor(count, innerWidth);
  const Vec2 cells{static_cast<float>(across), static_cast<float>(DividedRoundingUp(count, across))};
  return Scaled(cells, cellSize + spacing) - spacing;
}

void GridLayout::SetColumns(int value) {
  columns = value;
  GetRect().MarkLayoutDirty();
}

Vec2 GridLayout::ContentSize(float width) const {
  return BlockSize(Count(), width - padding.Total().x) + padding.Total();
}

Rect GridLayout::CellAt(int index) const {
  const Rect inner = Inner();
  const int count = Count();
  const int across = ColumnsFor(count, inner.width);
  const Vec2 block = BlockSize(count, inner.width);
  // The lower left corner of the top left cell. Since y grows upwards, later rows subtract from
  // it.
  const Vec2 first = inner.Min() + Scaled(inner.Size() - block, SharesOf(align)) + Vec2{0, block.y - cellSize.y};

  const int row = index / across;
  // With 7 cells in 3 columns the last row has 9 - 7 = 2 empty cells, so it moves right by one
  // column. Earlier rows come out at zero or below and stay put.
  const int emptyCells = centerLastRow ? std::max((row + 1) * across - count, 0) : 0;
  const float column = static_cast<float>(index % across) + static_cast<float>(emptyCells) / 2;
  const Vec2 corner = first + Scaled({column, -static_cast<float>(row)}, cellSize + spacing);
  return {corner.x, corner.y, cellSize.x, cellSize.y};
}

void GridLayout::Arrange() const {
  int index = 0;
  for (UiRect* item : Items()) item->PlaceIn(CellAt(index++));
}

void GridLayout::Describe(TypeOf<GridLayout>& type) {
  type.Base<Layout>()
      .Field("cellSize", &GridLayout::cellSize)
      .Field("spacing", &GridLayout::spacing)
      .Field("columns", &GridLayout::columns)
      .Field("rows", &GridLayout::rows)
      .Field("align", &GridLayout::align)
      .Field("centerLastRow", &GridLayout::centerLastRow);
}
static const Registered<GridLayout> registered;

}  // namespace engine
