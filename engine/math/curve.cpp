/*
 * Evaluates curves piece by piece and derives tangents for their keys. Evaluate looks for the
 * first key later than the given time and hands it, with the key before, to Hermite, which needs
 * two different times. SmoothTangents works from the neighbours' times and values, so those must
 * be in place before it is called.
 */
#include "engine/math/curve.h"

#include <algorithm>
#include <optional>

#include "engine/base/errors.h"
#include "engine/math/scalar.h"

namespace engine {
namespace {

// None across a jump.
std::optional<float> Slope(const CurveKey& from, const CurveKey& to) {
  // Keys at one time would divide by zero.
  if (from.time == to.time) return std::nullopt;
  return (to.value - from.value) / (to.time - from.time);
}

float Hermite(const CurveKey& from, const CurveKey& to, float time) {
  const float span = to.time - from.time;
  const float t = (time - from.time) / span;
  const float rest = 1 - t;
  const float eased = LerpUnclamped(from.value, to.value, t * t * (3 - 2 * t));
  // The tangent part is 0 at both keys, so it bends the path without moving its ends. The span
  // turns slopes per unit of time into slopes per unit of t.
  return eased + span * t * rest * (from.outTangent * rest - to.inTangent * t);
}

}  // namespace

Curve Curve::Constant(float value) { return {{{0, value}}}; }

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
  // The keys start with flat tangents. Smoothing each end gives it the slope of the one line there
  // is, which straightens the cubic.
  Curve curve = EaseInOut(startTime, startValue, endTime, endValue);
  curve.SmoothTangents(0);
  curve.SmoothTangents(1);
  return curve;
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
  return {{{startTime, startValue}, {endTime, endValue}}};
}

float Curve::Evaluate(float time) const {
  if (keys.empty()) return 0;
  // Strictly later, so of several keys at exactly this time the last one counts, and Hermite never
  // gets a span of 0.
  const auto to = std::ranges::find_if(keys, [time](const CurveKey& key) { return key.time > time; });
  if (to == keys.begin()) return to->value;
  const CurveKey& from = *(to - 1);
  return to == keys.end() ? from.value : Hermite(from, *to, time);
}

float Curve::StartTime() const { return First(keys).time; }

float Curve::EndTime() const { return Last(keys).time; }

void Curve::SmoothTangents(std::size_t index, float weight) {
  CurveKey& key = keys.at(index);
  const std::optional<float> before = index > 0 ? Slope(keys[index - 1], key) : std::nullopt;
  const std::optional<float> after = index + 1 < keys.size() ? Slope(key, keys[index + 1]) : std::nullopt;
  // Maps weights -1, 0 and 1 to blends 0, 0.5 and 1. With one line missing the other is taken
  // whole; with none the tangent is 0.
  const float tangent = before && after ? Lerp(*before, *after, (weight + 1) / 2) : before.value_or(after.value_or(0));
  key.inTangent = tangent;
  key.outTangent = tangent;
}

float MinMaxCurve::Evaluate(float time, float blend) const {
  const float low = min.Evaluate(time);
  return max.keys.empty() ? low : Lerp(low, max.Evaluate(time), blend);
}

}  // namespace engine
