// The languages that the game can be played in.
#pragma once

#include "game/localisation/data_localization.h"

namespace engine {
class Font;
}

namespace Zorv::Localization {

struct DataLanguageMetaData {
  std::shared_ptr<engine::Sprite> flagSprite;
  std::shared_ptr<engine::Font> defaultFontAsset;

  static void Describe(engine::TypeOf<DataLanguageMetaData>& type);
};

struct DataLocalizationSupportedLanguage {
  std::string languageCode;

  // What its speakers call it: "Deutsch".
  std::string NativeDisplayName() const;
  const DataLanguageMetaData& MetaData() const;

  static void Describe(engine::TypeOf<DataLocalizationSupportedLanguage>& type);
};

// Of two rows of one language, a player from a third country gets the first.
class DataAssetLocalizationSupportedLanguages : public Data::DataAsset<DataLocalizationSupportedLanguage> {
 public:
  // Whether every language has its flag and its font.
  bool IsValid() const;
  void InitializeWithDefaultLanguage();
  // The code must be the same to the last blank.
  const DataLocalizationSupportedLanguage* GetInfoFromCode(std::string_view code) const;
  const DataLanguageMetaData& GetMetaData(const DataLocalizationSupportedLanguage& row) const {
    return metaDataLookup.Item(row.languageCode);
  }

  static void Describe(engine::TypeOf<DataAssetLocalizationSupportedLanguages>& type);

 private:
  void CheckTable() const override { Zorv::Data::Require(IsValid(), "every language has a flag and a font"); }

  ByLanguage<DataLanguageMetaData> metaDataLookup;
};

}  // namespace Zorv::Localization
