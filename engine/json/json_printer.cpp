// Writes a JSON tree as compact text.
#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/text/shortest_text.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

// Appends to one string while walking the tree. Print gives that string away at the end, so it can
// be called only on a temporary or moved printer, once.
class Printer {
 public:
  explicit Printer(Json::Style style) : stored(style == Json::Style::Stored) {}

  std::string Print(const Json& value) && {
    WriteValue(value, 0);
    return std::move(out);
  }

 private:
  void WriteValue(const Json& value, int depth) {
    switch (value.GetKind()) {
      case Json::Kind::Null:
        out += "null";
        return;
      case Json::Kind::Bool:
        out += value.AsBool() ? "true" : "false";
        return;
      case Json::Kind::Integer:
        out += std::to_string(value.AsInteger());
        return;
      case Json::Kind::Real:
        return WriteReal(value.AsNumber());
      case Json::Kind::Text:
        return WriteText(value.AsText());
      case Json::Kind::List:
        return WriteList(value.Items(), Deeper(depth));
      case Json::Kind::Object:
        return WriteObject(value.Members(), Deeper(depth));
    }
  }

  // The outermost list or object comes in with 0 and is written at depth 1. One that is already
  // inside kMaxDepth others is refused, even when it is empty.
  static int Deeper(int depth) {
    if (depth == Json::kMaxDepth) throw Error("The value is nested too deeply to be read back.");
    return depth + 1;
  }

  void WriteList(const Json::List& items, int depth) {
    out += '[';
    for (const Json& item : items) {
      if (&item != items.data()) out += ',';
      WriteValue(item, depth);
    }
    out += ']';
  }

  void WriteObject(const Json::Object& members, int depth) {
    out += '{';
    for (const Json::Member& member : members) {
      if (&member != members.data()) out += ',';
      WriteText(member.name);
      out += ':';
      WriteValue(member.value, depth);
    }
    out += '}';
  }

  void WriteReal(double number) {
    // JSON has no notation for infinity or NaN, so the standard style puts null. Returning here
    // also keeps the .0 below off words such as NaN.
    if (!std::isfinite(number)) {
      out += stored ? ShortestText(number) : "null";
      return;
    }
    const std::string text = ShortestText(number);
    out += text;
    // Marks a whole real as one: a text of 5 becomes 5.0 and isn't read back as an integer, while
    // 1E+15 stays as it is.
    if (text.find_first_of(".E") == std::string::npos) out += ".0";
  }

  void WriteText(std::string_view text) {
    out += '"';
    // Each round copies a run of plain characters, possibly an empty one, and then writes the one
    // character that ended it; NextCodePoint moves position past that character.
    for (size_t position = 0; position < text.size();) {
      const size_t plain = PlainLength(text.substr(position));
      out += text.substr(position, plain);
      position += plain;
      if (position < text.size()) WriteCharacter(NextCodePoint(text, position));
    }
    out += '"';
  }

  // Nearly all that is written stands for itself.
  static size_t PlainLength(std::string_view text) {
    const auto isPlain = [](char letter) { return letter >= ' ' && letter < 127 && letter != '"' && letter != '\\'; };
    return std::ranges::find_if_not(text, isPlain) - text.begin();
  }

  void WriteCharacter(char32_t code) {
    if (const char letter = EscapeLetter(code)) {
      out += '\\';
      out += letter;
    } else if (stored ? code > 127 : code < ' ') {
      // The stored style escapes what is beyond 127 and leaves a control character without a
      // letter, such as 0x01, as it is; the standard style does the reverse.
      WriteUnitEscapes(code);
    } else {
      AppendUtf8(out, code);
    }
  }

  char EscapeLetter(char32_t code) const {
    // clang-format off
    switch (code) {
      case '"': return '"';
      case '\\': return '\\';
      case '\b': return 'b';
      case '\f': return 'f';
      case '\n': return 'n';
      case '\r': return 'r';
      case '\t': return 't';
      case '\a': return stored ? 'a' : '\0';
      case '\0': return stored ? '0' : '\0';
      default: return '\0';
    }
    // clang-format on
  }

  void WriteUnitEscapes(char32_t code) {
    std::string character;
    AppendUtf8(character, code);
    for (const char16_t unit : ToUtf16(character)) {
      out += "\\u";
      for (int shift = 12; shift >= 0; shift -= 4) out += "0123456789abcdef"[unit >> shift & 0xF];
    }
  }

  bool stored;
  std::string out;
};

}  // namespace

std::string Json::Print(Style style) const { return Printer(style).Print(*this); }

}  // namespace engine
