// Numbers as they are typed on the command line and in scripts.
#pragma once

#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

namespace app {

// None unless the whole text is one finite number of that type.
template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
  Number number{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc() || stop != end || !std::isfinite(number)) return std::nullopt;
  return number;
}

}  // namespace app
