// A placement in the plane: moved, turned, scaled or sheared.
#pragma once

#include <cmath>
#include <numbers>

#include "engine/math/vector.h"

namespace engine {

struct Affine {
  Vec2 xAxis{1, 0};
  Vec2 yAxis{0, 1};
  Vec2 origin{0, 0};

  // Scales, then turns anticlockwise, then moves.
  static Affine At(Vec2 place, float degrees = 0, Vec2 scale = {1, 1}) {
    const float radians = degrees * std::numbers::pi_v<float> / 180;
    const float cos = std::cos(radians);
    const float sin = std::sin(radians);
    return {{cos * scale.x, sin * scale.x}, {-sin * scale.y, cos * scale.y}, place};
  }

  Vec2 Direction(Vec2 v) const { return {xAxis.x * v.x + yAxis.x * v.y, xAxis.y * v.x + yAxis.y * v.y}; }
  Vec2 Point(Vec2 p) const { return origin + Direction(p); }
  Vec2 Scale() const { return {std::hypot(xAxis.x, xAxis.y), std::hypot(yAxis.x, yAxis.y)}; }
  float Determinant() const { return xAxis.x * yAxis.y - xAxis.y * yAxis.x; }

  // Of a placement whose determinant isn't 0.
  Affine Inverse() const {
    const float factor = 1 / Determinant();
    Affine inverse{{yAxis.y * factor, -xAxis.y * factor}, {-yAxis.x * factor, xAxis.x * factor}};
    inverse.origin = inverse.Direction({-origin.x, -origin.y});
    return inverse;
  }

  // The inner placement first, then this one.
  Affine operator*(const Affine& inner) const {
    return {Direction(inner.xAxis), Direction(inner.yAxis), Point(inner.origin)};
  }
};

}  // namespace engine
