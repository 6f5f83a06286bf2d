// How much of each pixel the round corners of a rectangle leave.
#pragma once

#include <algorithm>

#include "engine/draw/affine.h"
#include "engine/math/rect.h"

namespace engine {

class RoundCorners {
 public:
  RoundCorners(Rect rect, const Affine& toPixels, float wantedRadius)
      : fromPixels(toPixels.Inverse()),
        pixelsPerUnit(std::sqrt(std::abs(toPixels.Determinant()))),
        centre(rect.Center()),
        radius(std::min({wantedRadius, rect.width / 2, rect.height / 2})),
        straight(rect.Size() / 2 - Vec2{radius, radius}) {}

  // From 0 and below for nothing, to 1 and above for all.
  float Coverage(Vec2 pixel) const {
    const Vec2 place = fromPixels.Point(pixel) - centre;
    const float beyondX = std::abs(place.x) - straight.x;
    const float beyondY = std::abs(place.y) - straight.y;
    if (beyondX <= 0 || beyondY <= 0) return 1;
    return 0.5F + (radius - std::sqrt(beyondX * beyondX + beyondY * beyondY)) * pixelsPerUnit;
  }

 private:
  Affine fromPixels;
  float pixelsPerUnit;
  Vec2 centre;
  float radius;
  Vec2 straight;  // How far from the centre the sides run straight.
};

}  // namespace engine
