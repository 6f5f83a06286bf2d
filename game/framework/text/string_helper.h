// Small operations on names and texts.
#pragma once

#include <string>
#include <string_view>

#include "game/framework/sequences/lazy_sequence.h"

namespace Zorv::Helper::StringHelper {

// Pieces of `chunkSize` UTF-16 units, at least 1. A character that would be cut in half opens the next piece.
LazySequence<std::string> SplitIntoChunks(std::string str, int chunkSize);

// Empty text is an error.
std::string FirstCharToUpper(std::string_view input);
// Removes each separator and makes a capital of what follows it: "a_b_c" gives "aBC".
std::string TitleCase(std::string_view unformattedString, char wordSeparator);
// "my_field name" gives "MyFieldName".
std::string FormatClassOrVariableName(std::string_view unformattedClassName);
std::string RemoveNamespace(std::string_view typeName);

bool DoesStringEndWithDigits(std::string_view str);
std::string RemoveDigitsFromEnd(std::string_view str);
// -1 when there are none. A number past 32 bits is an error.
int GetDigitsFromEnd(std::string_view str);

// Counted from the left, without overlap.
int GetSnippetCount(std::string_view content, std::string_view snippet);

// Keeps ASCII letters and digits, spaces and hyphens.
std::string RemoveNonAlphanumericCharacters(std::string_view str);
std::string RemoveWhitespace(std::string_view str);
// A tag runs from "<" to the next ">" on the same line.
std::string RemoveHtmlTags(std::string_view str);

}  // namespace Zorv::Helper::StringHelper
