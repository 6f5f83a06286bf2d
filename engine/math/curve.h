// Curves through keys: how a designer says that a number changes over time.
#pragma once

#include <cstddef>
#include <vector>

namespace engine {

// The tangents are slopes, in value per unit of time, just before and just after the key.
struct CurveKey {
  float time = 0;
  float value = 0;
  float inTangent = 0;
  float outTangent = 0;

  bool operator==(const CurveKey&) const = default;
};

// From each key to the next runs the cubic that has their values and tangents. Two keys at one time make a jump.
struct Curve {
  std::vector<CurveKey> keys;  // in order of time

  static Curve Constant(float value);
  static Curve Linear(float startTime, float startValue, float endTime, float endValue);
  static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

  // Beyond the keys, the value of the nearest one; without keys, 0.
  float Evaluate(float time) const;

  // The times of the first and the last key; an error without keys.
  float StartTime() const;
  float EndTime() const;

  // Gives a key one tangent for both sides, from the straight lines to its neighbours: a weight of 0 takes their
  // mean, -1 the line from the key before and 1 the line to the key after. An error when there is no such key.
  void SmoothTangents(std::size_t index, float weight = 0);

  bool operator==(const Curve&) const = default;
};

// A band of curves, so that each of many particles or coins can follow one of its own.
// A constant is a curve with one key. Without keys in `max`, the band is `min` alone.
struct MinMaxCurve {
  Curve min;
  Curve max;

  // A blend of 0 reads `min`, one of 1 reads `max`.
  float Evaluate(float time, float blend) const;

  bool operator==(const MinMaxCurve&) const = default;
};

}  // namespace engine
