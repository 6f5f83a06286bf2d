/*
 * Writes amounts of up to 15 digits as plain whole numbers and larger ones in a scientific format
 * without padding. The caller's format and culture matter only for the large ones, where an
 * unknown culture or a format that raises an error gives an empty text.
 */
#include "game/analytics/events/uniform_number.h"

#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/text/number_format.h"
#include "engine/text/strings.h"

namespace Zorv::Analytics::Helpers::AnalyticsHelper {
namespace {

using engine::Culture;

constexpr double kLargestPlainNumber = 999999999999999;

// "1.50000E+018" gives "1.5E+18".
std::string WithoutPadding(const std::string& text) {
  std::vector<std::string> pieces = engine::Split(text, "E+");
  if (pieces.size() != 2) return text;
  pieces[0].erase(pieces[0].find_last_not_of('0') + 1);
  pieces[1].erase(0, pieces[1].find_first_not_of('0'));
  return engine::Join(pieces, "E+");
}

}  // namespace

std::string ConvertNumberToUniformReadableString(double number, bool removeDecimal, std::string_view stringFormat,
                                                 std::string_view culture) {
  // Cuts toward zero before formatting: 5.9 becomes 5, and -5.9 becomes -5.
  if (removeDecimal) number = std::trunc(number);
  // NaN fails every comparison, so it is named here to stay on the plain path; infinity goes on to
  // the other.
  if (std::isnan(number) || std::abs(number) <= kLargestPlainNumber) {
    return engine::FormatNumber(number, "F0", Culture::Invariant());
  }
  const Culture* writtenIn = culture.empty() ? &Culture::Invariant() : Culture::Find(culture);
  if (!writtenIn) return "";
  try {
    return WithoutPadding(
        engine::FormatNumber(number, stringFormat.empty() ? DoubleDefaultStringFormat : stringFormat, *writtenIn));
  } catch (const engine::Error&) {
    return "";
  }
}

}  // namespace Zorv::Analytics::Helpers::AnalyticsHelper
