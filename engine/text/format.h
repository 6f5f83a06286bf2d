// Composite formats: texts with numbered places, as in Format("{0}h {1:D2}m", hours, minutes).
#pragma once

#include <concepts>
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/culture.h"
#include "engine/text/number_format.h"
#include "engine/text/values.h"

namespace engine {

// What fills a place: a number, a text, a truth value, or anything with a ToString(format), such as a date or a
// span. It holds a copy, so a list of arguments can be kept and handed on.
class FormatArgument {
 public:
  FormatArgument(std::string text);
  FormatArgument(std::string_view text) : FormatArgument(std::string(text)) {}
  FormatArgument(const char* text) : FormatArgument(std::string(text)) {}
  template <std::same_as<char> Character>
  FormatArgument(Character character) : FormatArgument(std::string(1, character)) {}
  template <std::same_as<bool> Bool>
  FormatArgument(Bool truth) : FormatArgument(ToText(truth)) {}

  FormatArgument(double number);
  FormatArgument(float number);
  FormatArgument(std::int64_t number);
  FormatArgument(const Decimal& number);
  template <std::integral Whole>
  requires(!std::same_as<Whole, bool> && !std::same_as<Whole, char>) FormatArgument(Whole number)
      : FormatArgument(static_cast<std::int64_t>(number)) {}

  template <class Value>
  requires requires(const Value& value, std::string_view format) { value.ToString(format); }
  FormatArgument(const Value& value)
      : write([value](std::string_view format, const Culture&) {
          return format.empty() ? value.ToString() : value.ToString(format);
        }) {}

  std::string Write(std::string_view format, const Culture& culture) const { return write(format, culture); }

 private:
  std::function<std::string(std::string_view format, const Culture& culture)> write;
};

// A place is {index}, {index:format} or {index,width:format}; {{ and }} are braces. A missing argument or a stray
// brace is an engine::Error. Without any arguments the text stays as it is, braces and all.
std::string FormatWith(std::string_view text, std::span<const FormatArgument> arguments,
                       const Culture& culture = Culture::Current());

// For the player's eyes.
template <class... Arguments>
std::string Format(std::string_view text, const Arguments&... arguments) {
  return FormatWith(text, std::initializer_list<FormatArgument>{FormatArgument(arguments)...});
}

// For what is stored, sent or logged.
template <class... Arguments>
std::string FormatInvariant(std::string_view text, const Arguments&... arguments) {
  return FormatWith(text, std::initializer_list<FormatArgument>{FormatArgument(arguments)...}, Culture::Invariant());
}

}  // namespace engine
