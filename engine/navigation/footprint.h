// The ground that something covers. Navigation is flat: its Vec2 points are the world's x and z.
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/math/vector.h"

namespace engine {

inline Vec2 OnGround(Vec3 place) { return {place.x, place.z}; }
inline Vec3 AtHeight(Vec2 point, float height) { return {point.x, height, point.y}; }

// A turned rectangle with a margin all round; without a size, a disc.
struct Footprint {
  Vec2 center;
  Vec2 halfSize;
  Vec2 axis{1, 0};  // Unit direction of the rectangle's own x.
  float margin = 0;

  bool Covers(Vec2 point) const {
    const Vec2 offset = point - center;
    const float x = std::max(std::abs(offset.x * axis.x + offset.y * axis.y) - halfSize.x, 0.0f);
    const float y = std::max(std::abs(offset.y * axis.x - offset.x * axis.y) - halfSize.y, 0.0f);
    return x * x + y * y <= margin * margin;
  }

  // Half the size of the upright rectangle around it.
  Vec2 Reach() const {
    const float cosine = std::abs(axis.x);
    const float sine = std::abs(axis.y);
    return {cosine * halfSize.x + sine * halfSize.y + margin, sine * halfSize.x + cosine * halfSize.y + margin};
  }

  bool operator==(const Footprint&) const = default;
};

}  // namespace engine
