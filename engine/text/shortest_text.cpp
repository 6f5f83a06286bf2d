#include "engine/text/shortest_text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>

namespace engine {
namespace {

template <class Real>
std::string Shortest(Real number, std::chars_format form) {
  char buffer[32];
  return {buffer, std::to_chars(buffer, std::end(buffer), number, form).ptr};
}

// Numbers with up to `plainDigits` whole digits, or with no zeros to make up, are written without an exponent.
template <class Real>
std::string Write(Real number, int plainDigits) {
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";

  std::string text = Shortest(number, std::chars_format::scientific);
  const size_t mark = text.find('e');
  const int exponent = std::stoi(text.substr(mark + 1));
  std::string digits = text.substr(0, mark);
  std::erase_if(digits, [](char c) { return c == '-' || c == '.'; });
  const int count = static_cast<int>(digits.size());

  if (exponent <= -5 || exponent >= std::max(count, plainDigits)) {
    text[mark] = 'E';
    return text;
  }
  if (exponent + 1 < count) return Shortest(number, std::chars_format::fixed);
  digits.resize(exponent + 1, '0');
  return std::signbit(number) ? "-" + digits : digits;
}

}  // namespace

std::string ShortestText(double number) { return Write(number, 15); }
std::string ShortestText(float number) { return Write(number, 7); }

}  // namespace engine
