// Arithmetic on single numbers: comparing, clamping, blending and rounding.
#pragma once

#include <cmath>
#include <concepts>
#include <limits>

namespace engine {

inline constexpr float kPi = 3.14159265358979323846f;
inline constexpr float kDegreesToRadians = kPi / 180;
inline constexpr float kRadiansToDegrees = 180 / kPi;

constexpr float Min(float a, float b) { return a < b ? a : b; }
constexpr float Max(float a, float b) { return a > b ? a : b; }

// Equal to within a millionth of the larger. Being relative, it takes next to nothing but 0 for 0.
inline bool Approximately(float a, float b) {
  constexpr float kFloor = 8 * std::numeric_limits<float>::denorm_min();
  return std::abs(a - b) < Max(1e-6f * Max(std::abs(a), std::abs(b)), kFloor);
}

// Unlike std::clamp it is defined for crossed bounds: `min` is tried first.
template <class T>
constexpr T Clamp(T value, T min, T max) {
  if (value < min) return min;
  return value > max ? max : value;
}

template <std::floating_point T>
constexpr T Clamp01(T value) {
  return Clamp<T>(value, 0, 1);
}

constexpr float LerpUnclamped(float from, float to, float t) { return from + (to - from) * t; }
// Every Lerp of the engine holds t to 0..1.
constexpr float Lerp(float from, float to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }

// Where `value` lies between the two, held to 0..1; 0 when they are the same.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}

inline float MoveTowards(float current, float target, float maxStep) {
  if (std::abs(target - current) <= maxStep) return target;
  return current + (target > current ? maxStep : -maxStep);
}

// Wraps `value` into [0, length), negative values too.
inline float Repeat(float value, float length) {
  const float wrapped = value - std::floor(value / length) * length;
  return wrapped < 0 || wrapped >= length ? 0 : wrapped;
}

// The shortest turn from one angle to the other, in degrees: above -180, up to 180.
inline float DeltaAngle(float from, float to) {
  const float turn = Repeat(to - from, 360);
  return turn > 180 ? turn - 360 : turn;
}

// 0.5 gives 0, 1.5 and 2.5 give 2.
template <std::floating_point T>
T RoundHalfEven(T value) {
  return std::rint(value);
}

// Cuts towards 0. Where a plain cast is undefined, this gives the nearest int, and 0 for not-a-number.
constexpr int TruncateToInt(double value) {
  using Limits = std::numeric_limits<int>;
  return value != value ? 0 : static_cast<int>(Clamp<double>(value, Limits::min(), Limits::max()));
}
inline int RoundToInt(double value) { return TruncateToInt(RoundHalfEven(value)); }
inline int FloorToInt(double value) { return TruncateToInt(std::floor(value)); }
inline int CeilToInt(double value) { return TruncateToInt(std::ceil(value)); }

}  // namespace engine
