#include "engine/text/strings.h"

#include "engine/base/errors.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

// Every `step`th character from `first` to `last` is a capital whose small letter lies `toSmall` further on.
struct Capitals {
  char32_t first;
  char32_t last;
  int step;
  int toSmall;

  bool Has(char32_t letter) const { return letter >= first && letter <= last && (letter - first) % step == 0; }
};

constexpr Capitals kCapitals[] = {
    {U'A', U'Z', 1, 32},   {U'À', U'Ö', 1, 32},   {U'Ø', U'Þ', 1, 32},
    {U'Ā', U'Į', 2, 1},    {U'Ĳ', U'Ķ', 2, 1},    {U'Ĺ', U'Ň', 2, 1},
    {U'Ŋ', U'Ŷ', 2, 1},    {U'Ź', U'Ž', 2, 1},    {U'Ÿ', U'Ÿ', 1, 0xFF - 0x178},
    {U'Ơ', U'Ơ', 1, 1},    {U'Ư', U'Ư', 1, 1},    {U'Ș', U'Ț', 2, 1},
    {U'Ḁ', U'Ẕ', 2, 1},    {U'Ạ', U'Ỹ', 2, 1},    {0x386, 0x386, 1, 38},
    {0x388, 0x38A, 1, 37}, {0x38C, 0x38C, 1, 64}, {0x38E, 0x38F, 1, 63},
    {0x391, 0x3A1, 1, 32}, {0x3A3, 0x3AB, 1, 32}, {0x400, 0x40F, 1, 80},
    {0x410, 0x42F, 1, 32}, {0x490, 0x4BE, 2, 1},
};

std::string MapLetters(std::string_view text, char32_t (*map)(char32_t)) {
  std::string mapped;
  for (size_t position = 0; position < text.size();) AppendUtf8(mapped, map(NextCodePoint(text, position)));
  return mapped;
}

}  // namespace

bool IsWhiteSpace(char32_t character) {
  if (character < 0x80) return character == ' ' || (character >= '\t' && character <= '\r');
  constexpr std::u32string_view kOthers = U"\u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u3000";
  return (character >= 0x2000 && character <= 0x200A) || kOthers.find(character) != kOthers.npos;
}

bool IsBlank(std::string_view text) { return TrimStart(text).empty(); }

std::string Trim(std::string_view text) { return TrimStart(TrimEnd(text)); }

std::string TrimStart(std::string_view text) {
  size_t start = 0;
  for (size_t position = 0; position < text.size() && IsWhiteSpace(NextCodePoint(text, position));) start = position;
  return std::string(text.substr(start));
}

std::string TrimEnd(std::string_view text) {
  size_t end = 0;
  for (size_t position = 0; position < text.size();) {
    if (!IsWhiteSpace(NextCodePoint(text, position))) end = position;
  }
  return std::string(text.substr(0, end));
}

std::string Replace(std::string_view text, std::string_view piece, std::string_view replacement) {
  return Join(Split(text, piece), replacement);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyPieces empty) {
  if (separator.empty()) throw Error("The text to look for cannot be empty.");
  std::vector<std::string> pieces;
  while (true) {
    const size_t end = text.find(separator);
    const std::string_view piece = text.substr(0, end);
    if (!piece.empty() || empty == EmptyPieces::Keep) pieces.emplace_back(piece);
    if (end == text.npos) return pieces;
    text.remove_prefix(end + separator.size());
  }
}

std::vector<std::string> Split(std::string_view text, char separator, EmptyPieces empty) {
  return Split(text, std::string_view(&separator, 1), empty);
}

char32_t ToUpper(char32_t letter) {
  if (letter < 'a') return letter;
  if (letter == U'ς') return U'Σ';
  for (const Capitals& capitals : kCapitals) {
    if (capitals.Has(letter - capitals.toSmall)) return letter - capitals.toSmall;
  }
  return letter;
}

char32_t ToLower(char32_t letter) {
  if (letter > 'Z' && letter < 0x80) return letter;
  for (const Capitals& capitals : kCapitals) {
    if (capitals.Has(letter)) return letter + capitals.toSmall;
  }
  return letter;
}

std::string ToUpper(std::string_view text) { return MapLetters(text, ToUpper); }
std::string ToLower(std::string_view text) { return MapLetters(text, ToLower); }

}  // namespace engine
