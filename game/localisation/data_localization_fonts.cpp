/*
 * Names the fields of the font and sprite sheet definitions for the type descriptions, and
 * registers the two assets whose rows hold them.
 */
#include "game/localisation/data_localization_fonts.h"

#include "engine/types/describe.h"

namespace Zorv::Localization {

void FontStyleDefinition::Describe(engine::TypeOf<FontStyleDefinition>& type) {
  type.Field("languageCode", &FontStyleDefinition::languageCode)
      .Field("fontAsset", &FontStyleDefinition::fontAsset)
      .Field("usesFontMaterialVariant", &FontStyleDefinition::usesFontMaterialVariant)
      .Field("fontMaterial", &FontStyleDefinition::fontMaterial);
}

void SpriteAssetDefinition::Describe(engine::TypeOf<SpriteAssetDefinition>& type) {
  type.Field("languageCode", &SpriteAssetDefinition::languageCode)
      .Field("spriteAsset", &SpriteAssetDefinition::spriteAsset);
}

static const engine::Registered<DataAssetLocalizationFonts> fonts;
static const engine::Registered<DataAssetLocalizationSpriteAssets> sheets;

}  // namespace Zorv::Localization
