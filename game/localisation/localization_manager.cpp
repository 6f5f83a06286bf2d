/*
 * Resolves loc ids, wildcards and item names to texts or sprites in the current language or a
 * given one. A text is sought in the remote override first and in the global lookup second, and
 * then its parameters are filled in. Wildcards and items are first turned into a loc id and then
 * take that same path, while graphics come from the global lookup alone. Picks that have to last
 * are kept in a saved dictionary. Apart from the startup hook, the lookups need the data store to
 * be loaded.
 */
#include "game/localisation/localization_manager.h"

#include "engine/base/log.h"
#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/text/game_text.h"
#include "game/localisation/global_lookup.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_remote_config_manager.h"
#include "game/save/saved.h"

namespace Zorv::Localization {
namespace {

using Data::DataAccessor;

// Maps a save key to a position in the wildcard's list, not to a loc id. If the alternatives are
// reordered, a kept pick shows a different text.
Save::StaticSaved<LocalizationManager, Save::SaveValueDictionaryStringInt> savedPersistWildcardSelections(
    "SavedPersistWildcardSelections");

// Throws where the table is absent, so callers can use the result without a check.
const DataAssetLocalizationGlobalLookup& GlobalLookup() {
  const auto* lookup = DataAccessor::GetData<DataAssetLocalizationGlobalLookup>();
  if (!lookup) throw engine::Error("The data store has no texts.");
  return *lookup;
}

const std::vector<std::string>& AlternativesOf(std::string_view wildcard) {
  return GlobalLookup().WildcardLookup().at(wildcard);
}

// Hands over the function without looking up a text, so it can run before the tables are loaded.
const engine::StartupHook hook([] { Helper::GameText::SetSource(&LocalizationManager::GetText); },
                               engine::HookPhase::CodeLoaded);

}  // namespace

std::string LocalizationManager::CurrentLanguageCode() { return LocalizationLanguageManager::CurrentLanguageCode(); }

// An override replaces the whole record here, even if it holds few languages. Callers that need a
// certain language have to fall back themselves, as GetTextForLanguage does.
const DataLocalization& LocalizationManager::GetLocData(std::string_view locId) {
  const DataLocalization* remote = LocalizationRemoteConfigManager::TryGetOverrideData(locId);
  return remote ? *remote : GlobalLookup().GetLocalizationData(locId);
}

// An id that exists only as a remote override gives false, though GetText finds it in the
// languages that the override holds.
bool LocalizationManager::HasText(std::string_view locId) {
  return GlobalLookup().LocalizationLookup().contains(locId);
}

std::string LocalizationManager::GetText(std::string_view locId, const FormatParams& formatParams) {
  return GetTextForLanguage(locId, CurrentLanguageCode(), formatParams);
}

// If an override holds only "en-US" and "fr-FR" is asked for, the first search finds nothing and
// the text comes from the game's own record. Without an override the second search repeats the
// first, and Item then reports the lacking language.
std::string LocalizationManager::GetTextForLanguage(std::string_view locId, std::string_view languageCode,
                                                    const FormatParams& formatParams) {
  const std::string language(languageCode);
  const std::string* text = GetLocData(locId).languageToTextLookup.TryGetValue(language);
  // An override counts only for the languages that it holds.
  if (!text) text = &GlobalLookup().GetLocalizationData(locId).languageToTextLookup.Item(language);
  return engine::FormatWith(*text, formatParams);
}

std::string LocalizationManager::GetDefaultText(std::string_view locId, const FormatParams& formatParams) {
  return GetTextForLanguage(locId, LocalizationLanguageManager::DefaultLanguageCode, formatParams);
}

// The base key "shop" looks up "shop_header". The joined string is a temporary, which lives long
// enough because GetText returns its result by value.
std::string LocalizationManager::GetHeaderText(std::string_view baseKey, const TextFormatter& formatter) {
  return GetText(std::string(baseKey).append(HeaderText), formatter);
}

std::string LocalizationManager::GetSubheaderText(std::string_view baseKey, const TextFormatter& formatter) {
  return GetText(std::string(baseKey).append(SubheaderText), formatter);
}

std::string LocalizationManager::GetDescriptionText(std::string_view baseKey, const TextFormatter& formatter) {
  return GetText(std::string(baseKey).append(DescriptionText), formatter);
}

// An item can have several loc ids in its category, and the first in the list counts. Only an
// unlisted item gives nullopt; a listed one whose text is lacking is still an error.
std::optional<std::string> LocalizationManager::GetFirstItemEntryText(std::string_view category,
                                                                      std::string_view itemId,
                                                                      const FormatParams& formatParams) {
  const auto& locIds = DataAccessor::GetData<DataAssetLocalization>(category).ItemLocIdsLookup();
  if (const auto found = locIds.find(itemId); found != locIds.end()) return GetText(found->second.at(0), formatParams);
  engine::Log::Error(engine::Format("Could not find itemID entry: '{0}' in loc category: '{1}'", itemId, category));
  return std::nullopt;
}

std::string LocalizationManager::GetItemSubcategoryText(std::string_view itemId, std::string_view subcategory,
                                                        const FormatParams& formatParams) {
  return GetText(GlobalLookup().GetLocIdFromItemAndCategory(itemId, subcategory), formatParams);
}

// The category supplies the items and the subcategory their texts. The result has one text for
// each item, in the order of ItemIds.
std::vector<std::string> LocalizationManager::GetAllItemSubcategoryTexts(std::string_view category,
                                                                         std::string_view subcategory,
                                                                         const FormatParams& formatParams) {
  std::vector<std::string> texts;
  for (const std::string& itemId : DataAccessor::GetData<DataAssetLocalization>(category).ItemIds()) {
    texts.push_back(GetItemSubcategoryText(itemId, subcategory, formatParams));
  }
  return texts;
}

std::vector<std::string> LocalizationManager::GetWildcards() {
  std::vector<std::string> wildcards;
  for (const auto& [wildcard, alternatives] : GlobalLookup().WildcardLookup()) wildcards.push_back(wildcard);
  return wildcards;
}

int LocalizationManager::GetTotalWildcardEntries(std::string_view wildcard) {
  return static_cast<int>(AlternativesOf(wildcard).size());
}

// The result is used directly as an index into the alternatives, so Range must leave its upper
// bound out: three alternatives allow 0 to 2.
int LocalizationManager::GetRandomWildcardIndex(std::string_view wildcard) {
  return engine::Random::Range(0, GetTotalWildcardEntries(wildcard));
}

std::string LocalizationManager::GetLocIdForWildcard(const WildcardInfo& info) {
  const std::vector<std::string>& alternatives = AlternativesOf(info.Wildcard());
  if (!info.PersistSelection()) return alternatives.at(GetRandomWildcardIndex(info.Wildcard()));

  // A new key starts at -1, which stands for "not picked yet". The reference points into the saved
  // dictionary, so assigning to it is what keeps the pick. Records with the same save key share
  // one entry.
  int& kept = PersistWildcardSelections().try_emplace(info.PersistSelectionSaveKey(), -1).first->second;
  // Also draws again when the list has become shorter: a kept 4 is no longer valid with three
  // alternatives, and at() would throw.
  if (kept < 0 || kept >= std::ssize(alternatives)) kept = GetRandomWildcardIndex(info.Wildcard());
  return alternatives.at(kept);
}

std::string LocalizationManager::GetLocIdForWildcard(std::string_view wildcard, int index) {
  // With three alternatives an index of 5 becomes 2. A negative index isn't raised to 0, and at()
  // throws for it, as it does for an empty list.
  return AlternativesOf(wildcard).at(std::min(index, GetTotalWildcardEntries(wildcard) - 1));
}

std::string LocalizationManager::GetTextForWildcard(const WildcardInfo& info, const FormatParams& formatParams) {
  return GetText(GetLocIdForWildcard(info), formatParams);
}

std::string LocalizationManager::GetTextForWildcard(std::string_view wildcard, int index,
                                                    const FormatParams& formatParams) {
  return GetText(GetLocIdForWildcard(wildcard, index), formatParams);
}

// With the entry gone, the next GetLocIdForWildcard for this key draws a new pick.
void LocalizationManager::ResetSavedPersistWildcardSelection(const WildcardInfo& info) {
  PersistWildcardSelections().erase(info.PersistSelectionSaveKey());
}

engine::OrderedMap<std::string, int>& LocalizationManager::PersistWildcardSelections() {
  return savedPersistWildcardSelections->Value();
}

const DataLocalizationGraphic& LocalizationManager::GetGraphicLocData(std::string_view locId) {
  return GlobalLookup().GetGraphicLocalizationData(locId);
}

std::shared_ptr<engine::Sprite> LocalizationManager::GetGraphic(std::string_view locId) {
  return GetGraphicForLanguage(locId, CurrentLanguageCode());
}

// Unlike texts, graphics have no second place to look, so the record itself must hold the
// language.
std::shared_ptr<engine::Sprite> LocalizationManager::GetGraphicForLanguage(std::string_view locId,
                                                                           std::string_view languageCode) {
  return GetGraphicLocData(locId).languageToGraphicLookup.Item(std::string(languageCode)).graphic;
}

}  // namespace Zorv::Localization
