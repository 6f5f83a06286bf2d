/*
 * Applies the stored replacements in the order they were added, then fills numbered places from
 * the stored arguments. Adding only appends, so earlier rules keep their order and earlier
 * arguments their numbers.
 */
#include "game/framework/text/text_formatter.h"

#include "engine/text/format.h"
#include "engine/text/strings.h"

namespace Zorv::Helper {

std::string TextFormatter::FormatText(std::string_view text) const {
  std::string result(text);
  for (const TextReplaceEntry& entry : replaceEntries) {
    result = engine::Replace(result, entry.Replace(), entry.ReplaceWith());
  }
  const std::vector<engine::FormatArgument> arguments(stringFormatArguments.begin(), stringFormatArguments.end());
  return engine::FormatWith(result, arguments);
}

void TextFormatter::AddTextReplaceEntries(Entries entries) {
  for (TextReplaceEntry& entry : entries) replaceEntries.push_back(std::move(entry));
}

void TextFormatter::AddStringFormatArguments(Arguments arguments) {
  for (std::string& argument : arguments) stringFormatArguments.push_back(std::move(argument));
}

// The other's arguments come after those already here: behind two of them, its first is reached as
// {2}, not {0}.
void TextFormatter::AddOtherFormattersRules(const TextFormatter& other) {
  AddTextReplaceEntries(other.replaceEntries);
  AddStringFormatArguments(other.stringFormatArguments);
}

}  // namespace Zorv::Helper
