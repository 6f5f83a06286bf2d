// Texts are UTF-8; limits and cuts that the outside world sets count UTF-16 units.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// The character that starts at `position`, which moves past it. A malformed byte reads as U+FFFD.
char32_t NextCodePoint(std::string_view text, size_t& position);

// What is no character (half a surrogate pair) is written as U+FFFD.
void AppendUtf8(std::string& text, char32_t codePoint);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);

size_t Utf16Length(std::string_view text);

// The longest beginning of at most `units` UTF-16 units. A character is never cut in half.
std::string Utf16Prefix(std::string_view text, size_t units);

}  // namespace engine
