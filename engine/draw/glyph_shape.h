// A letter as distances from its edge, from which it is painted sharp at any size, angle and thickness.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/rect.h"

namespace engine {

class GlyphShape {
 public:
  // The font size at which shapes are taken, and how far around the ink they know the distance. In cells.
  static constexpr int kEm = 96;
  static constexpr int kReach = 24;

  GlyphShape() = default;
  // From a picture of the letter, bottom row first, 0 to 255; the pen stood at `pen` in it.
  GlyphShape(const std::vector<std::uint8_t>& coverage, int coverageWidth, Vec2 pen);

  bool Empty() const { return cells.empty(); }
  // Where the ink lies, in cells from the pen.
  Rect Ink() const { return ink; }

  // How much of each pixel along a line the letter covers, 0 to 1, when it is `grown` cells thicker all round.
  void Cover(Vec2 start, Vec2 step, float grown, float pixelsPerCell, float* out, int count) const;

 private:
  Rect ink;
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> cells;
};

}  // namespace engine
