// Numbers as text, by a format and a culture.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/text/culture.h"

namespace engine {

class Decimal;

// A format is one of these letters with an optional count of digits, or else a pattern.
//
//   "", G, R  the shortest text that reads back    D2  07 (whole numbers only)
//   F1        1234.5                               N0  1,235
//   E2, e2    1.23E+003, 1.23e+003                 P0  25%
//
// In a pattern "0" is a digit, "#" a digit if there is one, "." the point, "," between digits asks for groups, and
// "%" multiplies by 100. All else, and what is quoted or follows a backslash, stands as it is: "+0.# min".
//
// Halves round away from zero, judged by the first 15 digits (7 of a float): 2.675 in "0.00" is 2.68.
// An unknown letter is an engine::Error.
std::string FormatNumber(double number, std::string_view format = "", const Culture& culture = Culture::Current());
std::string FormatNumber(float number, std::string_view format = "", const Culture& culture = Culture::Current());
std::string FormatNumber(std::int64_t number, std::string_view format = "",
                         const Culture& culture = Culture::Current());
std::string FormatNumber(const Decimal& number, std::string_view format = "",
                         const Culture& culture = Culture::Current());

template <std::integral Whole>
std::string FormatNumber(Whole number, std::string_view format = "", const Culture& culture = Culture::Current()) {
  return FormatNumber(static_cast<std::int64_t>(number), format, culture);
}

}  // namespace engine
