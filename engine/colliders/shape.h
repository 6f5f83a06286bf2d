// The solids that colliders have, as they stand in the world.
#pragma once

#include <optional>
#include <variant>

#include "engine/math/geometry.h"
#include "engine/math/quaternion.h"

namespace engine {

struct Sphere {
  Vec3 center;
  float radius = 0;
};

struct TurnedBox {
  Vec3 center;
  Vec3 extents;  // Half the size.
  Quat rotation;
};

using Shape = std::variant<Sphere, TurnedBox>;

// A point inside is its own closest point, exactly.
Vec3 ClosestPoint(const Shape& shape, Vec3 point);

// How far along the ray it enters the shape. A ray that starts inside doesn't hit.
std::optional<float> Raycast(const Shape& shape, const Ray& ray);

bool Overlap(const Shape& a, const Shape& b);

// From its centre along the world's x.
float HalfWidth(const Shape& shape);

}  // namespace engine
