/*
 * Names the fields of the localisation rows for the type descriptions and registers the assets
 * that hold them. It also resets the text asset's item indexes and checks that each row of
 * graphics covers the supported languages.
 */
#include "game/localisation/data_localization.h"

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/supported_languages.h"

namespace Zorv::Localization {

// The row's subcategory and line are not described here.
void DataLocalization::Describe(engine::TypeOf<DataLocalization>& type) {
  type.Field("locID", &DataLocalization::locID)
      .Field("itemID", &DataLocalization::itemID)
      .Field("languageToTextLookup", &DataLocalization::languageToTextLookup);
}

void DataAssetLocalization::ResetData() {
  DataAsset::ResetData();
  // These two lists belong to this class and not to the base, so they are emptied here; otherwise
  // ids from earlier data would remain.
  itemIds.clear();
  itemLocIdsLookup.clear();
}
static const engine::Registered<DataAssetLocalization> texts;

void DataAssetLocalizationRemoteOverride::Describe(engine::TypeOf<DataAssetLocalizationRemoteOverride>& type) {
  type.Base<DataAssetLocalization>();
}
static const engine::Registered<DataAssetLocalizationRemoteOverride> overrides;

void LocalizedGraphic::Describe(engine::TypeOf<LocalizedGraphic>& type) {
  type.Field("graphic", &LocalizedGraphic::graphic).Field("graphicId", &LocalizedGraphic::graphicId);
}

void DataLocalizationGraphic::Describe(engine::TypeOf<DataLocalizationGraphic>& type) {
  type.Field("locID", &DataLocalizationGraphic::locID)
      .Field("itemID", &DataLocalizationGraphic::itemID)
      .Field("languageToGraphicLookup", &DataLocalizationGraphic::languageToGraphicLookup);
}

void DataAssetLocalizationGraphics::CheckRow(const DataLocalizationGraphic& row) const {
  for (const auto& language : LocalizationLanguageManager::SupportedLanguagesDataAsset()->Data()) {
    // Asks only for an entry under the language's code. One whose graphic is null passes, while a
    // row without any "fr" entry fails if "fr" is supported, with a message naming the row and the
    // code.
    Zorv::Data::Require(row.languageToGraphicLookup.ContainsKey(language.languageCode),
                        row.locID + " lacks " + language.languageCode);
  }
}
static const engine::Registered<DataAssetLocalizationGraphics> graphics;

}  // namespace Zorv::Localization
