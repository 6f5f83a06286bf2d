/*
 * Intersects rays with planes and boxes, and grows boxes around points. Both Raycasts measure in
 * lengths of the ray's direction and return nothing on a miss.
 */
#include "engine/math/geometry.h"

namespace engine {

Plane Plane::Through(Vec3 point, Vec3 normal) {
  const Vec3 unit = Normalized(normal);
  return {unit, -Dot(unit, point)};
}

std::optional<float> Plane::DistanceAlong(const Ray& ray) const {
  const float approach = Dot(ray.direction, normal);
  if (Approximately(approach, 0)) return std::nullopt;
  return -SignedDistance(ray.origin) / approach;
}

std::optional<float> Plane::Raycast(const Ray& ray) const {
  const std::optional<float> along = DistanceAlong(ray);
  // An empty optional compares as less than any number, so a parallel ray ends up as none too.
  return along > 0.0f ? along : std::nullopt;
}

std::array<Vec3, 8> Box::Corners() const {
  const Vec3 min = Min();
  const Vec3 max = Max();
  std::array<Vec3, 8> corners;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    // Each bit of i picks one axis: 5 is binary 101, so it takes max.x, min.y and max.z.
    corners[i] = {i & 1 ? max.x : min.x, i & 2 ? max.y : min.y, i & 4 ? max.z : min.z};
  }
  return corners;
}

std::optional<float> Box::Raycast(const Ray& ray) const {
  if (ray.direction == Vec3{}) return std::nullopt;

  // The ray is in the box while it is between the two faces of every axis at once.
  float entry = -std::numeric_limits<float>::infinity();
  float exit = std::numeric_limits<float>::infinity();
  const Vec3 toMin = Min() - ray.origin;
  const Vec3 toMax = Max() - ray.origin;
  for (int axis = 0; axis < 3; ++axis) {
    const float pace = ray.direction[axis];
    if (pace == 0) {
      // A ray parallel to these faces never crosses them, so it either misses or leaves the
      // interval as it is.
      if (toMin[axis] > 0 || toMax[axis] < 0) return std::nullopt;
      continue;
    }
    // The sign of the pace tells which face comes first.
    entry = engine::Max(entry, (pace > 0 ? toMin : toMax)[axis] / pace);
    exit = engine::Min(exit, (pace > 0 ? toMax : toMin)[axis] / pace);
  }
  if (entry > exit || exit < 0) return std::nullopt;
  return entry;
}

void Box::Encapsulate(Vec3 point) { *this = FromMinMax(engine::Min(Min(), point), engine::Max(Max(), point)); }

}  // namespace engine
