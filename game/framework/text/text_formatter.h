// Fills the placeholders of a text: first by literal replacements, then by numbered places.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorv::Helper {

class TextReplaceEntry {
 public:
  TextReplaceEntry(std::string_view replace, std::string_view replaceWith)
      : replace(replace), replaceWith(replaceWith) {}

  // An empty one is an error when it is applied.
  const std::string& Replace() const { return replace; }
  const std::string& ReplaceWith() const { return replaceWith; }

 private:
  std::string replace;
  std::string replaceWith;
};

class TextFormatter {
 public:
  using Entries = std::vector<TextReplaceEntry>;
  using Arguments = std::vector<std::string>;

  TextFormatter() = default;
  explicit TextFormatter(Entries replaceEntries, Arguments stringFormatArguments = {})
      : replaceEntries(std::move(replaceEntries)), stringFormatArguments(std::move(stringFormatArguments)) {}
  explicit TextFormatter(Arguments stringFormatArguments) : stringFormatArguments(std::move(stringFormatArguments)) {}

  // A later entry sees what an earlier one put in. Without arguments braces stay as they are; with them, a place that
  // has none is an error.
  std::string FormatText(std::string_view text) const;

  void AddTextReplaceEntries(Entries entries);
  void AddStringFormatArguments(Arguments arguments);
  void AddOtherFormattersRules(const TextFormatter& other);

 private:
  Entries replaceEntries;
  Arguments stringFormatArguments;
};

}  // namespace Zorv::Helper
