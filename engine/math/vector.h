// Vectors of two to four floats. Space is left-handed: x right, y up, z forward.
#pragma once

#include <type_traits>

#include "engine/math/scalar.h"

namespace engine {

// The members start at 0, so Vec2{} is the zero vector, and braces fill them in the order x, y.
struct Vec2 {
  float x = 0;
  float y = 0;

  static constexpr Vec2 One() { return {1, 1}; }

  // Only 0 means x; any other index gives y, without a range check.
  constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
  constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
  // Exact, component by component: a vector that holds not-a-number differs even from itself.
  bool operator==(const Vec2&) const = default;
};

// Functions that find no direction answer with the zero vector, so callers test for that by
// comparing with Vec3{}.
struct Vec3 {
  float x = 0;
  float y = 0;
  float z = 0;

  static constexpr Vec3 One() { return {1, 1, 1}; }
  static constexpr Vec3 Right() { return {1, 0, 0}; }
  static constexpr Vec3 Up() { return {0, 1, 0}; }
  static constexpr Vec3 Forward() { return {0, 0, 1}; }

  // Lets a loop run over the axes, as Box::Raycast does. Indices other than 0 and 1 all give z.
  constexpr float& operator[](int axis) { return axis == 0 ? x : (axis == 1 ? y : z); }
  constexpr float operator[](int axis) const { return axis == 0 ? x : (axis == 1 ? y : z); }
  bool operator==(const Vec3&) const = default;
};

// The quaternion code copies its components into one of these to borrow the sums, the scaling and
// Normalized.
struct Vec4 {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;

