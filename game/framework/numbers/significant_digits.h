// Rounding to so many digits, wherever the point is, and comparing to within a last bit.
#pragma once

#include <cmath>
#include <string>

namespace Zorv::Helper {

namespace Precision {

inline constexpr float FLOAT_EPSILON = 0x1p-24f;
inline constexpr double DOUBLE_EPSILON = 0x1p-53;

inline bool AlmostEquals(double a, double b, double epsilon = DOUBLE_EPSILON) {
  return a == b || std::abs(a - b) < epsilon;
}
inline bool AlmostEquals(float a, float b, float epsilon = FLOAT_EPSILON) {
  return a == b || std::abs(a - b) < epsilon;
}

}  // namespace Precision

// From 1 to 15 digits; any other count is an error. Halves round away from zero.
namespace SignificantDigits {

struct Rounded {
  double value = 0;
  int roundingPosition = 0;  // The decimal at which it was rounded; negative to the left of the point.
};

Rounded RoundSignificantDigits(double value, int significantDigits);
double Round(double value, int significantDigits);
// In the player's culture. A fraction always shows all its digits, "1.50"; a whole number only when asked, "2.00".
std::string ToString(double value, int significantDigits, bool includeTrailingZeroes = false);

}  // namespace SignificantDigits

}  // namespace Zorv::Helper
