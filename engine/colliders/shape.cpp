/*
 * Answers geometric questions about balls and turned boxes: the closest point, where a ray enters,
 * whether two solids overlap and how far one reaches along x. The public functions pick the
 * matching helper by the type that the shape holds. Boxes are mostly handled in their own space,
 * centred and unturned, where they become plain boxes.
 */
#include "engine/colliders/shape.h"

#include <array>

namespace engine {
namespace {

Vec3 ClosestOn(const Sphere& sphere, Vec3 point) { return MoveTowards(sphere.center, point, sphere.radius); }

Vec3 ClosestOn(const TurnedBox& box, Vec3 point) {
  const Vec3 local = box.rotation.Inverse() * (point - box.center);
  const Vec3 closest = Box{{}, box.extents}.ClosestPoint(local);
  // An inside point is returned as it came, since turning it there and back could change its last
  // digits.
  return closest == local ? point : box.center + box.rotation * closest;
}

std::optional<float> Entry(const Sphere& sphere, const Ray& ray) {
  const float lengthSquared = LengthSquared(ray.direction);
  if (lengthSquared == 0) return std::nullopt;
  // Counted in lengths of the direction, which needn't be 1. For a centre at (10, 3, 0), radius 5
  // and a ray from the origin along x, this is 10, depthSquared is 25 - 9 = 16, and the entry is
  // at 10 - 4 = 6.
  const float nearestAt = Dot(sphere.center - ray.origin, ray.direction) / lengthSquared;
  const float depthSquared = sphere.radius * sphere.radius - LengthSquared(ray.PointAt(nearestAt) - sphere.center);
  if (depthSquared < 0) return std::nullopt;
  return nearestAt - std::sqrt(depthSquared / lengthSquared);
}

std::optional<float> Entry(const TurnedBox& box, const Ray& ray) {
  const Quat toLocal = box.rotation.Inverse();
  // Turning keeps the direction's length, so the distance holds in the world too.
  return Box{{}, box.extents}.Raycast({toLocal * (ray.origin - box.center), toLocal * ray.direction});
}

std::array<Vec3, 3> AxesOf(const TurnedBox& box) {
  return {box.rotation * Vec3::Right(), box.rotation * Vec3::Up(), box.rotation * Vec3::Forward()};
}

// Two boxes are apart exactly when a face of one, or an edge of each, gives a direction that separates them.
bool BoxesOverlap(const TurnedBox& a, const TurnedBox& b) {
  const std::array<Vec3, 3> axesA = AxesOf(a);
  const std::array<Vec3, 3> axesB = AxesOf(b);
  const auto separates = [&](Vec3 direction) {
    float reach = 0;
    for (int i = 0; i < 3; ++i) {
      reach += a.extents[i] * std::abs(Dot(axesA[i], direction)) + b.extents[i] * std::abs(Dot(axesB[i], direction));
    }
    // Both sides grow with the direction's length, so it needn't be normalised. Parallel edges
    // give a cross product of zero, which separates nothing.
    return std::abs(Dot(b.center - a.center, direction)) > reach + kTinyLength;
  };
  for (int i = 0; i < 3; ++i) {
    if (separates(axesA[i]) || separates(axesB[i])) return false;
    for (const Vec3 axisB : axesB) {
      if (separates(Cross(axesA[i], axisB))) return false;
    }
  }
  return true;
}

}  // namespace

Vec3 ClosestPoint(const Shape& shape, Vec3 point) {
  return std::visit([&](const auto& solid) { return ClosestOn(solid, point); }, shape);
}

std::optional<float> Raycast(const Shape& shape, const Ray& ray) {
  const std::optional<float> entry = std::visit([&](const auto& solid) { return Entry(solid, ray); }, shape);
  // An entry behind the origin means that the ray starts inside or past the shape.
  if (!entry || *entry < 0) return std::nullopt;
  return entry;
}

bool Overlap(const Shape& a, const Shape& b) {
  if (const auto* sphere = std::get_if<Sphere>(&a)) {
    return Distance(ClosestPoint(b, sphere->center), sphere->center) <= sphere->radius;
  }
  // Here a is a box, so the swapped call ends in the branch above.
  if (std::holds_alternative<Sphere>(b)) return Overlap(b, a);
  return BoxesOverlap(std::get<TurnedBox>(a), std::get<TurnedBox>(b));
}

float HalfWidth(const Shape& shape) {
  if (const auto* sphere = std::get_if<Sphere>(&shape)) return sphere->radius;
  const auto& box = std::get<TurnedBox>(shape);
  const std::array<Vec3, 3> axes = AxesOf(box);
  // A cube with extents of 1, turned by 45 degrees about y, gives 0.707 + 0 + 0.707 = 1.414.
  return box.extents.x * std::abs(axes[0].x) + box.extents.y * std::abs(axes[1].x) +
         box.extents.z * std::abs(axes[2].x);
}

}  // namespace engine
