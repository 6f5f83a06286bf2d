/*
 * Checks the rows of the cosmetic tables, finds the icon of a category and registers the table
 * types with the engine. A CheckRow judges one row by itself, while CheckTable compares the rows
 * of a rarity with each other; both state their rules through Require.
 */
#include "game/cosmetics/data/cosmetic_tables.h"

#include <algorithm>

#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_cosmetic_category.h"
#include "ids/data_ids_cosmetic_id.h"
#include "ids/data_ids_rarity.h"
#include "ids/data_ids_set.h"

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/data/store/data_rules.h"

namespace Gameplay::Cosmetics {

using Zorv::Data::Require;

// Each id column is looked up in its list of fixed ids, where a negative index means that the list
// lacks it. The buffs come from Buffs, so empty buff columns pass.
void DataAssetCosmeticControls::CheckRow(const DataCosmeticControl& row) const {
  Require(::Data::DataIdsCosmeticID::IndexOf(row.cosmeticID) >= 0, "an item has one of the fixed ids");
  Require(::Data::DataIdsSet::IndexOf(row.set) >= 0, "an item belongs to a set");
  Require(::Data::DataIdsCosmeticCategory::IndexOf(row.cosmeticCategory) >= 0, "an item has a category");
  Require(::Data::DataIdsRarity::IndexOf(row.rarityID) >= 0, "an item has a rarity");
  const auto buffs = row.Buffs();
  for (const auto& buff : buffs) {
    Require(::Data::DataIdsCosmeticBuffID::IndexOf(buff.id) >= 0, "a buff has one of the fixed ids");
  }
  // This also turns down a row without buffs, as its count is 0.
  Require(std::ranges::count(buffs, ::Data::DataIdsCosmeticBuffID::BuffAllProfit, &DataCosmeticControl::Buff::id) > 0,
          "an item adds to the profit");
}

// The total must rise strictly within each rarity, and lastTotal starts again at 0 for the next
// one. Totals of 10, 30, 30 fail at the third level, since 30 > 30 is false, and a first total of
// 0 fails too.
void DataAssetCosmeticLevels::CheckTable() const {
  for (const auto& [rarity, levels] : DataItemLookup()) {
    int lastTotal = 0;
    for (const DataCosmeticLevel* level : levels) {
      Require(level->xpTotal > lastTotal, "a rarity's xpTotal rises from above 0");
      lastTotal = level->xpTotal;
    }
  }
}

// The template object isn't checked, because an item may have no model to wear.
void DataAssetCosmeticVisuals::CheckRow(const DataCosmeticVisual& row) const {
  Require(::Data::DataIdsCosmeticID::IndexOf(row.cosmeticIdentifier) >= 0, "a look belongs to an item");
  Require(row.icon != nullptr, "an item has a drawing");
}

// The base describes its own fields first; without that call only variantId would be described.
void DataAssetCosmeticControls::Describe(engine::TypeOf<DataAssetCosmeticControls>& type) {
  DataAsset::Describe(type);
  type.Field("variantId", &DataAssetCosmeticControls::variantId);
}

// Compares the category exactly, entry by entry.
std::shared_ptr<engine::Sprite> CosmeticTypeIconData::GetCosmeticTypeIcon(std::string_view category) const {
  const auto found = std::ranges::find(typeIcons, category, &CosmeticTypeIcon::CosmeticType);
  return found == typeIcons.end() ? defaultIcon : found->Icon;
}

void CosmeticTypeIconData::CosmeticTypeIcon::Describe(engine::TypeOf<CosmeticTypeIcon>& type) {
  type.Field("CosmeticType", &CosmeticTypeIcon::CosmeticType).Field("Icon", &CosmeticTypeIcon::Icon);
}

void CosmeticTypeIconData::Describe(engine::TypeOf<CosmeticTypeIconData>& type) {
  type.Base<engine::Asset>()
      .Field("typeIcons", &CosmeticTypeIconData::typeIcons)
      .Field("defaultIcon", &CosmeticTypeIconData::defaultIcon);
}

// Constructing these statics registers the types, so a new table type needs a line here as well.
static const engine::Registered<DataAssetCosmeticControls> controls;
static const engine::Registered<DataAssetCosmeticLevels> levels;
static const engine::Registered<DataAssetCosmeticLevelScaling> levelScaling;
static const engine::Registered<DataAssetCosmeticVisuals> visuals;
static const engine::Registered<DataAssetCosmeticRemoveHat> removeHat;
static const engine::Registered<CosmeticTypeIconData> typeIcons;

}  // namespace Gameplay::Cosmetics
