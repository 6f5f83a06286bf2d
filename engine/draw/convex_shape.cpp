/*
 * Turns a convex outline into pixels: which ones a row touches, which of them are wholly covered,
 * and how much of the others is. The constructor stores each usable edge as a linear function of
 * the pixel's position that grows inward, and bounds the shape by a box within the clip. CutRow
 * then solves these functions for a row, and Coverage evaluates them for one pixel. Ranges of
 * pixels leave out their right and top ends.
 */
#include "engine/draw/convex_shape.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// The first whole number at or after a place, kept within bounds.
int CeilWithin(float place, int low, int high) {
  // Written with a negation so that NaN ends here too. Both bounds are checked before the cast,
  // which is undefined for values beyond an int.
  if (!(place > static_cast<float>(low))) return low;
  if (place >= static_cast<float>(high)) return high;
  const int whole = static_cast<int>(place);
  // The cast cuts towards zero: 2.3 becomes 2 and needs one more, while -2.5 becomes -2, which is
  // already right.
  return static_cast<float>(whole) < place ? whole + 1 : whole;
}

}  // namespace

PixelBox PixelBox::Around(std::span<const Vec2> points, float margin) const {
  if (points.empty() || Empty()) return {};
  Vec2 low = points[0];
  Vec2 high = points[0];
  for (const Vec2 point : points) {
    // The sum isn't finite if either part is infinite or NaN.
    if (!std::isfinite(point.x + point.y)) return {};
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  // From 2.3 to 4.2 without a margin this gives 2 to 5, thus the pixels 2, 3 and 4.
  return {CeilWithin(std::floor(low.x - margin), left, right), CeilWithin(std::floor(low.y - margin), bottom, top),
          CeilWithin(high.x + margin, left, right), CeilWithin(high.y + margin, bottom, top)};
}

ConvexShape::ConvexShape(std::span<const Vec2> corners, const PixelBox& clip, std::span<const Rim> rims) {
  float area = 0;
  for (std::size_t i = 2; i < corners.size(); ++i) {
    const Vec2 a = corners[i - 1] - corners[0];
    const Vec2 b = corners[i] - corners[0];
    // Adds up twice the area of a fan of triangles, positive for corners that run anticlockwise.
    area += a.x * b.y - a.y * b.x;
  }
  if (!(std::abs(area) > 1e-4F) || corners.size() > kMaxCorners) return;

  float margin = 0;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vec2 from = corners[i];
    const Vec2 to = corners[(i + 1) % corners.size()];
    // The length takes the area's sign, so inward points into the shape whichever way the corners
    // run.
    const float length = std::copysign(std::hypot(to.x - from.x, to.y - from.y), area);
    if (std::abs(length) < 1e-4F) continue;
    // If there are fewer rims than edges, the last one serves for the rest.
    const Rim rim = rims.empty() ? Rim::Smooth : rims[std::min(i, rims.size() - 1)];
    const Vec2 inward{(from.y - to.y) / length, (to.x - from.x) / length};
    // Measured from the edge's middle, two shapes that share it get the very same numbers with opposite signs.
    const float distance = inward.x * (0.5F - (from.x + to.x) / 2) + inward.y * (0.5F - (from.y + to.y) / 2);
    // A smooth edge through a pixel's centre covers half of it. With the centre 0.2 inside one
    // shape and so 0.2 outside its neighbour, they cover 0.7 and 0.3, which add up to 1.
    const float bias = rim == Rim::Sharp ? 0 : rim == Rim::Smooth ? 0.5F : 1;
    edges[edgeCount++] = {inward.x, inward.y, distance + bias, rim == Rim::Sharp};
    // A bleeding edge reaches centres up to one pixel outside, and such a pixel begins half a
    // pixel beyond the edge.
    if (rim == Rim::Bleeding) margin = 0.5F;
  }
  box = clip.Around(corners, margin);

  const auto isUpright = [](const Edge& edge) { return std::min(std::abs(edge.perX), std::abs(edge.perY)) < 1e-6F; };
  if (!std::all_of(edges.begin(), edges.begin() + edgeCount, isUpright)) return;
  // With only level and upright edges, the rows between the lowest and the highest are cut alike,
  // so one cut stands for them.
  likeRowsBottom = box.bottom + 1;
  likeRowsTop = box.top - 1;
  likeRow = CutRow(likeRowsBottom);
}

ConvexShape::Row ConvexShape::CutRow(int y) const {
  Row row{box.left, box.left, box.right, box.right};
  for (std::size_t i = 0; i < edgeCount; ++i) {
    const Edge& edge = edges[i];
    const float atZero = edge.perY * static_cast<float>(y) + edge.atOrigin;
    const float full = edge.sharp ? 0 : 1;
    if (std::abs(edge.perX) < 1e-6F) {
      // A level edge decides for the whole row. A centre exactly on it counts only for the shape
      // above, so two shapes with a sharp edge in common don't both take it.
      if (atZero < 0 || (atZero == 0 && edge.perY < 0)) return {};
      if (atZero < full) row.fullRight = box.left;
      continue;
    }
    // For an upright smooth left edge at x 2.5, atZero is -1.5: pixel 2 is the first touched, with
    // 0.5, and pixel 3 the first covered.
    const int touched = CeilWithin(-atZero / edge.perX, box.left, box.right);
    const int covered = CeilWithin((full - atZero) / edge.perX, box.left, box.right);
    if (edge.perX > 0) {
      row.left = std::max(row.left, touched);
      row.fullLeft = std::max(row.fullLeft, covered);
    } else {
      row.right = std::min(row.right, touched);
      row.fullRight = std::min(row.fullRight, covered);
    }
  }
  if (row.left >= row.right) return {};
  // Without a covered part, the partial stretch from left to fullLeft takes in the whole row.
  if (row.fullLeft >= row.fullRight) row.fullLeft = row.fullRight = row.right;
  return row;
}

float ConvexShape::Coverage(int x, int y) const {
  float coverage = 1;
  for (std::size_t i = 0; i < edgeCount; ++i) {
    const Edge& edge = edges[i];
    // CutRow has already settled sharp edges by leaving out the pixels beyond them.
    if (edge.sharp) continue;
    const float inside = edge.perX * static_cast<float>(x) + edge.perY * static_cast<float>(y) + edge.atOrigin;
    // Near a corner the edges multiply: two that each cover half give 0.25.
    coverage *= std::clamp(inside, 0.0F, 1.0F);
  }
  return coverage;
}

}  // namespace engine