  bool operator==(const Vec4&) const = default;
};

constexpr Vec2 ToVec2(Vec3 v) { return {v.x, v.y}; }
constexpr Vec3 ToVec3(Vec2 v, float z = 0) { return {v.x, v.y, z}; }

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vec2 operator-(Vec2 v) { return {-v.x, -v.y}; }
constexpr Vec2 operator*(Vec2 v, float factor) { return {v.x * factor, v.y * factor}; }
constexpr Vec2 operator*(float factor, Vec2 v) { return v * factor; }
// A divisor of 0 is not caught and gives infinities or not-a-number at run time. Normalized
// therefore looks at the length first.
constexpr Vec2 operator/(Vec2 v, float divisor) { return {v.x / divisor, v.y / divisor}; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
// Keeps the products apart where Dot adds them: (1, 2) and (3, 4) give (3, 8) here and 11 there.
constexpr Vec2 Scaled(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
// Treats each axis alone, so the result can be neither argument: (1, 5) and (3, 2) give (1, 2).
// Rect and Box rely on this to find their corners.
constexpr Vec2 Min(Vec2 a, Vec2 b) { return {Min(a.x, b.x), Min(a.y, b.y)}; }
constexpr Vec2 Max(Vec2 a, Vec2 b) { return {Max(a.x, b.x), Max(a.y, b.y)}; }

constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator-(Vec3 v) { return {-v.x, -v.y, -v.z}; }
constexpr Vec3 operator*(Vec3 v, float factor) { return {v.x * factor, v.y * factor, v.z * factor}; }
constexpr Vec3 operator*(float factor, Vec3 v) { return v * factor; }
constexpr Vec3 operator/(Vec3 v, float divisor) { return {v.x / divisor, v.y / divisor, v.z / divisor}; }
// Positive when the two point less than 90 degrees apart, 0 at a right angle and negative beyond.
// With b of length 1 it is how far a reaches along b.
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 Scaled(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
constexpr Vec3 Min(Vec3 a, Vec3 b) { return {Min(a.x, b.x), Min(a.y, b.y), Min(a.z, b.z)}; }
constexpr Vec3 Max(Vec3 a, Vec3 b) { return {Max(a.x, b.x), Max(a.y, b.y), Max(a.z, b.z)}; }
// Not constexpr like its neighbours, because std::abs on floats isn't before C++23.
inline Vec3 Abs(Vec3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }
// The order matters: Cross(Up(), Forward()) is Right(), and swapping the two flips the sign.
// Parallel vectors give zero, which Slerp and LookRotation use to notice them.
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Vec4 operator-(Vec4 a, Vec4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Vec4 operator-(Vec4 v) { return {-v.x, -v.y, -v.z, -v.w}; }
constexpr Vec4 operator*(Vec4 v, float factor) { return {v.x * factor, v.y * factor, v.z * factor, v.w * factor}; }
constexpr Vec4 operator*(float factor, Vec4 v) { return v * factor; }
constexpr Vec4 operator/(Vec4 v, float divisor) { return {v.x / divisor, v.y / divisor, v.z / divisor, v.w / divisor}; }
constexpr float Dot(Vec4 a, Vec4 b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
constexpr Vec4 Scaled(Vec4 a, Vec4 b) { return {a.x * b.x, a.y * b.y, a.z * b.z, a.w * b.w}; }
constexpr Vec4 Min(Vec4 a, Vec4 b) { return {Min(a.x, b.x), Min(a.y, b.y), Min(a.z, b.z), Min(a.w, b.w)}; }
constexpr Vec4 Max(Vec4 a, Vec4 b) { return {Max(a.x, b.x), Max(a.y, b.y), Max(a.z, b.z), Max(a.w, b.w)}; }

// Keeps the templates below to these three types, so they don't compete with the functions for
// floats or quaternions that share their names.
template <class V>
concept AnyVector = std::is_same_v<V, Vec2> || std::is_same_v<V, Vec3> || std::is_same_v<V, Vec4>;

// A vector no longer than this has no direction, and places closer than this are the same place.
inline constexpr float kTinyLength = 1e-5f;

// Since b is a copy, adding a vector to itself works too.
template <AnyVector V>
constexpr V& operator+=(V& a, V b) {
  return a = a + b;
}
template <AnyVector V>
constexpr V& operator-=(V& a, V b) {
  return a = a - b;
}
template <AnyVector V>
constexpr V& operator*=(V& v, float factor) {
  return v = v * factor;
}
// The divisor is a copy as well, so v /= v.x divides every component by the old x.
template <AnyVector V>
constexpr V& operator/=(V& v, float divisor) {
  return v = v / divisor;
}

// Enough for comparing lengths, as squares sort the same way, and it spares the root. Components
// beyond about 1.8e19 overflow to infinity when squared, here and in Length.
template <AnyVector V>
constexpr float LengthSquared(V v) {
  return Dot(v, v);
}

template <AnyVector V>
float Length(V v) {
  return std::sqrt(Dot(v, v));
}

template <AnyVector V>
float Distance(V a, V b) {
  return Length(a - b);
}

// Forgives rounding errors, which == does not.
template <AnyVector V>
constexpr bool Approximately(V a, V b) {
  // Both sides are squared to avoid the root. The limit is absolute, unlike that for floats:
  // around 1000, neighbouring floats are already about 6e-5 apart, so there only equal vectors
  // pass.
  return LengthSquared(a - b) < kTinyLength * kTinyLength;
}

// Of length 1, or zero when `v` has no direction.
template <AnyVector V>
V Normalized(V v) {
  const float length = Length(v);
  // (3, 4) has length 5 and gives (0.6, 0.8). A length that is not-a-number fails the comparison
  // and gives zero as well.
  return length > kTinyLength ? v / length : V{};
}

template <AnyVector V>
constexpr V LerpUnclamped(V from, V to, float t) {
  // A t outside 0..1 goes on along the line: 2 lands as far beyond `to` as `from` lies before it.
  return from + (to - from) * t;
}

template <AnyVector V>
constexpr V Lerp(V from, V to, float t) {
  return LerpUnclamped(from, to, Clamp01(t));
}

// Never overshoots: the last step lands exactly on the target.
template <AnyVector V>
V MoveTowards(V current, V target, float maxStep) {
  const float distance = Distance(current, target);
  // The test for 0 protects the division below when maxStep is negative, which moves away from the
  // target. Steps of 3 from 0 to 10 along an axis stop at 3, 6, 9 and 10.
  if (distance == 0 || distance <= maxStep) return target;
  return current + (target - current) / distance * maxStep;
}

// In degrees, 0 to 180; 0 when either has no direction.
float Angle(Vec3 a, Vec3 b);

// Some vector of length 1 at a right angle to `direction`, which must have one.
Vec3 Perpendicular(Vec3 direction);

// Turns the direction at an even pace while the length changes at an even pace.
Vec3 Slerp(Vec3 from, Vec3 to, float t);

}  // namespace engine
