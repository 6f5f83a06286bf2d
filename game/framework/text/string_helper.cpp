/*
 * Splits, cleans and recases UTF-8 texts and reads the number at their end. Where whole characters
 * matter, code points are decoded; searches for ASCII marks go byte by byte, which can't hit the
 * inside of a longer character. The naming functions build on FirstCharToUpper, and those for
 * trailing digits on RemoveDigitsFromEnd, so they agree on what a digit is.
 */
#include "game/framework/text/string_helper.h"

#include "engine/base/errors.h"
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/text/values.h"

namespace Zorv::Helper::StringHelper {
namespace {

std::string KeepCharacters(std::string_view text, bool (*wanted)(char32_t)) {
  std::string kept;
  // The loop has no step of its own because NextCodePoint moves the position on.
  for (size_t position = 0; position < text.size();) {
    const char32_t character = engine::NextCodePoint(text, position);
    if (wanted(character)) engine::AppendUtf8(kept, character);
  }
  return kept;
}

}  // namespace

LazySequence<std::string> SplitIntoChunks(std::string str, int chunkSize) {
  // Checked outside the lambda, so that a bad size fails at the call and not when the first piece
  // is read.
  if (chunkSize < 1) throw engine::Error("chunkSize must be at least 1");
  // The outer function owns the text, and each pass over the sequence starts with a fresh view of
  // it, so the pieces can be read more than once.
  return LazySequence<std::string>([str = std::move(str), chunkSize] {
    return [rest = std::string_view(str), chunkSize]() mutable -> std::optional<std::string> {
      if (rest.empty()) return std::nullopt;
      std::string chunk = engine::Utf16Prefix(rest, chunkSize);
      // An empty piece would take nothing off the rest, and the sequence would never end.
      if (chunk.empty()) chunk = engine::Utf16Prefix(rest, 2);  // One character that is longer than a chunk.
      rest.remove_prefix(chunk.size());
      return chunk;
    };
  });
}

std::string FirstCharToUpper(std::string_view input) {
  if (input.empty()) throw engine::Error("input cannot be empty");
  size_t rest = 0;
  std::string result;
  engine::AppendUtf8(result, engine::ToUpper(engine::NextCodePoint(input, rest)));
  return result.append(input.substr(rest));
}

std::string TitleCase(std::string_view unformattedString, char wordSeparator) {
  std::string text(unformattedString);
  // Searches again from the same place, since the separator is gone and another may have moved up:
  // "a__c" becomes "a_c" and then "aC".
  for (size_t place = text.find(wordSeparator); place != text.npos; place = text.find(wordSeparator, place)) {
    const std::string rest = text.substr(place + 1);
    // FirstCharToUpper throws on empty text, which is what a separator at the end leaves.
    text.replace(place, text.npos, rest.empty() ? rest : FirstCharToUpper(rest));
  }
  return text;
}

std::string FormatClassOrVariableName(std::string_view unformattedClassName) {
  return TitleCase(TitleCase(FirstCharToUpper(unformattedClassName), '_'), ' ');
}

// Without a dot rfind gives npos, and adding 1 wraps to 0, so the whole name is kept.
// RemoveDigitsFromEnd relies on the same wrap for a text of digits only.
std::string RemoveNamespace(std::string_view typeName) { return std::string(typeName.substr(typeName.rfind('.') + 1)); }

bool DoesStringEndWithDigits(std::string_view str) { return RemoveDigitsFromEnd(str) != str; }

std::string RemoveDigitsFromEnd(std::string_view str) {
  return std::string(str.substr(0, str.find_last_not_of("0123456789") + 1));
}

int GetDigitsFromEnd(std::string_view str) {
  const std::string_view digits = str.substr(RemoveDigitsFromEnd(str).size());
  if (digits.empty()) return -1;
  if (const std::optional<int> number = engine::ParseInt(digits)) return *number;
  throw engine::Error("The number at the end of \"" + std::string(str) + "\" is too large for 32 bits.");
}

int GetSnippetCount(std::string_view content, std::string_view snippet) {
  // One more piece than there are snippets: "aaaaa" split at "aa" gives "", "" and "a", so 2.
  return static_cast<int>(engine::Split(content, snippet).size()) - 1;
}

std::string RemoveNonAlphanumericCharacters(std::string_view str) {
  return KeepCharacters(str, [](char32_t c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == ' ' || c == '-';
  });
}

std::string RemoveWhitespace(std::string_view str) {
  return KeepCharacters(str, [](char32_t c) { return !engine::IsWhiteSpace(c); });
}

std::string RemoveHtmlTags(std::string_view str) {
  std::string result;
  // Where in the result the open tag began. Characters are copied first, and a ">" then cuts the
  // result back to here; a second "<" doesn't move it.
  size_t tagStart = result.npos;
  for (const char character : str) {
    if (character == '<' && tagStart == result.npos) tagStart = result.size();
    result += character;
    if (character == '>' && tagStart != result.npos) result.resize(tagStart);
    // A line break forgets the open tag, whose text therefore stays.
    if (character == '>' || character == '\n') tagStart = result.npos;
  }
  return result;
}

}  // namespace Zorv::Helper::StringHelper
