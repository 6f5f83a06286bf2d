// Turns a loc id into the text that the player reads.
//
//   #include "loc_ids/general.h"    // generated from assets/data/texts/general.texts
//   LocalizationManager::GetText(LocIdsGeneral::HudStageNumber, {stage + 1});
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/text/format.h"
#include "game/framework/text/text_formatter.h"

namespace engine {
class Sprite;
}

namespace Zorv::Localization {

struct DataLocalization;
struct DataLocalizationGraphic;
class WildcardInfo;

// An id, a wildcard, a category or a language that the tables lack is an error: there is no text to fall back on.
class LocalizationManager {
  using TextFormatter = Helper::TextFormatter;
  using TextReplaceEntry = Helper::TextReplaceEntry;

 public:
  using FormatParams = std::vector<engine::FormatArgument>;

  static constexpr std::string_view HeaderText = "_header";
  static constexpr std::string_view SubheaderText = "_subheader";
  static constexpr std::string_view DescriptionText = "_description";
  static constexpr std::string_view DefaultReplaceString = "()";

  static std::string CurrentLanguageCode();
  // The remote override, if there is one.
  static const DataLocalization& GetLocData(std::string_view locId);
  // Whether the game's own tables have it.
  static bool HasText(std::string_view locId);

  // Without parameters a text's numbered places stay as they are written.
  static std::string GetText(std::string_view locId, const FormatParams& formatParams = {});
  static std::string GetText(std::string_view locId, const std::same_as<TextFormatter> auto& formatter) {
    return formatter.FormatText(GetText(locId));
  }
  static std::string GetTextForLanguage(std::string_view locId, std::string_view languageCode,
                                        const FormatParams& formatParams = {});
  static std::string GetDefaultText(std::string_view locId, const FormatParams& formatParams = {});
  static std::string GetHeaderText(std::string_view baseKey, const TextFormatter& formatter = {});
  static std::string GetSubheaderText(std::string_view baseKey, const TextFormatter& formatter = {});
  static std::string GetDescriptionText(std::string_view baseKey, const TextFormatter& formatter = {});

  // Texts of items. An item that the category doesn't list gives none, and an error in the log.
  static std::optional<std::string> GetFirstItemEntryText(std::string_view category, std::string_view itemId,
                                                          const FormatParams& formatParams = {});
  static std::optional<std::string> GetFirstItemEntryText(std::string_view category, std::string_view itemId,
                                                          const std::same_as<TextFormatter> auto& formatter) {
    const std::optional<std::string> text = GetFirstItemEntryText(category, itemId);
    return text ? formatter.FormatText(*text) : text;
  }
  static std::string GetItemSubcategoryText(std::string_view itemId, std::string_view subcategory,
                                            const FormatParams& formatParams = {});
  static std::vector<std::string> GetAllItemSubcategoryTexts(std::string_view category, std::string_view subcategory,
                                                             const FormatParams& formatParams = {});

  static std::vector<std::string> GetWildcards();
  static int GetTotalWildcardEntries(std::string_view wildcard);
  static int GetRandomWildcardIndex(std::string_view wildcard);
  // A new pick at every call, unless the record asks to keep it.
  static std::string GetLocIdForWildcard(const WildcardInfo& info);
  // An index past the end gives the last alternative.
  static std::string GetLocIdForWildcard(std::string_view wildcard, int index);
  static std::string GetTextForWildcard(const WildcardInfo& info, const FormatParams& formatParams = {});
  static std::string GetTextForWildcard(std::string_view wildcard, int index, const FormatParams& formatParams = {});
  static void ResetSavedPersistWildcardSelection(const WildcardInfo& info);
  // The kept picks by their save keys. What is changed here is written with the next save.
  static engine::OrderedMap<std::string, int>& PersistWildcardSelections();

  static const DataLocalizationGraphic& GetGraphicLocData(std::string_view locId);
  static std::shared_ptr<engine::Sprite> GetGraphic(std::string_view locId);
  static std::shared_ptr<engine::Sprite> GetGraphicForLanguage(std::string_view locId, std::string_view languageCode);

  // What goes into a text's placeholders. Numbers get two decimals at most.
  static TextReplaceEntry GetNumberValueReplaceEntry(int value);               // "()" becomes "7"
  static TextReplaceEntry GetNumberValueReplaceEntry(double value);            // "()" becomes "7.5"
  static TextReplaceEntry GetDurationValueReplaceEntry(double seconds);        // "()t" becomes "1h 5m"
  static TextReplaceEntry GetPercentageValueReplaceEntry(double fraction);     // "()%" becomes "12.5%"
  static TextReplaceEntry GetMultiplierValueReplaceEntry(double value);        // "()x" becomes "x2"
  static TextReplaceEntry GetStringReplaceEntry(std::string_view text);        // "()"
  static TextReplaceEntry GetProductReplaceEntry(std::string_view productId);  // "(station)" becomes its name

  // Each holds that one entry.
  static TextFormatter GetNumberValueFormatter(int value);
  static TextFormatter GetNumberValueFormatter(double value);
  static TextFormatter GetDurationValueFormatter(double seconds);
  static TextFormatter GetPercentageValueFormatter(double fraction);
  static TextFormatter GetMultiplierValueTextFormatter(double value);
  static TextFormatter GetStringReplaceFormatter(std::string_view text);
  static TextFormatter GetProductFormatter(std::string_view productId);
};

}  // namespace Zorv::Localization
