// The tables of packs, in assets/data/cosmetics/.
#pragma once

#include "game/cosmetics/data/iap_pack_type.h"
#include "game/cosmetics/data/pack_rows.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/data/store/data_asset_single_data.h"

namespace Gameplay::Cosmetics {

// One for each type of pack. Whatever is asked by a pack's id is an error for an unknown one.
class DataAssetIAPPacks : public Zorv::Data::DataAssetGameEntity<DataIAPPack> {
 public:
  std::string Variant() const override;

  int GetPackCardCount(std::string_view packId) const { return GetFirstDataForItem(packId).packContents; }
  // In percent, among these four rarities. 0 when the pack draws none of them.
  double GetPackCommonChance(std::string_view packId) const { return ChanceOf(packId, &DataIAPPack::weightCommon); }
  double GetPackRareChance(std::string_view packId) const { return ChanceOf(packId, &DataIAPPack::weightRare); }
  double GetPackEpicChance(std::string_view packId) const { return ChanceOf(packId, &DataIAPPack::weightEpic); }
  double GetPackLegendaryChance(std::string_view packId) const {
    return ChanceOf(packId, &DataIAPPack::weightLegendary);
  }
  // In percent among all five.
  double GetPackUltimateChance(std::string_view packId) const;
  int GetPackRareCardCount(std::string_view packId) const { return GetFirstDataForItem(packId).guaranteedRare; }
  int GetPackEpicCardCount(std::string_view packId) const { return GetFirstDataForItem(packId).guaranteedEpic; }
  int GetPackLegendaryCardCount(std::string_view packId) const {
    return GetFirstDataForItem(packId).guaranteedLegendary;
  }
  double GetPackCost(std::string_view packId) const { return GetFirstDataForItem(packId).packHCCost; }
  const Castle::CastleReward& GetPackAsCastleReward(std::string_view packId) const {
    return GetFirstDataForItem(packId).PurchaseResult;
  }

  static void Describe(engine::TypeOf<DataAssetIAPPacks>& type);

 private:
  double ChanceOf(std::string_view packId, int DataIAPPack::* weight) const;
  void CheckRow(const DataIAPPack& row) const override;

  IAPPackType packType{};
};

struct DataAssetPackVisuals : Zorv::Data::DataAssetGameEntity<DataPackVisual> {};
struct DataAssetRarityDefinitions : Zorv::Data::DataAssetGameEntity<RarityDefinition> {};
struct DataAssetCosmeticActivePack : Zorv::Data::DataAssetSingleData<DataCosmeticActivePack> {};
struct DataAssetCosmeticSetPack : Zorv::Data::DataAsset<DataCosmeticSetPack> {};

}  // namespace Gameplay::Cosmetics
