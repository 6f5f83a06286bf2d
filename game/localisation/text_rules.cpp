// The rules for texts: what a table asks of its text ids, and a table of texts of itself.
#include <set>

#include "engine/draw/font.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/text/values.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/localisation/global_lookup.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/localisation/supported_languages.h"

namespace Zorv::Data {

// Makes the real look-up and drops its result, so the rule agrees with what a label would get.
// Whatever standard exception comes out is replaced by one message that names the id.
void RequireText(std::string_view locId) {
  try {
    Localization::LocalizationManager::GetLocData(locId);
  } catch (const std::exception&) {
    throw engine::Error("there is no text \"" + std::string(locId) + "\"");
  }
}

}  // namespace Zorv::Data

// What a table of texts must get right itself, so that no look-up fails and no label shows a box.
namespace Zorv::Localization {
namespace {

// The numbered places without their formats, the named ones, and the tags that show a picture or answer a tap.
std::set<std::string> PlaceholdersOf(std::string_view text) {
  std::set<std::string> found;
  for (; !text.empty(); text.remove_prefix(1)) {
    // A doubled brace is a written brace, not a place. One is dropped here and the other by the
    // loop, so the second can't be taken for the start of a place.
    if (text.starts_with("{{")) {
      text.remove_prefix(1);
    } else if (text.starts_with('{')) {
      // Cuts at the format, so "{0:N1}" and "{0,5}" both count as "{0}". A brace that is never
      // closed takes in the rest of the text.
      found.insert(std::string(text.substr(0, text.find_first_of(",:}"))) + "}");
    } else if (text.starts_with("<sprite") || text.starts_with("<link")) {
      // The attributes belong to the entry, so a translation has to keep the same picture or link
      // target.
      found.insert(std::string(text.substr(0, text.find('>'))) + ">");
    } else if (text.starts_with('(')) {
      // The bare "()" stands after the longer ones that begin with it. The loop stops at the first
      // match, so an earlier "()" would hide "()t", "()%" and "()x".
      for (const char* placeholder : {"()t", "()%", "()x", "()", "(station)"}) {
        if (!text.starts_with(placeholder)) continue;
        found.insert(placeholder);
        break;
      }
    }
  }
  // Being a set, it ignores order and repetition: "{1} {0} {0}" equals "{0} {1}", as a translation
  // may reorder its places.
  return found;
}

void RequireLetters(const engine::Font& font, const std::string& text, const std::string& locId) {
  for (std::size_t at = 0; at < text.size();) {
    // NextCodePoint moves the position on, so the start is kept to quote the whole letter, which
    // may take several bytes, as "ü" does in UTF-8.
    const std::size_t begin = at;
    const char32_t letter = engine::NextCodePoint(text, at);
    if (letter == '\n' || font.Has(letter)) continue;
    throw engine::Error(locId + " has a letter that the font lacks: " + text.substr(begin, at - begin));
  }
}

// Throws at the first rule that a row breaks, so a row with several faults shows them one after
// another.
void CheckText(const DataLocalization& row, const DataAssetLocalizationGlobalLookup& lookup) {
  const auto& supported = *LocalizationLanguageManager::SupportedLanguagesDataAsset();
  const std::string defaultCode(LocalizationLanguageManager::DefaultLanguageCode);
  for (const DataLocalizationSupportedLanguage& language : supported.OriginalData()) {
    const std::string& code = language.languageCode;
    const std::string* text = row.languageToTextLookup.TryGetValue(code);
    if (!text) throw engine::Error(row.locID + " lacks " + code);
    // The text in the default language is the measure for the others. Compared with itself it
    // passes, but its letters and its look-up are still checked.
    const std::string& original = row.languageToTextLookup.Item(defaultCode);
    if (text->empty() != original.empty()) throw engine::Error(row.locID + " is empty in one language only");

    const std::set<std::string> wanted = PlaceholdersOf(original);
    const std::set<std::string> present = PlaceholdersOf(*text);
    if (present != wanted) {
      throw engine::Error(row.locID + " has the placeholders [" + engine::Join(wanted, " ") + "] in " + defaultCode +
                          ", but [" + engine::Join(present, " ") + "] in " + code);
    }
    // A language without a font skips the check of letters.
    if (const auto& font = supported.GetMetaData(language).defaultFontAsset) RequireLetters(*font, *text, row.locID);
    // The lookup gives one text for an id and language. If two tables hold the same id with
    // different texts, at least one of them differs from that answer and is reported here.
    if (lookup.GetLocalizationData(row.locID).languageToTextLookup.Item(code) != *text)
      throw engine::Error(row.locID + " stands in another place too, with another text");
  }
}

// As many as the text has places for.
std::vector<engine::FormatArgument> ArgumentsFor(std::string_view text) {
  // The highest number counts, not how many places there are: "{0} of {2}" needs three arguments.
  std::size_t count = 0;
  for (const std::string& placeholder : PlaceholdersOf(text)) {
    // Strips the first and last character, so "{12}" gives 12, while a named place or a tag gives
    // no number. The shortest placeholders have two characters, so the length can't fall below
    // zero.
    const std::optional<int> number = engine::ParseInt(std::string_view(placeholder).substr(1, placeholder.size() - 2));
    if (placeholder.starts_with('{') && number) count = std::max<std::size_t>(count, *number + 1);
  }
  // The zeros just fill the places; the caller looks at whether formatting works and not at the
  // result.
  return std::vector<engine::FormatArgument>(count, 0);
}

}  // namespace

// Tries the formatting and drops the result; a text that can't be filled throws. For the original
// "Hello, {0}" one argument is made, so an override with {1} fails.
void DataAssetLocalizationRemoteOverride::RequireFillable(const DataLocalization& row) {
  // An id without a text has no original to measure by, so its row passes.
  if (!LocalizationManager::HasText(row.locID)) return;
  const auto* lookup = Zorv::Data::DataAccessor::GetData<DataAssetLocalizationGlobalLookup>();
  const ByLanguage<std::string>& originals = lookup->GetLocalizationData(row.locID).languageToTextLookup;
  for (const auto& [language, text] : row.languageToTextLookup) {
    // A language that the original lacks is passed over for the same reason.
    if (const std::string* original = originals.TryGetValue(language))
      engine::FormatWith(text, ArgumentsFor(*original));
  }
}

std::vector<Data::DataFlaw> DataAssetLocalization::FindFlaws() const {
  std::vector<Zorv::Data::DataFlaw> flaws;
  const auto* lookup = Zorv::Data::DataAccessor::GetData<DataAssetLocalizationGlobalLookup>();
  const auto report = [&](int line, const std::string& rule) {
    flaws.push_back({.rule = "line " + std::to_string(line) + ": " + rule});
  };
  for (const DataLocalization& row : OriginalData()) {
    // Caught row by row, so that one bad row does not hide the flaws of the rows after it.
    try {
      CheckText(row, *lookup);
    } catch (const engine::Error& error) {
      report(row.line, error.what());
    }
  }
  // A wildcard needs an id made of its own and a number: "cellar_drip" is known to the lookup
  // because of ids such as "cellar_drip1".
  for (const Wildcard& wildcard : wildcards) {
    if (lookup->WildcardLookup().contains(wildcard.id)) continue;
    report(wildcard.line, "no id is " + wildcard.id + " followed by a number");
  }
  return flaws;
}

}  // namespace Zorv::Localization
