/*
 * Compares UTF-8 texts one code point at a time, by weights. CompareBy stops at the first pair
 * whose weights differ; if there is none, the text that ends first comes first. The public
 * functions differ in the weight they pass, and Collate makes a second pass for case.
 */
#include "engine/text/compare.h"

#include "engine/text/strings.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

constexpr int kAllCharacters = 0x110000;

int CompareBy(int (*weight)(char32_t), std::string_view a, std::string_view b) {
  size_t inA = 0;
  size_t inB = 0;
  while (inA < a.size() && inB < b.size()) {
    if (const int difference = weight(NextCodePoint(a, inA)) - weight(NextCodePoint(b, inB))) return difference;
  }
  return static_cast<int>(inA < a.size()) - static_cast<int>(inB < b.size());
}

// In UTF-16 the characters from U+E000 to U+FFFF come after those that take two units.
int UnitWeight(char32_t character) {
  // U+FFFD becomes 0x11FFFD and so lands behind U+10FFFF, the last character of all.
  return static_cast<int>(character) + (character >= 0xE000 && character <= 0xFFFF ? kAllCharacters : 0);
}

int CaselessWeight(char32_t character) { return UnitWeight(ToUpper(character)); }

int LetterWeight(char32_t character) {
  constexpr std::u32string_view kSigns = U" _-,;:!?.'\"()[]{}@*/\\&#%`^+<=>|~$";
  const size_t sign = kSigns.find(character);
  // A sign weighs its place in the list; the rest come after the whole list, in order of their
  // small letters' code points.
  return static_cast<int>(sign != kSigns.npos ? sign : kSigns.size() + ToLower(character));
}

int CaseWeight(char32_t character) { return ToLower(character) == character ? 0 : 1; }

}  // namespace

int CompareOrdinal(std::string_view a, std::string_view b) { return CompareBy(UnitWeight, a, b); }
int CompareIgnoringCase(std::string_view a, std::string_view b) { return CompareBy(CaselessWeight, a, b); }
bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return CompareIgnoringCase(a, b) == 0; }

// Case counts only when all letters tie: "Ab" comes before "aC" because of the b, but "a" before
// "A" because of the 0 for small letters.
int Collate(std::string_view a, std::string_view b) {
  const int byLetter = CompareBy(LetterWeight, a, b);
  return byLetter != 0 ? byLetter : CompareBy(CaseWeight, a, b);
}

}  // namespace engine
