/*
 * Writes doubles, floats, whole numbers and decimals by a format, which is either a letter with up
 * to two digits or a pattern. Each FormatNumber deals with the shortest form itself, and the one
 * for whole numbers also with D. Everything else becomes Digits and goes to FormatDigits, where
 * the letters F, N, P and E are turned into patterns too, so that FillNumberPattern does the
 * layout for all of them.
 */
#include "engine/text/number_format.h"

#include <charconv>
#include <cmath>
#include <iterator>
#include <limits>
#include <optional>

#include "engine/base/errors.h"
#include "engine/text/decimal.h"
#include "engine/text/digits.h"
#include "engine/text/number_pattern.h"
#include "engine/text/shortest_text.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

struct LetterFormat {
  char letter = 'G';  // As a capital.
  bool small = false;
  std::optional<int> digits;

  // G and R with a count of digits are not supported and end as an error in FormatDigits.
  bool IsShortest() const { return (letter == 'G' || letter == 'R') && !digits; }
};

// None for a pattern.
std::optional<LetterFormat> ReadLetterFormat(std::string_view format) {
  // No format means G, the shortest form.
  if (format.empty()) return LetterFormat{};
  const bool small = format[0] >= 'a' && format[0] <= 'z';
  const char letter = small ? static_cast<char>(format[0] - 'a' + 'A') : format[0];
  if (letter < 'A' || letter > 'Z' || format.size() > 3) return std::nullopt;
  if (format.size() == 1) return LetterFormat{letter, small};
  // A letter followed by anything but digits starts a pattern. With at most two digits, the stoi
  // below can't overflow.
  if (format.find_first_not_of("0123456789", 1) != format.npos) return std::nullopt;
  return LetterFormat{letter, small, std::stoi(std::string(format.substr(1)))};
}

std::string WithSeparatorOf(const Culture& culture, std::string text) {
  if (const size_t point = text.find('.'); point != text.npos) text.replace(point, 1, culture.decimalSeparator);
  return text;
}

std::string Fixed(const Digits& number, std::string_view wholePattern, int decimals, const Culture& culture) {
  return FillNumberPattern(number, std::string(wholePattern) + "." + std::string(decimals, '0'), culture);
}

std::string Scientific(Digits number, int decimals, char mark, const Culture& culture) {
  // Rounds at a place counted from the first digit: 0.0009996 with E2 has exponent -4 and is
  // rounded to six decimals.
  number.RoundToDecimals(decimals - number.Exponent());
  // Asked again, because rounding may have carried: 0.0009996 is now 0.001 with exponent -3, and
  // is written 1.00E-003. With the old exponent it would come out as 10.00E-004.
  const int exponent = number.Exponent();
  number.MultiplyByPowerOfTen(-exponent);
  // Digits drops the sign of the exponent's text, as the sign has been written already, and Whole
  // fills it up to three digits.
  return Fixed(number, "0", decimals, culture) + mark + (exponent < 0 ? '-' : '+') +
         Digits(std::to_string(exponent)).Whole(3);
}

std::string Percent(Digits number, int decimals, const Culture& culture) {
  // `number` is a copy, so the shift doesn't reach the caller. -0.255 with P0 becomes -25.5 and is
  // rounded to -26.
  number.MultiplyByPowerOfTen(2);
  return culture.percentPatterns.Apply(Fixed(number, "#,0", decimals, culture));
}

std::string FormatDigits(const Digits& number, std::string_view format, const Culture& culture) {
  const std::optional<LetterFormat> standard = ReadLetterFormat(format);
  if (!standard) return FillNumberPattern(number, format, culture);
  switch (standard->letter) {
    case 'F':
      return Fixed(number, "0", standard->digits.value_or(2), culture);
    case 'N':
      return Fixed(number, "#,0", standard->digits.value_or(2), culture);
    case 'P':
      return Percent(number, standard->digits.value_or(2), culture);
    case 'E':
      return Scientific(number, standard->digits.value_or(6), standard->small ? 'e' : 'E', culture);
    default:
      throw Error("\"" + std::string(format) + "\" is no format for this kind of number.");
  }
}

// Digits beyond the `trusted` ones are the noise of binary fractions, unless an E format asks for them.
template <class Real>
std::string FormatReal(Real number, int trusted, std::string_view format, const Culture& culture) {
  if (std::isnan(number)) return std::string(culture.notANumberSign);
  if (std::isinf(number)) return (number < 0 ? "-" : "") + std::string(culture.infinitySign);

  const std::optional<LetterFormat> standard = ReadLetterFormat(format);
  // Zero is handled apart so that -0.0 is written without its sign.
  if (standard && standard->IsShortest()) return number == 0 ? "0" : WithSeparatorOf(culture, ShortestText(number));

  // An E without a count compares as less than any number, so it keeps to the usual digits.
  const bool wantsAll = standard && standard->letter == 'E' && standard->digits >= trusted;
  const int count = wantsAll ? std::numeric_limits<Real>::max_digits10 : trusted;
  char buffer[32];
  // The precision counts only the digits after the point, and one stands before it. With 17
  // digits, sign, point and exponent the text stays under 32 characters.
  const char* end = std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific, count - 1).ptr;
  return FormatDigits(Digits(std::string_view(buffer, end)), format, culture);
}

}  // namespace

std::string FormatNumber(double number, std::string_view format, const Culture& culture) {
  // A double holds any decimal number of 15 digits faithfully, so 2.675 comes out as typed and not
  // as 2.67499999999999982.
  return FormatReal(number, 15, format, culture);
}

std::string FormatNumber(float number, std::string_view format, const Culture& culture) {
  // Seven digits turn 1.15f back into 1.15, which "0.#" then rounds to 1.2.
  return FormatReal(number, 7, format, culture);
}

std::string FormatNumber(std::int64_t number, std::string_view format, const Culture& culture) {
  std::string text = std::to_string(number);
  const std::optional<LetterFormat> standard = ReadLetterFormat(format);
  if (standard && standard->IsShortest()) return text;
  if (!standard || standard->letter != 'D') return FormatDigits(Digits(text), format, culture);

  const int signLength = number < 0 ? 1 : 0;
  // The count is of digits alone, so a minus is added to it: -5 with D2 lacks one zero, which goes
  // in behind the sign and gives "-05".
  const auto missing = standard->digits.value_or(0) + signLength - std::ssize(text);
  if (missing > 0) text.insert(signLength, missing, '0');
  return text;
}

std::string FormatNumber(const Decimal& number, std::string_view format, const Culture& culture) {
  const std::optional<LetterFormat> standard = ReadLetterFormat(format);
  if (standard && standard->IsShortest()) return WithSeparatorOf(culture, number.ToString());
  // The decimal's text is exact, so all its digits take part in the rounding.
  return FormatDigits(Digits(number.ToString()), format, culture);
}

}  // namespace engine
