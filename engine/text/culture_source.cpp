// Reads cultures from ICU, each when it is first asked for.
#include <unicode/decimfmt.h>
#include <unicode/locid.h>

#include <map>
#include <memory>

#include "engine/base/errors.h"
#include "engine/text/culture.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

using Symbols = icu::DecimalFormatSymbols;

// With the signs that a Latin font has, and without marks of direction.
std::string Plain(const icu::UnicodeString& written) {
  std::string text;
  written.toUTF8String(text);
  // The narrow space becomes a plain no-break space, the typographic minus a hyphen and the wide
  // yen sign the usual one. The two marks of direction are dropped.
  for (const auto& [rare, common] :
       {std::pair{"\u202F", "\u00A0"}, {"\u2212", "-"}, {"\uFFE5", "¥"}, {"\u200E", ""}, {"\u200F", ""}}) {
    text = Replace(text, rare, common);
  }
  return text;
}

// Takes the locale by value, because it adds a keyword to it. "latn" asks for the digits 0 to 9;
// without it some locales would write no "1" for PatternsOf to split at.
std::unique_ptr<icu::DecimalFormat> FormatOf(icu::Locale locale, UNumberFormatStyle style) {
  UErrorCode status = U_ZERO_ERROR;
  locale.setKeywordValue("numbers", "latn", status);
  icu::NumberFormat* format = icu::NumberFormat::createInstance(locale, style, status);
  if (U_FAILURE(status)) throw Error(std::string("ICU has no numbers for ") + locale.getName());
  return std::unique_ptr<icu::DecimalFormat>(static_cast<icu::DecimalFormat*>(format));
}

// What the format writes around the digit 1.
Culture::SignedPatterns PatternsOf(icu::DecimalFormat& format, double one) {
  // Without this, "$1.00" would leave ".00" as the text after the number. The change stays in the
  // format that was passed in.
  format.setMaximumFractionDigits(0);
  const auto around = [&](double number) {
    icu::UnicodeString written;
    // "-1 %" splits into "-" and " %", the two sides of the pattern.
    const std::vector<std::string> sides = Split(Plain(format.format(number, written)), '1');
    return Culture::Pattern{sides.front(), sides.back()};
  };
  return {around(one), around(-one)};
}

Culture Read(const icu::Locale& locale) {
  const auto money = FormatOf(locale, UNUM_CURRENCY);
  const auto percent = FormatOf(locale, UNUM_PERCENT);
  const Symbols& symbols = *money->getDecimalFormatSymbols();
  // Must be read before PatternsOf sets the same format's fraction digits to 0, or each currency
  // would seem to have none.
  const int digits = money->getMaximumFractionDigits();
  // 0 when the locale has no separate size for the upper groups; 3 is used then.
  const int upperGroupSize = percent->getSecondaryGroupingSize();
  icu::UnicodeString language;
  return {
      .name = std::string(locale.getLanguage()) + "-" + locale.getCountry(),
      .nativeName = Plain(locale.getDisplayLanguage(locale, language)),
      .decimalSeparator = Plain(symbols.getSymbol(Symbols::kDecimalSeparatorSymbol)),
      .groupSeparator = Plain(symbols.getSymbol(Symbols::kGroupingSeparatorSymbol)),
      .percentPatterns = PatternsOf(*percent, 0.01),
      .currency = {Plain(symbols.getSymbol(Symbols::kIntlCurrencySymbol)),
                   Plain(symbols.getSymbol(Symbols::kCurrencySymbol)), PatternsOf(*money, 1), digits},
      .upperGroupSize = upperGroupSize > 0 ? upperGroupSize : 3,
  };
}

// The pointer stays good as the map grows, since a std::map doesn't move its entries.
const Culture* Known(const icu::Locale& wanted) {
  // What ICU says never changes, so this outlasts a run.
  static std::map<std::string, Culture> read;
  // Keeps only language and country, so names that differ in script or keywords share one entry.
  const icu::Locale locale(wanted.getLanguage(), wanted.getCountry());
  if (const auto found = read.find(locale.getName()); found != read.end()) return &found->second;

  int count = 0;
  const icu::Locale* available = icu::Locale::getAvailableLocales(count);
  const bool isKnown = std::any_of(available, available + count, [&](const icu::Locale& other) {
    return std::string_view(other.getLanguage()) == locale.getLanguage() &&
           std::string_view(other.getCountry()) == locale.getCountry();
  });
  // A language without a country isn't enough: "fr" gives null here, and Closest then asks
  // Likeliest.
  if (!isKnown || !*locale.getCountry()) return nullptr;
  return &read.emplace(locale.getName(), Read(locale)).first->second;
}

const Culture* Likeliest(const char* language, const char* region) {
  icu::Locale locale(language, region);
  UErrorCode status = U_ZERO_ERROR;
  // Fills in what is missing: "fr" becomes French in Latin script in France, from which Known
  // takes fr-FR.
  locale.addLikelySubtags(status);
  return Known(locale);
}

}  // namespace

const Culture* Culture::Find(std::string_view name) { return Known(icu::Locale(std::string(name).c_str())); }

const Culture& Culture::Closest(std::string_view name) {
  const Culture* culture = Find(name);
  // For a region that isn't known, the language alone decides: "fr-XX" ends at fr-FR.
  if (!culture) culture = Likeliest(icu::Locale(std::string(name).c_str()).getLanguage(), "");
  return culture ? *culture : *Find("en-US");
}

// A currency's code begins with its country's.
const Culture* Culture::OfCurrency(std::string_view isoCode) {
  const std::string code = engine::ToUpper(isoCode);
  // "USD" asks for the likeliest language of "US". The euro's "EU" is no country, so Germany
  // stands in for it.
  const Culture* culture = Likeliest("und", code == "EUR" ? "DE" : code.substr(0, 2).c_str());
  // The first two letters may lead to a country that uses another currency, so the culture counts
  // only if its own code is the one asked for.
  return culture && culture->currency.isoCode == code ? culture : nullptr;
}

}  // namespace engine
