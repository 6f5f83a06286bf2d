// Everyday operations on UTF-8 texts. None of them depends on the device or its culture.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Unicode white space, the no-break space included.
bool IsWhiteSpace(char32_t character);
// Empty, or nothing but white space.
bool IsBlank(std::string_view text);

std::string Trim(std::string_view text);
std::string TrimStart(std::string_view text);
std::string TrimEnd(std::string_view text);

inline bool Contains(std::string_view text, std::string_view piece) { return text.find(piece) != text.npos; }

// Every occurrence, from the left and without overlap. An empty `piece` is an error.
std::string Replace(std::string_view text, std::string_view piece, std::string_view replacement);

enum class EmptyPieces { Keep, Drop };

// With empty pieces kept, n separators give n + 1 pieces. An empty separator is an error.
std::vector<std::string> Split(std::string_view text, std::string_view separator,
                               EmptyPieces empty = EmptyPieces::Keep);
std::vector<std::string> Split(std::string_view text, char separator, EmptyPieces empty = EmptyPieces::Keep);

template <class Texts = std::initializer_list<std::string_view>>
std::string Join(const Texts& texts, std::string_view separator) {
  std::string joined;
  std::string_view before;
  for (const auto& text : texts) {
    joined.append(before).append(text);
    before = separator;
  }
  return joined;
}

// Letter for letter, in the Latin, Greek and Cyrillic alphabets.
char32_t ToUpper(char32_t letter);
char32_t ToLower(char32_t letter);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

}  // namespace engine
