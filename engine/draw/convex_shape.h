// A convex polygon as the rows of pixels that it covers, with how much of each pixel on its rim.
#pragma once

#include <array>
#include <span>

#include "engine/math/vector.h"

namespace engine {

// Whole pixels; the right and the top are the first ones outside.
struct PixelBox {
  int left = 0;
  int bottom = 0;
  int right = 0;
  int top = 0;

  bool Empty() const { return left >= right || bottom >= top; }
  // The part of this box that the points' surroundings touch.
  PixelBox Around(std::span<const Vec2> points, float margin = 0) const;
};

enum class Rim {
  Smooth,
  Sharp,     // A pixel belongs to exactly one of two shapes that share the edge.
  Bleeding,  // Smooth, and half a pixel further out: nothing shows through between opaque neighbours.
};

class ConvexShape {
 public:
  static constexpr std::size_t kMaxCorners = 8;

  // Pixels from `left` up to `right` are touched, those from `fullLeft` up to `fullRight` wholly covered.
  struct Row {
    int left = 0;
    int fullLeft = 0;
    int fullRight = 0;
    int right = 0;
  };

  // The corners run either way round. A rim is given for the edge that follows each corner, or one for all.
  ConvexShape(std::span<const Vec2> corners, const PixelBox& clip, std::span<const Rim> rims = {});

  const PixelBox& Box() const { return box; }
  Row RowAt(int y) const { return y >= likeRowsBottom && y < likeRowsTop ? likeRow : CutRow(y); }
  float Coverage(int x, int y) const;

 private:
  // How far a pixel lies inside the edge: from 0, not at all, to 1, wholly.
  struct Edge {
    float perX = 0;
    float perY = 0;
    float atOrigin = 0;
    bool sharp = false;
  };

  Row CutRow(int y) const;

  PixelBox box;
  std::array<Edge, kMaxCorners> edges;
  std::size_t edgeCount = 0;
  // Most shapes are upright rectangles, whose rows are all alike but for the lowest and the highest.
  Row likeRow;
  int likeRowsBottom = 0;
  int likeRowsTop = 0;
};

}  // namespace engine
