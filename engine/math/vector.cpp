/*
 * Measures angles between directions, finds perpendiculars and turns one direction into another.
 */
#include "engine/math/vector.h"

namespace engine {

float Angle(Vec3 a, Vec3 b) {
  if (Length(a) <= kTinyLength || Length(b) <= kTinyLength) return 0;
  // Unlike an arccosine, this stays accurate near 0 and 180, and the lengths cancel out.
  return std::atan2(Length(Cross(a, b)), Dot(a, b)) * kRadiansToDegrees;
}

Vec3 Perpendicular(Vec3 direction) {
  const Vec3 unit = Normalized(direction);
  // Forward replaces Up for steep directions, whose cross product with Up would nearly vanish.
  return Normalized(Cross(unit, std::abs(unit.y) < 0.9f ? Vec3::Up() : Vec3::Forward()));
}

Vec3 Slerp(Vec3 from, Vec3 to, float t) {
  const Vec3 start = Normalized(from);
  const Vec3 end = Normalized(to);
  if (start == Vec3{} || end == Vec3{}) return Lerp(from, to, t);

  Vec3 axis = Normalized(Cross(start, end));
  // Parallel directions span no plane to turn in.
  if (axis == Vec3{}) {
    if (Dot(start, end) > 0) return Lerp(from, to, t);
    axis = Perpendicular(start);  // between opposites any way round will do
  }
  const float turn = Angle(start, end) * kDegreesToRadians * Clamp01(t);
  return (start * std::cos(turn) + Cross(axis, start) * std::sin(turn)) * Lerp(Length(from), Length(to), t);
}

}  // namespace engine
