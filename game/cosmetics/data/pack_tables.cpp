/*
 * Turns the draw weights of packs into percentages, checks pack rows, and describes the tables'
 * types to the engine field by field. WeightOf maps a rarity's id to its column and serves the
 * check, while the chances take the column straight by member pointer. The check of cosmetic packs
 * also reads the table of cosmetics, so that data has to be obtainable whenever such a row is
 * checked.
 */
#include "game/cosmetics/data/pack_tables.h"

#include <algorithm>

#include "ids/data_ids_rarity.h"

#include "engine/draw/material.h"
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/cosmetics/data/cosmetic_rows.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Gameplay::Cosmetics {

using Rarities = ::Data::DataIdsRarity;
using Zorv::Data::Require;

int DataIAPPack::WeightOf(std::string_view rarity) const {
  const std::pair<std::string_view, int> weights[] = {{Rarities::Common, weightCommon},
                                                      {Rarities::Rare, weightRare},
                                                      {Rarities::Epic, weightEpic},
                                                      {Rarities::Legendary, weightLegendary},
                                                      {Rarities::Ultimate, weightUltimate}};
  const auto found = std::ranges::find(weights, rarity, &std::pair<std::string_view, int>::first);
  // Ids are compared letter for letter. An unknown one gives 0, the same answer as a known rarity
  // without weight.
  return found == std::end(weights) ? 0 : found->second;
}

// PackDataAccessor asks for a table by this same enum name, so the two have to go on being formed
// alike.
std::string DataAssetIAPPacks::Variant() const { return engine::EnumName(packType); }

double DataAssetIAPPacks::ChanceOf(std::string_view packId, int DataIAPPack::* weight) const {
  const DataIAPPack& pack = GetFirstDataForItem(packId);
  // Ultimate is left out of the sum, so these four chances add up to 100 by themselves. With
  // weights 50, 30, 15 and 5 and an ultimate weight of 25, the rare chance is 100 * 30 / 100 = 30,
  // not 24.
  const int sum = pack.weightCommon + pack.weightRare + pack.weightEpic + pack.weightLegendary;
  return sum == 0 ? 0 : 100.0 * (pack.*weight) / sum;
}

double DataAssetIAPPacks::GetPackUltimateChance(std::string_view packId) const {
  const DataIAPPack& pack = GetFirstDataForItem(packId);
  // Here the sum has all five weights: 25 beside 50, 30, 15 and 5 gives 100 * 25 / 125 = 20.
  // Asking for the weight first keeps a pack whose weights are all 0 from dividing by 0.
  return pack.weightUltimate == 0 ? 0 : 100.0 * pack.weightUltimate / pack.TotalWeight();
}

void DataAssetIAPPacks::CheckRow(const DataIAPPack& row) const {
  Require(row.packContents > 0, "a pack holds cards");
  if (packType != IAPPackType::Cosmetics) return;
  for (const char* rarity : {"common", "rare", "epic", "legendary", "ultimate"}) {
    // WeightOf answers 0 for an unknown id as well, so a rarity spelled differently in this list
    // than in the ids would be passed over without a check.
    if (row.WeightOf(rarity) == 0) continue;
    // One item is enough, but it has to be active, of this rarity and in the standard set: a
    // legendary weight of 5 fails when the only legendary items belong to another set.
    const auto isDrawn = [&](const DataCosmeticControl* item) {
      return item->isActive && item->rarityID == rarity && item->set == "standard";
    };
    Require(std::ranges::any_of(CosmeticsDataAccessor::CosmeticControlsData(), isDrawn),
            "a rarity with a weight has items");
  }
}

// C++ doesn't list a struct's members by itself, so a new column has to be added here as well as
// to the struct.
void DataIAPPack::Describe(engine::TypeOf<DataIAPPack>& type) {
  type.Field("packID", &DataIAPPack::packID)
      .Field("packContents", &DataIAPPack::packContents)
      .Field("guarenteedSeasonal", &DataIAPPack::guarenteedSeasonal)
      .Field("packHCCost", &DataIAPPack::packHCCost)
      .Field("guaranteedRare", &DataIAPPack::guaranteedRare)
      .Field("guaranteedEpic", &DataIAPPack::guaranteedEpic)
      .Field("guaranteedLegendary", &DataIAPPack::guaranteedLegendary)
      .Field("guarenteedUltimate", &DataIAPPack::guarenteedUltimate)
      .Field("weightCommon", &DataIAPPack::weightCommon)
      .Field("weightRare", &DataIAPPack::weightRare)
      .Field("weightEpic", &DataIAPPack::weightEpic)
      .Field("weightLegendary", &DataIAPPack::weightLegendary)
      .Field("weightUltimate", &DataIAPPack::weightUltimate)
      .Field("PurchaseResult", &DataIAPPack::PurchaseResult);
}

void DataPackVisual::Describe(engine::TypeOf<DataPackVisual>& type) {
  type.Field("id", &DataPackVisual::id)
      .Field("packIcon", &DataPackVisual::packIcon)
      .Field("packFullSize", &DataPackVisual::packFullSize);
}

void RarityDefinition::Describe(engine::TypeOf<RarityDefinition>& type) {
  type.Field("rarity", &RarityDefinition::rarity)
      .Field("borderSprite", &RarityDefinition::borderSprite)
      .Field("backgroundSprite", &RarityDefinition::backgroundSprite)
      .Field("rarityColor", &RarityDefinition::rarityColor)
      .Field("rarityCardBackgroundColor", &RarityDefinition::rarityCardBackgroundColor)
      .Field("rarityBannerColour", &RarityDefinition::rarityBannerColour)
      .Field("rarityTextMaterial", &RarityDefinition::rarityTextMaterial)
      .Field("raritySoftCurrencyConversion", &RarityDefinition::raritySoftCurrencyConversion);
}

void DataCosmeticActivePack::Describe(engine::TypeOf<DataCosmeticActivePack>& type) {
  type.Field("activePack", &DataCosmeticActivePack::activePack)
      .Field("state", &DataCosmeticActivePack::state)
      .Field("startDate", &DataCosmeticActivePack::startDate)
      .Field("endDate", &DataCosmeticActivePack::endDate);
}

void DataCosmeticSetPack::Describe(engine::TypeOf<DataCosmeticSetPack>& type) {
  type.Field("set", &DataCosmeticSetPack::set)
      .Field("packId", &DataCosmeticSetPack::packId)
      .Field("setName", &DataCosmeticSetPack::setName)
      .Field("displayIcon", &DataCosmeticSetPack::displayIcon);
}

void DataAssetIAPPacks::Describe(engine::TypeOf<DataAssetIAPPacks>& type) {
  // This function hides the base's and nothing chains the two, so without this call the base's own
  // description would be left out.
  DataAsset::Describe(type);
  type.Field("packType", &DataAssetIAPPacks::packType);
}

static const engine::Registered<DataAssetIAPPacks> packs;
static const engine::Registered<DataAssetPackVisuals> visuals;
static const engine::Registered<DataAssetRarityDefinitions> rarities;
static const engine::Registered<DataAssetCosmeticActivePack> activePack;
static const engine::Registered<DataAssetCosmeticSetPack> setPacks;

}  // namespace Gameplay::Cosmetics
