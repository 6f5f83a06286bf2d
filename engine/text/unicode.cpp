#include "engine/text/unicode.h"

namespace engine {
namespace {

constexpr char32_t kReplacement = 0xFFFD;
constexpr char32_t kFirstPaired = 0x10000;

bool IsHighSurrogate(char32_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsLowSurrogate(char32_t unit) { return unit >= 0xDC00 && unit < 0xE000; }
bool IsCharacter(char32_t code) { return code <= 0x10FFFF && !IsHighSurrogate(code) && !IsLowSurrogate(code); }

size_t UnitsOf(char32_t code) { return code < kFirstPaired ? 1 : 2; }
size_t BytesOf(char32_t code) { return code < 0x80 ? 1 : code < 0x800 ? 2 : code < kFirstPaired ? 3 : 4; }

}  // namespace

char32_t NextCodePoint(std::string_view text, size_t& position) {
  const auto lead = static_cast<unsigned char>(text.at(position++));
  if (lead < 0x80) return lead;

  const size_t following = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
  if (lead < 0xC0 || lead > 0xF4 || position + following > text.size()) return kReplacement;

  char32_t code = lead & (0x3F >> following);
  for (const char byte : text.substr(position, following)) {
    if ((byte & 0xC0) != 0x80) return kReplacement;
    code = code << 6 | (byte & 0x3F);
  }
  if (!IsCharacter(code) || BytesOf(code) != following + 1) return kReplacement;
  position += following;
  return code;
}

void AppendUtf8(std::string& text, char32_t codePoint) {
  if (!IsCharacter(codePoint)) codePoint = kReplacement;
  constexpr unsigned char kLeadBits[] = {0x00, 0xC0, 0xE0, 0xF0};
  size_t following = BytesOf(codePoint) - 1;
  text += static_cast<char>(kLeadBits[following] | codePoint >> (6 * following));
  while (following-- > 0) text += static_cast<char>(0x80 | (codePoint >> (6 * following) & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  for (size_t position = 0; position < text.size();) {
    const char32_t code = NextCodePoint(text, position);
    if (code < kFirstPaired) {
      units += static_cast<char16_t>(code);
    } else {
      units += static_cast<char16_t>(0xD800 + ((code - kFirstPaired) >> 10));
      units += static_cast<char16_t>(0xDC00 + (code & 0x3FF));
    }
  }
  return units;
}

std::string FromUtf16(std::u16string_view units) {
  std::string text;
  for (size_t i = 0; i < units.size(); ++i) {
    char32_t code = units[i];
    if (IsHighSurrogate(code) && i + 1 < units.size() && IsLowSurrogate(units[i + 1])) {
      code = kFirstPaired + ((code & 0x3FF) << 10 | (units[++i] & 0x3FF));
    }
    AppendUtf8(text, code);
  }
  return text;
}

size_t Utf16Length(std::string_view text) {
  size_t length = 0;
  for (size_t position = 0; position < text.size();) length += UnitsOf(NextCodePoint(text, position));
  return length;
}

std::string Utf16Prefix(std::string_view text, size_t units) {
  size_t end = 0;
  for (size_t position = 0, length = 0; position < text.size(); end = position) {
    length += UnitsOf(NextCodePoint(text, position));
    if (length > units) break;
  }
  return std::string(text.substr(0, end));
}

}  // namespace engine
