// Rectangles whose sides follow the axes.
#pragma once

#include "engine/math/vector.h"

namespace engine {

// (x, y) is the corner with the lowest coordinates.
struct Rect {
  float x = 0;
  float y = 0;
  float width = 0;
  float height = 0;

  static constexpr Rect FromMinMax(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }

  constexpr float XMax() const { return x + width; }
  constexpr float YMax() const { return y + height; }
  constexpr Vec2 Min() const { return {x, y}; }
  constexpr Vec2 Max() const { return {XMax(), YMax()}; }
  constexpr Vec2 Size() const { return {width, height}; }
  constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }

  // The low edges are inside and the high ones outside, so that no point is in both of two neighbours.
  constexpr bool Contains(Vec2 point) const {
    return point.x >= x && point.x < XMax() && point.y >= y && point.y < YMax();
  }

  // Touching edges don't count. A negative size reaches the other way.
  constexpr bool Overlaps(const Rect& other) const {
    const Rect a = WithPositiveSize();
    const Rect b = other.WithPositiveSize();
    return a.x < b.XMax() && b.x < a.XMax() && a.y < b.YMax() && b.y < a.YMax();
  }

  constexpr Rect WithPositiveSize() const { return FromMinMax(engine::Min(Min(), Max()), engine::Max(Min(), Max())); }

  // A negative margin shrinks it.
  constexpr Rect Expanded(float margin) const {
    return {x - margin, y - margin, width + 2 * margin, height + 2 * margin};
  }

  bool operator==(const Rect&) const = default;
};

// Empty when the two have nothing in common.
constexpr Rect Intersection(const Rect& a, const Rect& b) {
  const Vec2 min = Max(a.Min(), b.Min());
  return Rect::FromMinMax(min, Max(min, Min(a.Max(), b.Max())));
}

// The smallest rectangle around both.
constexpr Rect Union(const Rect& a, const Rect& b) {
  return Rect::FromMinMax(Min(a.Min(), b.Min()), Max(a.Max(), b.Max()));
}

}  // namespace engine
