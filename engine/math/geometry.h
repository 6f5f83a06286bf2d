// Rays, planes and boxes.
#pragma once

#include <array>
#include <optional>

#include "engine/math/vector.h"

namespace engine {

// Distances along a ray are in lengths of its direction, so give it one of length 1.
struct Ray {
  Vec3 origin;
  Vec3 direction = Vec3::Forward();

  constexpr Vec3 PointAt(float distance) const { return origin + direction * distance; }
};

// The points p with Dot(normal, p) + distance = 0; by default the ground.
struct Plane {
  Vec3 normal = Vec3::Up();
  float distance = 0;

  static Plane Through(Vec3 point, Vec3 normal);

  // Positive on the side that the normal points to.
  constexpr float SignedDistance(Vec3 point) const { return Dot(normal, point) + distance; }
  // Where the ray's line meets the plane, negative when behind the origin; none when they are parallel.
  std::optional<float> DistanceAlong(const Ray& ray) const;
  // The same, but only ahead of the origin.
  std::optional<float> Raycast(const Ray& ray) const;
};

// A box whose sides follow the axes. Its surface belongs to it.
struct Box {
  Vec3 center;
  Vec3 extents;  // half the size

  static constexpr Box FromSize(Vec3 center, Vec3 size) { return {center, size / 2}; }
  static constexpr Box FromMinMax(Vec3 min, Vec3 max) { return FromSize((min + max) / 2, max - min); }

  constexpr Vec3 Min() const { return center - extents; }
  constexpr Vec3 Max() const { return center + extents; }
  constexpr Vec3 Size() const { return extents * 2; }
  std::array<Vec3, 8> Corners() const;

  constexpr bool Contains(Vec3 point) const { return ClosestPoint(point) == point; }
  // A point inside is its own closest point.
  constexpr Vec3 ClosestPoint(Vec3 point) const { return engine::Min(engine::Max(point, Min()), Max()); }
  // Where the ray enters, none when it misses. From inside the distance is negative: it entered behind its origin.
  std::optional<float> Raycast(const Ray& ray) const;

  // Grows just enough to hold the point.
  void Encapsulate(Vec3 point);

  bool operator==(const Box&) const = default;
};

}  // namespace engine
