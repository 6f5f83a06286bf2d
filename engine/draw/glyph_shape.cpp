/*
 * Turns a picture of a letter into a field of distances from its edge, and reads coverage back out
 * of it. The constructor crops the picture to its ink, adds a margin of kReach cells, lets
 * EdgeSearch find the nearest piece of edge for each cell, and stores the signed distance in one
 * byte. Cover then samples those bytes along a line and turns distance into coverage, so thickness
 * and scale are chosen only when painting.
 */
#include "engine/draw/glyph_shape.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// A cell holds the distance outside the letter in eighths, from kDepth inside it on.
constexpr float kDepth = 8;
// A byte is (distance + 8) * 8: 0 at 8 cells inside or deeper, 64 on the edge, and 255 from just
// under 24 cells outside, which matches kReach.
constexpr float kSteps = 8;

// The piece of the letter's edge that crosses one cell.
struct EdgePiece {
  float x = 0;
  float y = 0;
  float outwardX = 0;
  float outwardY = 0;

  // The piece is one cell long, half to each side of its middle. For a piece at (0, 0) facing
  // right, cell (3, 2) is 3 away and 2 - 0.5 = 1.5 beside it, so the result is 9 + 2.25 = 11.25.
  float SquaredDistance(int column, int row) const {
    const float dx = static_cast<float>(column) - x;
    const float dy = static_cast<float>(row) - y;
    const float away = dx * outwardX + dy * outwardY;
    const float beside = std::max(std::abs(dx * outwardY - dy * outwardX) - 0.5F, 0.0F);
    return away * away + beside * beside;
  }
};

// Finds for each cell the nearest piece of the edge, by handing pieces on from neighbour to neighbour.
class EdgeSearch {
 public:
  EdgeSearch(const std::vector<std::uint8_t>& coverage, int width)
      : width(width), nearest(coverage.size(), -1), squares(coverage.size(), 1e6F) {
    const int height = static_cast<int>(coverage.size()) / width;
    // The outermost cells are left out because Seed reads all eight neighbours.
    for (int y = 1; y < height - 1; ++y) {
      for (int x = 1; x < width - 1; ++x) Seed(&coverage[y * width + x], x, y);
    }
    // One pass upwards and one downwards carry pieces to both sides. Each row takes from the
    // finished row before it, so the order of rows matters.
    for (int y = 1; y < height; ++y) Sweep(y, -width);
    for (int y = height - 2; y >= 0; --y) Sweep(y, width);
  }

  // Has no sign; the caller decides which side of the edge the cell is on.
  float Distance(std::size_t cell) const { return std::sqrt(squares[cell]); }

 private:
  void Seed(const std::uint8_t* cell, int x, int y) {
    // A letter whose edge falls exactly between cells has no partly covered ones, so full cells
    // beside an empty one count as well.
    const bool onEdge = *cell > 0 && (*cell < 255 || !cell[-1] || !cell[1] || !cell[-width] || !cell[width]);
    if (!onEdge) return;
    const auto side = [cell](int towards, int along) {
      return static_cast<float>(cell[towards - along] + 2 * cell[towards] + cell[towards + along]);
    };
    // Coverage on one side less that on the other, the middle neighbour counting double, points to
    // where the letter ends.
    const Vec2 outward = Normalized(Vec2{side(-1, width) - side(1, width), side(-width, 1) - side(width, 1)});
    // Equal coverage on opposite sides, as on a line one cell wide, gives no direction and so no
    // piece.
    if (outward == Vec2{}) return;
    // Moves the edge from the cell's centre by its coverage: a full cell puts it half a cell
    // outward, a quarter-covered one about a quarter inward.
    const Vec2 place = Vec2{static_cast<float>(x), static_cast<float>(y)} + outward * (*cell / 255.0F - 0.5F);
    nearest[y * width + x] = static_cast<int>(pieces.size());
    squares[y * width + x] =
        pieces.emplace_back(EdgePiece{place.x, place.y, outward.x, outward.y}).SquaredDistance(x, y);
  }

  void Sweep(int y, int toRowBefore) {
    for (int x = 0; x < width; ++x) Offer(x, y, toRowBefore);
    for (int x = 1; x < width; ++x) Offer(x, y, -1);
    for (int x = width - 2; x >= 0; --x) Offer(x, y, 1);
  }

