// Rotations. Angles are degrees, and positive ones turn clockwise for someone who looks down the axis at the origin.
#pragma once

#include "engine/math/vector.h"

namespace engine {

// A rotation, as a quaternion of length 1; by default none.
struct Quat {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 1;

  // Turns about z (roll), then x (pitch), then y (heading).
  static Quat FromEuler(Vec3 degrees);
  // No rotation when the axis has no direction.
  static Quat AngleAxis(float degrees, Vec3 axis);
  // Takes z to `forward`, and y as near to `up` as that allows. No rotation when `forward` has no direction.
  static Quat LookRotation(Vec3 forward, Vec3 up = Vec3::Up());
  // The shortest turn that takes one direction to the other.
  static Quat FromToRotation(Vec3 from, Vec3 to);

  // Each angle in [0, 360). The pitch stays within 90 of level; straight up or down, the roll is given as 0.
  Vec3 Euler() const;
  constexpr Quat Inverse() const { return {-x, -y, -z, w}; }

  bool operator==(const Quat&) const = default;
};

// First b, then a.
constexpr Quat operator*(Quat a, Quat b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Quat& operator*=(Quat& a, Quat b) { return a = a * b; }

constexpr Vec3 operator*(Quat rotation, Vec3 v) {
  const Vec3 axis{rotation.x, rotation.y, rotation.z};
  const Vec3 sideways = Cross(axis, v) * 2;
  return v + sideways * rotation.w + Cross(axis, sideways);
}

constexpr float Dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

// Takes out the drift that a long chain of products gathers.
Quat Normalized(Quat rotation);

// The size of the turn from one to the other, 0 to 180.
float Angle(Quat a, Quat b);

// Both go the short way round. Lerp is cheaper and hurries in the middle; Slerp turns at an even pace.
Quat Lerp(Quat from, Quat to, float t);
Quat Slerp(Quat from, Quat to, float t);

}  // namespace engine
