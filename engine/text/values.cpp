#include "engine/text/values.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "engine/text/compare.h"
#include "engine/text/digits.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

template <class Number>
std::optional<Number> ReadWholly(std::string_view text) {
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

template <class Real>
std::optional<Real> ParseReal(std::string_view untrimmed, const Culture& culture) {
  using Limits = std::numeric_limits<Real>;
  const std::string text = Trim(untrimmed);
  if (text == culture.notANumberSign) return Limits::quiet_NaN();
  if (text == culture.infinitySign) return Limits::infinity();
  if (text.starts_with('-') && text.substr(1) == culture.infinitySign) return -Limits::infinity();

  const size_t wholeEnd = std::min({text.find(culture.decimalSeparator), text.find_first_of("eE"), text.size()});
  const std::optional<std::string> whole = WithoutGroups(text.substr(0, wholeEnd), culture);
  if (!whole || whole->find_first_not_of("+-0123456789") != text.npos) return std::nullopt;
  return ReadWholly<Real>(*whole + Replace(text.substr(wholeEnd), culture.decimalSeparator, "."));
}

}  // namespace

std::optional<bool> ParseBool(std::string_view text) {
  const std::string word = Trim(text);
  if (EqualsIgnoringCase(word, "true")) return true;
  if (EqualsIgnoringCase(word, "false")) return false;
  return std::nullopt;
}

std::optional<int> ParseInt(std::string_view text) { return ReadWholly<int>(Trim(text)); }
std::optional<std::int64_t> ParseInt64(std::string_view text) { return ReadWholly<std::int64_t>(Trim(text)); }

std::optional<double> ParseDouble(std::string_view text, const Culture& culture) {
  return ParseReal<double>(text, culture);
}

std::optional<float> ParseFloat(std::string_view text, const Culture& culture) {
  return ParseReal<float>(text, culture);
}

}  // namespace engine
