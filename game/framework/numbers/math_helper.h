// Comparing numbers, and placing a point along a line.
#pragma once

#include <cmath>

#include "engine/math/vector.h"

namespace Zorv::Helper {

namespace MathHelper {

inline bool Approximately(double a, double b, double epsilon = 1e-10) { return std::abs(a - b) < epsilon; }

}  // namespace MathHelper

namespace Vector3Helper {

// Where `value` projects onto the line: 0 at `a`, 1 at `b`, and not held between them. 0 when the two are one point.
inline float InverseLerp(engine::Vec3 a, engine::Vec3 b, engine::Vec3 value) {
  const engine::Vec3 line = b - a;
  const float squaredLength = Dot(line, line);
  return squaredLength == 0 ? 0 : Dot(value - a, line) / squaredLength;
}

}  // namespace Vector3Helper

}  // namespace Zorv::Helper
