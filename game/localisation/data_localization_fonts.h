// Which font, and which sheet of inline sprites, stands in each language for the one that a label was designed with.
#pragma once

#include <algorithm>

#include "engine/draw/font.h"
#include "engine/draw/sprite_sheet.h"
#include "game/data/store/data_asset.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::Localization {

// The font for one language, with a material of its own if wanted.
struct FontStyleDefinition {
  std::string languageCode;
  std::shared_ptr<engine::Font> fontAsset;
  bool usesFontMaterialVariant = false;
  std::shared_ptr<engine::Material> fontMaterial;

  // Needs both the flag and a material, so a flag set without a material gives false, and callers
  // may then use fontMaterial without a null test.
  bool UsesMaterial() const { return usesFontMaterialVariant && fontMaterial; }

  static void Describe(engine::TypeOf<FontStyleDefinition>& type);
};

struct SpriteAssetDefinition {
  std::string languageCode;
  std::shared_ptr<engine::SpriteSheet> spriteAsset;

  static void Describe(engine::TypeOf<SpriteAssetDefinition>& type);
};

// Shared by the font and sprite sheet rows. Definition must have a languageCode, by which For
// searches.
template <class Definition>
struct DefinitionsByLanguage {
  std::string displayName;
  std::vector<Definition> data;

  // The first of that language, or none.
  const Definition* For(std::string_view languageCode) const {
    // Compares whole codes, so "en" does not find "en-GB". If a code is listed twice, the later
    // entry is out of reach. The pointer leads into data and holds only until that vector changes.
    const auto found = std::ranges::find(data, languageCode, &Definition::languageCode);
    return found == data.end() ? nullptr : &*found;
  }
  const Definition* DefaultLanguageData() const { return For(LocalizationLanguageManager::DefaultLanguageCode); }
  bool HasDefaultSetup() const { return DefaultLanguageData() != nullptr; }

  // Row is the derived type that is being described, while the fields come from this base, so both
  // kinds of row share one description.
  template <class Row>
  static void Describe(engine::TypeOf<Row>& type) {
    type.Field("displayName", &DefinitionsByLanguage::displayName).Field("data", &DefinitionsByLanguage::data);
  }
};

struct DataLocalizationFont : DefinitionsByLanguage<FontStyleDefinition> {
  std::shared_ptr<engine::Font> DefaultFontAsset() const {
    // Null if the default language has no entry, and also if its entry has no font, so callers
    // must test for it.
    return HasDefaultSetup() ? DefaultLanguageData()->fontAsset : nullptr;
  }
};

struct DataLocalizationSpriteAsset : DefinitionsByLanguage<SpriteAssetDefinition> {
  std::shared_ptr<engine::SpriteSheet> DefaultSpriteAsset() const {
    // Null in the same two cases as the default font.
    return HasDefaultSetup() ? DefaultLanguageData()->spriteAsset : nullptr;
  }
};

struct DataAssetLocalizationFonts : Data::DataAsset<DataLocalizationFont> {};
struct DataAssetLocalizationSpriteAssets : Data::DataAsset<DataLocalizationSpriteAsset> {};

}  // namespace Zorv::Localization
