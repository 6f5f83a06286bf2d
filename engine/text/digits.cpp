/*
 * Takes invariant number text apart into its significant digits and the position of the point, so
 * that scaling only moves the point and rounding only shortens the digits. Whole and Fraction put
 * back the zeros that the digits leave out. The rule for where digit groups end also stands here,
 * and WithoutGroups uses it to refuse misplaced separators.
 */
#include "engine/text/digits.h"

#include <algorithm>

#include "engine/text/culture.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

// Stores and keyboards differ in which blank they group with.
std::string WithOwnBlanks(std::string_view text, const Culture& culture) {
  if (!IsBlank(culture.groupSeparator)) return std::string(text);
  return Replace(Replace(text, " ", culture.groupSeparator), "\u202F", culture.groupSeparator);
}

}  // namespace

Digits::Digits(std::string_view text) : negative(text.starts_with('-')) {
  if (negative) text.remove_prefix(1);
  const size_t mark = text.find_first_of("eE");
  digits = text.substr(0, mark);
  point = static_cast<int>(std::min(digits.find('.'), digits.size()));
  std::erase(digits, '.');
  if (mark != text.npos) point += std::stoi(std::string(text.substr(mark + 1)));

  const size_t leadingZeros = std::min(digits.find_first_not_of('0'), digits.size());
  digits.erase(0, leadingZeros);
  // Each zero dropped in front moves the point: "0.05" is first "005" with point 1, then "5" with
  // point -1.
  point -= static_cast<int>(leadingZeros);
  DropTrailingZeros();
}

void Digits::RoundToDecimals(int decimals) {
  const int kept = point + decimals;
  if (kept >= std::ssize(digits)) return;
  // When `kept` is negative, even the first digit lies beyond the place after the last one kept,
  // so the number becomes zero: 0.0004 to two decimals has `kept` at -1.
  const bool up = kept >= 0 && digits[kept] >= '5';
  digits.resize(std::max(kept, 0));
  if (!up) return DropTrailingZeros();

  while (digits.ends_with('9')) digits.pop_back();
  // Only nines were left, or nothing at all, so the carry makes a new first digit: 999.5 to no
  // decimals becomes "1" with point 4, and 0.005 to two becomes 0.01.
  if (digits.empty()) {
    digits = "1";
    ++point;
  } else {
    ++digits.back();
  }
}

std::string Digits::Whole(int count) const {
  std::string whole = digits;
  whole.resize(digits.empty() ? 0 : std::max(point, 0), '0');
  if (std::ssize(whole) < count) whole.insert(0, count - whole.size(), '0');
  return whole;
}

std::string Digits::Fraction(int count) const {
  std::string fraction;
  if (!digits.empty() && point < std::ssize(digits)) {
    fraction = point >= 0 ? digits.substr(point) : std::string(-point, '0') + digits;
  }
  if (std::ssize(fraction) < count) fraction.resize(count, '0');
  return fraction;
}

void Digits::DropTrailingZeros() { digits.erase(digits.find_last_not_of('0') + 1); }

bool EndsGroup(const Culture& culture, int digitsAfter) {
  // With an upper group size of 2, groups end after 3, 5 and 7 digits.
  return digitsAfter >= 3 && (digitsAfter - 3) % culture.upperGroupSize == 0;
}

std::optional<std::string> WithoutGroups(std::string_view whole, const Culture& culture) {
  const std::vector<std::string> groups = Split(WithOwnBlanks(whole, culture), culture.groupSeparator);
  std::string digits = groups.back();
  for (auto group = groups.rbegin() + 1; group != groups.rend(); ++group) {
    const bool endsInDigit = !group->empty() && group->back() >= '0' && group->back() <= '9';
    // Goes from the right, so `digits` holds what follows the separator. "4.99" in de-DE has two
    // digits there and is refused. Only the last character before a separator is checked; the
    // caller must still refuse other characters.
    if (!endsInDigit || !EndsGroup(culture, static_cast<int>(digits.size()))) return std::nullopt;
    digits.insert(0, *group);
  }
  return digits;
}

}  // namespace engine
