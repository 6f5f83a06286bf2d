/*
 * Answers what a language is called by its speakers, which flag and font it has, and which row
 * bears a code. A row holds nothing but its code, and that code is the key into metaDataLookup of
 * the table asset. IsValid checks this link for the whole table.
 */
#include "game/localisation/supported_languages.h"

#include <algorithm>

#include "engine/draw/font.h"
#include "engine/text/culture.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::Localization {

void DataLanguageMetaData::Describe(engine::TypeOf<DataLanguageMetaData>& type) {
  type.Field("flagSprite", &DataLanguageMetaData::flagSprite)
      .Field("defaultFontAsset", &DataLanguageMetaData::defaultFontAsset);
}

std::string DataLocalizationSupportedLanguage::NativeDisplayName() const {
  // Trimmed, so a code with stray blanks still gets its name, whereas GetInfoFromCode compares
  // exactly.
  return std::string(engine::Culture::Closest(engine::Trim(languageCode)).nativeName);
}

const DataLanguageMetaData& DataLocalizationSupportedLanguage::MetaData() const {
  // Asks the table of the language manager, whichever table this row came from.
  return LocalizationLanguageManager::SupportedLanguagesDataAsset()->GetMetaData(*this);
}

void DataLocalizationSupportedLanguage::Describe(engine::TypeOf<DataLocalizationSupportedLanguage>& type) {
  type.Field("languageCode", &DataLocalizationSupportedLanguage::languageCode);
}

bool DataAssetLocalizationSupportedLanguages::IsValid() const {
  // A missing entry gives null and ends the test before its fields are read. An empty table counts
  // as valid.
  return std::ranges::all_of(Data(), [this](const DataLocalizationSupportedLanguage& row) {
    const DataLanguageMetaData* metaData = metaDataLookup.TryGetValue(row.languageCode);
    return metaData && metaData->flagSprite && metaData->defaultFontAsset;
  });
}

void DataAssetLocalizationSupportedLanguages::InitializeWithDefaultLanguage() {
  // Replaces the rows but leaves metaDataLookup alone.
  SetData({{std::string(LocalizationLanguageManager::DefaultLanguageCode)}});
}

const DataLocalizationSupportedLanguage* DataAssetLocalizationSupportedLanguages::GetInfoFromCode(
    std::string_view code) const {
  // Of two rows with one code the first is found. The pointer leads into Data(), so it should not
  // outlast a change of the rows.
  const auto found = std::ranges::find(Data(), code, &DataLocalizationSupportedLanguage::languageCode);
  return found == Data().end() ? nullptr : &*found;
}

void DataAssetLocalizationSupportedLanguages::Describe(engine::TypeOf<DataAssetLocalizationSupportedLanguages>& type) {
  DataAsset::Describe(type);
  type.Field("metaDataLookup", &DataAssetLocalizationSupportedLanguages::metaDataLookup);
}
static const engine::Registered<DataAssetLocalizationSupportedLanguages> registered;

}  // namespace Zorv::Localization
