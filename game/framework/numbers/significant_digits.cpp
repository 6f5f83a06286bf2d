/*
 * Rounds by scaling with a power of ten, and writes the result with the digits asked for. ToString
 * rounds first and then chooses between an exponent, fixed decimals and the plain number by the
 * rounding position.
 */
#include "game/framework/numbers/significant_digits.h"

#include "engine/base/errors.h"
#include "engine/text/number_format.h"

namespace Zorv::Helper::SignificantDigits {

constexpr int kMostDigits = 15;
constexpr int kFirstPositionWithExponent = 10;

Rounded RoundSignificantDigits(double value, int significantDigits) {
  // Zero has no logarithm to take a magnitude from, so it gets the position of a number with one
  // digit before the point: 2 for three digits.
  if (Precision::AlmostEquals(value, 0.0)) return {0, significantDigits - 1};
  if (!std::isfinite(value)) return {value, 0};
  if (significantDigits < 1 || significantDigits > kMostDigits) {
    throw engine::Error("The significantDigits argument must be between 1 and 15.");
  }
  // For three digits, 0.01234 has magnitude -2 and position 4, giving 0.0123; 12345 has magnitude
  // 4 and position -2, giving 12300.
  const int position = significantDigits - 1 - static_cast<int>(std::floor(std::log10(std::abs(value))));
  // By a whole power of ten, which is exact where its inverse isn't: 123 must not come back as 122.99999999999999.
  const double scale = std::pow(10.0, std::abs(position));
  return {position > 0 ? std::round(value * scale) / scale : std::round(value / scale) * scale, position};
}

double Round(double value, int significantDigits) { return RoundSignificantDigits(value, significantDigits).value; }

std::string ToString(double value, int significantDigits, bool includeTrailingZeroes) {
  if (!std::isfinite(value)) return engine::FormatNumber(value);
  const double rounded = Round(value, significantDigits);
  // Asked again, since rounding may have carried into another digit: 9.96 is 10.
  const int position = RoundSignificantDigits(rounded, significantDigits).roundingPosition;
  // With three digits, 2e-8 has position 10 and 5e12 has -10, so both are written with an
  // exponent.
  if (std::abs(position) >= kFirstPositionWithExponent) {
    return engine::FormatNumber(rounded, "E" + std::to_string(significantDigits - 1));
  }
  const bool isWhole = rounded == std::floor(rounded);
  if (position <= 0 || (isWhole && !includeTrailingZeroes)) return engine::FormatNumber(rounded);
  return engine::FormatNumber(rounded, "F" + std::to_string(position));
}

}  // namespace Zorv::Helper::SignificantDigits
