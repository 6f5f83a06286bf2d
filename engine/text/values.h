// Plain values as text and back. Unless a culture is given, alike on every device.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/text/culture.h"
#include "engine/text/shortest_text.h"

namespace engine {

// "True" and "False", and numbers in their shortest form.
template <class Value>
requires std::integral<Value> || std::floating_point<Value> std::string ToText(Value value) {
  if constexpr (std::same_as<Value, bool>) {
    return value ? "True" : "False";
  } else if constexpr (std::integral<Value>) {
    return std::to_string(value);
  } else {
    return ShortestText(value);
  }
}

// All of these allow blanks around the value, and give none for any other text or for a number out of range.

// "true" or "false" in any case.
std::optional<bool> ParseBool(std::string_view text);

// Digits after an optional sign.
std::optional<int> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseInt64(std::string_view text);

// Also with a fraction, an exponent, or the culture's signs for infinity and not-a-number. Group separators must
// stand where they belong, so that "1,5" in the wrong culture is refused and not read as 15.
std::optional<double> ParseDouble(std::string_view text, const Culture& culture = Culture::Invariant());
std::optional<float> ParseFloat(std::string_view text, const Culture& culture = Culture::Invariant());

}  // namespace engine
