#include "engine/text/number_pattern.h"

#include <algorithm>
#include <vector>

#include "engine/text/culture.h"

namespace engine {
namespace {

// The places for digits on one side of the point, and the plain text around them.
struct Side {
  std::string places;                  // '0' and '#'.
  std::vector<std::string> texts{""};  // One before each place, and one after the last.
};

struct Pattern {
  Side whole;
  Side fraction;
  bool grouped = false;
  int powerOfTen = 0;
};

Pattern ReadPattern(std::string_view text) {
  Pattern pattern;
  Side* side = &pattern.whole;
  bool afterComma = false;
  for (size_t i = 0; i < text.size(); ++i) {
    const char sign = text[i];
    if (sign == '0' || sign == '#') {
      side->places += sign;
      side->texts.emplace_back();
      pattern.grouped |= afterComma && side == &pattern.whole;
    } else if (sign == '.') {
      side = &pattern.fraction;
    } else if (sign == ',') {
      afterComma = !pattern.whole.places.empty();
    } else if (sign == '\\') {
      side->texts.back() += text.substr(++i, 1);
    } else if (sign == '\'' || sign == '"') {
      const size_t end = std::min(text.find(sign, i + 1), text.size());
      side->texts.back() += text.substr(i + 1, end - i - 1);
      i = end;
    } else {
      if (sign == '%') pattern.powerOfTen += 2;
      side->texts.back() += sign;
    }
  }
  return pattern;
}

// The digits stand against the point; the first place takes all that have no place of their own.
std::string FillWhole(const Digits& number, const Pattern& pattern, const Culture& culture) {
  const auto& [places, texts] = pattern.whole;
  const int placeCount = static_cast<int>(places.size());
  const std::string digits = number.Whole(placeCount - static_cast<int>(std::min(places.find('0'), places.size())));
  const int digitCount = static_cast<int>(digits.size());

  std::string filled = texts.front();
  for (int after = std::max(placeCount, digitCount) - 1; after >= 0; --after) {
    if (after < digitCount) {
      filled += digits[digitCount - 1 - after];
      if (pattern.grouped && EndsGroup(culture, after)) filled += culture.groupSeparator;
    }
    if (after < placeCount) filled += texts[placeCount - after];
  }
  return filled;
}

std::string FillFraction(const Digits& number, const Side& side, const Culture& culture) {
  const std::string digits = number.Fraction(static_cast<int>(side.places.rfind('0') + 1));
  std::string filled(digits.empty() ? "" : culture.decimalSeparator);
  for (size_t place = 0; place < side.texts.size(); ++place) {
    filled += side.texts[place];
    if (place < digits.size()) filled += digits[place];
  }
  return filled;
}

}  // namespace

std::string FillNumberPattern(Digits number, std::string_view text, const Culture& culture) {
  const Pattern pattern = ReadPattern(text);
  if (pattern.whole.places.empty() && pattern.fraction.places.empty()) {
    return pattern.whole.texts.front() + pattern.fraction.texts.front();
  }
  number.MultiplyByPowerOfTen(pattern.powerOfTen);
  number.RoundToDecimals(static_cast<int>(pattern.fraction.places.size()));
  return (number.IsNegative() ? "-" : "") + FillWhole(number, pattern, culture) +
         FillFraction(number, pattern.fraction, culture);
}

}  // namespace engine
