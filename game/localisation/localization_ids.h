// How components and tables name a text, a category, an item or a wildcard.
#pragma once

#include <string>
#include <string_view>

#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Localization {

struct DropdownLocalizationCategory : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};
struct DropdownLocalizationIdentifier : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};
struct DropdownLocalizationItemId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};
struct WildcardDropdown : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Marks for text fields, so that ./check can tell whether what the assets write there exists:
//   .Field("title", &Offer::title, SearchLocalizationLocId())
// A field whose name ends in "LocId" or is "locId" counts as marked with the first.
struct SearchLocalizationLocId {
  std::string category;  // Empty for any.
};
struct SearchLocalizationGraphicLocId {
  std::string category;
};
struct SearchSupportedLanguageCode {};

// A loc id, picked within a category.
class LocalizationKeyLookup {
 public:
  const std::string& LocId() const { return locId.Value(); }
  void SetLocId(std::string_view value) { locId.SetValue(value); }
  operator std::string_view() const { return LocId(); }  // NOLINT(google-explicit-constructor)

  static void Describe(engine::TypeOf<LocalizationKeyLookup>& type);

 private:
  DropdownLocalizationCategory categoryId;
  DropdownLocalizationIdentifier locId;
};

// A list of alternative texts, and whether the one picked from it is kept.
class WildcardInfo {
 public:
  WildcardInfo() = default;
  explicit WildcardInfo(std::string_view wildcard) : wildcard(wildcard) {}
  // The key is the owner's choice: one for each place that shows the text.
  WildcardInfo(std::string_view wildcard, std::string saveKey)
      : wildcard(wildcard), persistSelection(true), persistSelectionSaveKey(std::move(saveKey)) {}

  const std::string& Wildcard() const { return wildcard.Value(); }
  bool PersistSelection() const { return persistSelection; }
  const std::string& PersistSelectionSaveKey() const { return persistSelectionSaveKey; }
  void SetPersistSelectionSaveKey(std::string key) { persistSelectionSaveKey = std::move(key); }

  static void Describe(engine::TypeOf<WildcardInfo>& type);

 private:
  WildcardDropdown wildcard;
  bool persistSelection = false;
  std::string persistSelectionSaveKey;
};

}  // namespace Zorv::Localization
