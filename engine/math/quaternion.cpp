#include "engine/math/quaternion.h"

namespace engine {
namespace {

Vec4 Components(Quat q) { return {q.x, q.y, q.z, q.w}; }

Quat FromComponents(Vec4 components) {
  const Vec4 unit = Normalized(components);
  return unit == Vec4{} ? Quat{} : Quat{unit.x, unit.y, unit.z, unit.w};
}

// q and -q are the same rotation; the one nearer to `other` is the short way round.
Vec4 ComponentsNear(Quat q, Quat other) { return Dot(q, other) < 0 ? -Components(q) : Components(q); }

// Solves from the largest component, since a small one would magnify rounding errors.
Quat FromAxes(Vec3 right, Vec3 up, Vec3 forward) {
  const Vec4 candidates[] = {
      {1 + right.x - up.y - forward.z, right.y + up.x, forward.x + right.z, up.z - forward.y},
      {right.y + up.x, 1 - right.x + up.y - forward.z, up.z + forward.y, forward.x - right.z},
      {forward.x + right.z, up.z + forward.y, 1 - right.x - up.y + forward.z, right.y - up.x},
      {up.z - forward.y, forward.x - right.z, right.y - up.x, 1 + right.x + up.y + forward.z},
  };
  Vec4 best;
  for (const Vec4& candidate : candidates) {
    if (LengthSquared(candidate) > LengthSquared(best)) best = candidate;
  }
  return FromComponents(best);
}

// A rounding error just below 0 is to read as 0, not as 359.9999.
float WrappedDegrees(float radians) {
  const float degrees = radians * kRadiansToDegrees;
  return std::abs(degrees) < 1e-4f ? 0 : Repeat(degrees, 360);
}

}  // namespace

Quat Quat::FromEuler(Vec3 degrees) {
  const Vec3 half = degrees * (kDegreesToRadians / 2);
  const Quat pitch{std::sin(half.x), 0, 0, std::cos(half.x)};
  const Quat heading{0, std::sin(half.y), 0, std::cos(half.y)};
  const Quat roll{0, 0, std::sin(half.z), std::cos(half.z)};
  return heading * pitch * roll;
}

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
  const Vec3 unit = Normalized(axis);
  if (unit == Vec3{}) return {};
  const float half = degrees * (kDegreesToRadians / 2);
  const Vec3 scaled = unit * std::sin(half);
  return {scaled.x, scaled.y, scaled.z, std::cos(half)};
}

Quat Quat::LookRotation(Vec3 forward, Vec3 up) {
  const Vec3 ahead = Normalized(forward);
  if (ahead == Vec3{}) return {};
  const Vec3 right = Normalized(Cross(Normalized(up), ahead));
  if (right == Vec3{}) return FromToRotation(Vec3::Forward(), ahead);
  return FromAxes(right, Cross(ahead, right), ahead);
}

Quat Quat::FromToRotation(Vec3 from, Vec3 to) {
  const Vec3 axis = Cross(Normalized(from), Normalized(to));
  return AngleAxis(Angle(from, to), Length(axis) > kTinyLength ? axis : Perpendicular(from));
}

Vec3 Quat::Euler() const {
  // Sums and differences of the components give half of heading + roll and half of heading - roll. Unlike the
  // arcsine of a matrix entry, they stay exact when the pitch comes close to straight up or down.
  const float sumWeight = std::hypot(w - x, y + z);
  const float differenceWeight = std::hypot(w + x, y - z);
  float halfSum = std::atan2(y + z, w - x);
  float halfDifference = std::atan2(y - z, w + x);
  if (sumWeight < kTinyLength) halfSum = halfDifference;
  if (differenceWeight < kTinyLength) halfDifference = halfSum;

  const float pitch = std::atan2(2 * (w * x - y * z), sumWeight * differenceWeight);
  const auto withinHalfTurn = [](float radians) { return std::remainder(radians, 2 * kPi); };
  return {WrappedDegrees(pitch), WrappedDegrees(withinHalfTurn(halfSum + halfDifference)),
          WrappedDegrees(withinHalfTurn(halfSum - halfDifference))};
}

Quat Normalized(Quat rotation) { return FromComponents(Components(rotation)); }

float Angle(Quat a, Quat b) {
  const Quat turn = a.Inverse() * b;
  return 2 * std::atan2(Length(Vec3{turn.x, turn.y, turn.z}), std::abs(turn.w)) * kRadiansToDegrees;
}

Quat Lerp(Quat from, Quat to, float t) { return FromComponents(Lerp(Components(from), ComponentsNear(to, from), t)); }

Quat Slerp(Quat from, Quat to, float t) {
  const float arc = Angle(from, to) * (kDegreesToRadians / 2);
  if (arc < 1e-3f) return Lerp(from, to, t);
  const float covered = arc * Clamp01(t);
  return FromComponents(Components(from) * std::sin(arc - covered) + ComponentsNear(to, from) * std::sin(covered));
}

}  // namespace engine
