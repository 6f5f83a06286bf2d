/*
 * Fills the numbered places of a text. Each argument is turned into a writing function when it is
 * made, so FormatWith needs to know nothing of its type: it goes from brace to brace, has
 * ReadPlace take the place apart, calls the argument's function with the format and the culture,
 * and pads the result. Flaws in the text end in an engine::Error that quotes it.
 */
#include "engine/text/format.h"

#include <cstdlib>

#include "engine/base/errors.h"
#include "engine/text/decimal.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

// Texts may come from a server, which shouldn't be able to ask for a gigabyte of blanks.
constexpr int kMaxWidth = 1000;

template <class Number>
auto NumberWriter(Number number) {
  // Captures the number by value, so the argument may outlive the variable it came from.
  return [number](std::string_view format, const Culture& culture) { return FormatNumber(number, format, culture); };
}

struct Place {
  size_t index = 0;
  int width = 0;  // Negative to stand on the left.
  std::string_view format;
};

// From what stands between the braces.
std::optional<Place> ReadPlace(std::string_view inside) {
  const size_t colon = inside.find(':');
  // The comma is looked for only before the colon, since a format may have commas of its own, as
  // in "{0:#,##0}".
  const std::string_view head = inside.substr(0, colon);
  const size_t comma = head.find(',');
  const std::optional<int> index = ParseInt(head.substr(0, comma));
  const std::optional<int> width = comma == head.npos ? 0 : ParseInt(head.substr(comma + 1));
  if (!index || *index < 0 || !width || *width < -kMaxWidth || *width > kMaxWidth) return std::nullopt;
  return Place{static_cast<size_t>(*index), *width, colon == inside.npos ? "" : inside.substr(colon + 1)};
}

std::string Padded(std::string text, int width) {
  if (width == 0) return text;
  // Counted in UTF-16 units, not bytes, or "€" would pass for three characters. A text longer than
  // the width is never cut.
  const int missing = std::abs(width) - static_cast<int>(Utf16Length(text));
  if (missing > 0) text.insert(width > 0 ? 0 : text.size(), missing, ' ');
  return text;
}

[[noreturn]] void Fail(std::string_view text, const std::string& flaw) {
  throw Error("The format \"" + std::string(text) + "\" " + flaw + ".");
}

}  // namespace

FormatArgument::FormatArgument(std::string text)
    : write([text = std::move(text)](std::string_view, const Culture&) { return text; }) {}
FormatArgument::FormatArgument(double number) : write(NumberWriter(number)) {}
FormatArgument::FormatArgument(float number) : write(NumberWriter(number)) {}
FormatArgument::FormatArgument(std::int64_t number) : write(NumberWriter(number)) {}
FormatArgument::FormatArgument(const Decimal& number) : write(NumberWriter(number)) {}

std::string FormatWith(std::string_view text, std::span<const FormatArgument> arguments, const Culture& culture) {
  if (arguments.empty()) return std::string(text);

  std::string result;
  for (size_t position = 0;;) {
    const size_t brace = text.find_first_of("{}", position);
    result += text.substr(position, brace - position);
    if (brace == text.npos) return result;

    // A doubled brace stands for itself. "{{{0}}}" with 7 gives "{", then the place, then "}", so
    // "{7}".
    if (text.substr(brace + 1).starts_with(text[brace])) {
      result += text[brace];
      position = brace + 2;
      continue;
    }

    // Stops at either kind of brace, so "{0{}" is refused, and a format can't contain braces.
    const size_t end = text.find_first_of("{}", brace + 1);
    if (text[brace] != '{' || end == text.npos || text[end] != '}') Fail(text, "has a stray brace");
    const std::optional<Place> place = ReadPlace(text.substr(brace + 1, end - brace - 1));
    if (!place) Fail(text, "has a malformed place");
    if (place->index >= arguments.size()) Fail(text, "has no argument " + std::to_string(place->index));
    // What an argument writes goes straight to the result and isn't searched for places, so braces
    // in a player's name, say, stay as they are.
    result += Padded(arguments[place->index].Write(place->format, culture), place->width);
    position = end + 1;
  }
}

}  // namespace engine
