/*
 * Keeps a decimal as a whole count of units, a number of places and a sign, and does its
 * arithmetic on 128-bit integers so that no binary fraction comes in. Parsing, division and
 * rounding all leave at most 96 bits of units and 28 places, and the comparison relies on that.
 * Division and Round share one half-to-even step, while Parse applies the same rule to the digits
 * it cuts off.
 */
#include "engine/text/decimal.h"

#include <algorithm>
#include <utility>

#include "engine/base/errors.h"

namespace engine {
namespace {

using Wide = unsigned __int128;

constexpr Wide kMaxUnits = (Wide{1} << 96) - 1;
constexpr int kMaxPlaces = 28;

Wide PowerOfTen(int power) {
  Wide result = 1;
  while (power-- > 0) result *= 10;
  return result;
}

// Widened before it is negated, because the lowest 64-bit number has no positive counterpart in 64
// bits.
Wide Magnitude(std::int64_t number) { return number < 0 ? -static_cast<__int128>(number) : number; }

Wide DivideHalfEven(Wide dividend, Wide divisor) {
  const Wide quotient = dividend / divisor;
  // Doubling the rest finds a tie without fractions. 0.015 to two places is 15 / 10: quotient 1,
  // rest 5, doubled 10, a tie, and the odd 1 goes up to 2. For 0.005 the quotient 0 is even and
  // stays.
  const Wide twiceRest = dividend % divisor * 2;
  const bool up = twiceRest > divisor || (twiceRest == divisor && quotient % 2 == 1);
  return up ? quotient + 1 : quotient;
}

bool IsAllDigits(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos; }

// The digits as a count of units, with those that were cut off rounded in. None when it doesn't fit.
std::optional<Wide> ReadUnits(std::string_view digits, std::string_view cutOff) {
  Wide units = 0;
  for (const char digit : digits) {
    units = units * 10 + (digit - '0');
    // Checked after each digit, so the next multiplication by ten starts from 96 bits and can't
    // overflow 128.
    if (units > kMaxUnits) return std::nullopt;
  }
  // Without its zeros at the end, a tie such as "500" is exactly "5". As text, "51" and "6" sort
  // after it and "49" before it.
  cutOff = cutOff.substr(0, cutOff.find_last_not_of('0') + 1);
  if (cutOff > "5" || (cutOff == "5" && units % 2 == 1)) ++units;
  // Rounding up may have gone one past the limit.
  return units <= kMaxUnits ? std::optional(units) : std::nullopt;
}

}  // namespace

Decimal::Decimal(std::int64_t whole) : Decimal(Magnitude(whole), 0, whole < 0) {}

std::optional<Decimal> Decimal::Parse(std::string_view text) {
  const bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);
  const size_t point = text.find('.');
  const std::string whole(text.substr(0, point));
  const std::string_view fraction = point == text.npos ? "" : text.substr(point + 1);
  if (!IsAllDigits(whole) || !IsAllDigits(fraction) || (whole.empty() && fraction.empty())) return std::nullopt;

  // Starts with the most places and gives one up at a time until the units fit.
  // 9.99999999999999999999999999999 fails with 28 places, and with 27 it rounds up to 10 followed
  // by 27 zeros.
  for (auto places = static_cast<int>(std::min<size_t>(fraction.size(), kMaxPlaces)); places >= 0; --places) {
    const auto units = ReadUnits(whole + std::string(fraction.substr(0, places)), fraction.substr(places));
    if (units) return Decimal(*units, places, negative);
  }
  return std::nullopt;
}

Decimal Decimal::operator/(int divisor) const {
  if (divisor == 0) throw Error("A decimal cannot be divided by zero.");
  const Wide by = Magnitude(divisor);

  // A quotient of 96 bits times a divisor of 31 leaves the dividend room in 128.
  Wide dividend = units;
  int quotientPlaces = places;
  // Adds places until the division comes out even or there is no more room. 4.50 / 4 goes from 450
  // to 4500 units, which gives 1125 at three places. The last condition keeps the quotient within
  // 96 bits.
  while (dividend % by != 0 && quotientPlaces < kMaxPlaces && dividend <= kMaxUnits * by / 10) {
    dividend *= 10;
    ++quotientPlaces;
  }
  return {DivideHalfEven(dividend, by), quotientPlaces, negative != (divisor < 0)};
}

Decimal Decimal::Round(int decimals) const {
  if (decimals < 0) throw Error("A decimal cannot be rounded to fewer than no places.");
  if (decimals >= places) return *this;
  return {DivideHalfEven(units, PowerOfTen(places - decimals)), decimals, negative};
}

std::string Decimal::ToString() const {
  std::string text;
  // Writes the digits backwards and goes on until one stands before the point: 50 units at three
  // places give "0500", which ends up as "0.050".
  for (Wide rest = units; rest != 0 || std::ssize(text) <= places; rest /= 10) {
    text += static_cast<char>('0' + rest % 10);
  }
  if (places > 0) text.insert(places, 1, '.');
  if (negative) text += '-';
  return {text.rbegin(), text.rend()};
}

std::weak_ordering Decimal::operator<=>(const Decimal& other) const {
  if (negative != other.negative) return other.negative <=> negative;
  const auto wholeAndFraction = [](const Decimal& number) {
    const Wide one = PowerOfTen(number.places);
    // Scaling all the units to 28 places could overflow, so only the fraction is scaled. 1.50 and
    // 1.5 both become 1 and 5 followed by 27 zeros.
    return std::pair(number.units / one, number.units % one * PowerOfTen(kMaxPlaces - number.places));
  };
  const auto order = wholeAndFraction(*this) <=> wholeAndFraction(other);
  return negative ? 0 <=> order : order;
}

}  // namespace engine
