// The part of the LocalizationManager that writes numbers, durations and names into a text's placeholders.
#include "engine/time/time_span.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/loc_category.h"

namespace Zorv::Localization {
namespace {

using engine::Format;
using Helper::TextFormatter;
using Helper::TextReplaceEntry;

// Shows the two largest units and drops the rest without rounding: 90000 seconds give "1d 1h",
// 3959 give "1h 5m" and 3570 give "59m 30s". The totals choose the form, and the parts fill it.
std::string DurationText(engine::TimeSpan span) {
  if (span.TotalDays() >= 1) return Format("{0}d {1}h", span.Days(), span.Hours());
  if (span.TotalHours() < 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
  return Format("{0}h {1}m", span.Hours(), span.Minutes());
}

// The formatters below all pass through here, so each uses the same placeholder and number format
// as its entry.
TextFormatter FormatterOf(TextReplaceEntry entry) { return TextFormatter(TextFormatter::Entries{std::move(entry)}); }

}  // namespace

TextReplaceEntry LocalizationManager::GetNumberValueReplaceEntry(int value) {
  return {DefaultReplaceString, std::to_string(value)};
}

TextReplaceEntry LocalizationManager::GetNumberValueReplaceEntry(double value) {
  // At most two decimals and no trailing zeros: 7.0 gives "7" and 7.256 gives "7.26".
  return {DefaultReplaceString, Format("{0:0.##}", value)};
}

TextReplaceEntry LocalizationManager::GetDurationValueReplaceEntry(double seconds) {
  return {"()t", DurationText(engine::TimeSpan::FromSeconds(seconds))};
}

// Expects a fraction: 0.125 gives "12.5%", while 12.5 would give "1250%". The sign belongs to the
// placeholder, so it is written back with the number.
TextReplaceEntry LocalizationManager::GetPercentageValueReplaceEntry(double fraction) {
  return {"()%", Format("{0:0.##}%", fraction * 100)};
}

// The placeholder includes its "x" because the sign moves from behind the number to the front.
TextReplaceEntry LocalizationManager::GetMultiplierValueReplaceEntry(double value) {
  return {"()x", Format("x{0:0.##}", value)};
}

// Shares "()" with the plain numbers, so a text can't tell the two kinds of place apart.
TextReplaceEntry LocalizationManager::GetStringReplaceEntry(std::string_view text) {
  return {DefaultReplaceString, text};
}

// A product that the category doesn't list leaves the place empty, and GetFirstItemEntryText logs
// the error.
TextReplaceEntry LocalizationManager::GetProductReplaceEntry(std::string_view productId) {
  return {"(station)", GetFirstItemEntryText(LocCategory::ProductUpgradesMenu, productId).value_or("")};
}

TextFormatter LocalizationManager::GetNumberValueFormatter(int value) {
  return FormatterOf(GetNumberValueReplaceEntry(value));
}

TextFormatter LocalizationManager::GetNumberValueFormatter(double value) {
  return FormatterOf(GetNumberValueReplaceEntry(value));
}

TextFormatter LocalizationManager::GetDurationValueFormatter(double seconds) {
  return FormatterOf(GetDurationValueReplaceEntry(seconds));
}

TextFormatter LocalizationManager::GetPercentageValueFormatter(double fraction) {
  return FormatterOf(GetPercentageValueReplaceEntry(fraction));
}

TextFormatter LocalizationManager::GetMultiplierValueTextFormatter(double value) {
  return FormatterOf(GetMultiplierValueReplaceEntry(value));
}

TextFormatter LocalizationManager::GetStringReplaceFormatter(std::string_view text) {
  return FormatterOf(GetStringReplaceEntry(text));
}

// The name is looked up now, in the current language. A formatter kept across a language change
// still holds the old name.
TextFormatter LocalizationManager::GetProductFormatter(std::string_view productId) {
  return FormatterOf(GetProductReplaceEntry(productId));
}

}  // namespace Zorv::Localization