  void Offer(int x, int y, int toNeighbour) {
    const int cell = y * width + x;
    const int piece = nearest[cell + toNeighbour];
    if (piece < 0 || piece == nearest[cell]) return;
    // Measured afresh from this cell to the piece, not added up from step to step, so errors don't
    // grow with distance.
    const float square = pieces[piece].SquaredDistance(x, y);
    if (square >= squares[cell]) return;
    squares[cell] = square;
    nearest[cell] = piece;
  }

  int width;
  std::vector<EdgePiece> pieces;
  std::vector<int> nearest;
  std::vector<float> squares;
};

}  // namespace

GlyphShape::GlyphShape(const std::vector<std::uint8_t>& coverage, int coverageWidth, Vec2 pen) {
  int left = coverageWidth;
  int right = -1;
  int bottom = -1;
  int top = -1;
  for (int i = 0; i < std::ssize(coverage); ++i) {
    if (coverage[i] == 0) continue;
    left = std::min(left, i % coverageWidth);
    right = std::max(right, i % coverageWidth);
    // Rows come in rising order, so the last one with ink remains as the top and the first as the
    // bottom.
    top = i / coverageWidth;
    if (bottom < 0) bottom = top;
  }
  // A picture without ink leaves `cells` empty, which is what Empty() reports.
  if (right < 0) return;
  ink = {static_cast<float>(left) - pen.x, static_cast<float>(bottom) - pen.y, static_cast<float>(right - left + 1),
         static_cast<float>(top - bottom + 1)};
  width = right - left + 1 + 2 * kReach;
  height = top - bottom + 1 + 2 * kReach;

  cells.resize(static_cast<std::size_t>(width) * height);
  for (int y = bottom; y <= top; ++y) {
    std::copy_n(&coverage[y * coverageWidth + left], right - left + 1, &cells[(y - bottom + kReach) * width + kReach]);
  }
  const EdgeSearch search(cells, width);
  for (std::size_t i = 0; i < cells.size(); ++i) {
    // `cells` still holds coverage here and is replaced one by one, so each must be read before it
    // is written. Half covered or more counts as inside, which is negative.
    const float distance = cells[i] < 128 ? search.Distance(i) : -search.Distance(i);
    cells[i] = static_cast<std::uint8_t>(std::clamp((distance + kDepth) * kSteps + 0.5F, 0.0F, 255.0F));
  }
}

void GlyphShape::Cover(Vec2 start, Vec2 step, float grown, float pixelsPerCell, float* out, int count) const {
  const float lastX = static_cast<float>(width - 1);
  const float lastY = static_cast<float>(height - 1);
  const float slope = pixelsPerCell / kSteps;
  // On the edge, at one pixel per cell and nothing grown, the byte 64 gives 8.5 - 64 / 8 = 0.5.
  // Grown by 2, the same half is reached 2 cells further out, at byte 80.
  const float atZero = 0.5F + (kDepth + grown) * pixelsPerCell;
  // Values belong to cell centres: a point half a cell inside the ink's left side falls exactly on
  // column kReach.
  float x = start.x - ink.x + kReach - 0.5F;
  float y = start.y - ink.y + kReach - 0.5F;
  for (int i = 0; i < count; ++i, x += step.x, y += step.y) {
    // The last column and row are excluded because the blend reads one cell further. An empty
    // shape has a limit of -1, so all its pixels get 0.
    if (!(x >= 0 && y >= 0 && x < lastX && y < lastY)) {
      out[i] = 0;
      continue;
    }
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const float across = x - static_cast<float>(column);
    const auto between = [across](const std::uint8_t* pair) {
      return static_cast<float>(pair[0]) + static_cast<float>(pair[1] - pair[0]) * across;
    };
    const std::uint8_t* cell = &cells[row * width + column];
    const float lower = between(cell);
    const float steps = lower + (between(cell + width) - lower) * (y - static_cast<float>(row));
    out[i] = std::clamp(atZero - steps * slope, 0.0F, 1.0F);
  }
}

}  // namespace engine
