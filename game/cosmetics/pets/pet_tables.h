// The tables of pets, in assets/data/cosmetics/: their eggs, their levels, and the treasures that they find.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/types/type_of.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Pets {

struct DataPetEgg : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return eggID; }

  std::string eggID;  // Its pictures are those of the pack of that id.
  int petCount = 0;
  double eggHCCost = 0;
  double hatchTime = 0;    // In seconds of real time.
  double hatchHCCost = 0;  // For hatching at once; less when part of the time is over.
  std::vector<std::string> availablePetIds;
  float weightCommon = 0;
  float weightRare = 0;
  float weightEpic = 0;
  float weightLegendary = 0;
  float weightUltimate = 0;

  static void Describe(engine::TypeOf<DataPetEgg>& type);
};

// Whatever is asked by an egg's id is an error for an unknown one. Chances are in percent, of all five weights.
class DataAssetPetEgg : public Zorv::Data::DataAssetGameEntity<DataPetEgg> {
 public:
  double GetEggCost(std::string_view eggId) const { return GetFirstDataForItem(eggId).eggHCCost; }
  double GetEggHatchTime(std::string_view eggId) const { return GetFirstDataForItem(eggId).hatchTime; }
  double GetEggHatchCost(std::string_view eggId) const { return GetFirstDataForItem(eggId).hatchHCCost; }
  double GetEggCommonChance(std::string_view eggId) const { return ChanceOf(eggId, &DataPetEgg::weightCommon); }
  double GetEggRareChance(std::string_view eggId) const { return ChanceOf(eggId, &DataPetEgg::weightRare); }
  double GetEggEpicChance(std::string_view eggId) const { return ChanceOf(eggId, &DataPetEgg::weightEpic); }
  double GetEggLegendaryChance(std::string_view eggId) const { return ChanceOf(eggId, &DataPetEgg::weightLegendary); }
  double GetEggUltimateChance(std::string_view eggId) const { return ChanceOf(eggId, &DataPetEgg::weightUltimate); }
  const std::vector<std::string>& GetEggAvailablePetIds(std::string_view eggId) const {
    return GetFirstDataForItem(eggId).availablePetIds;
  }

 private:
  double ChanceOf(std::string_view eggId, float DataPetEgg::* weight) const;
  void CheckRow(const DataPetEgg& row) const override;
};

// One level of a rarity, like a DataCosmeticLevel. Each column of a buff is named after it.
struct DataPetLevel : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return rarityID; }

  std::string rarityID;
  int cosmeticLevel = 0;
  bool defaultBuilt = false;
  bool isActive = false;
  int xpTotal = 0;
  double buffAllProfit = 0;
  double buffPetOrderDelivery = 0;
  double buffPetTripleOrder = 0;
  double buffPetOrderDeliveryAll = 0;
  double buffPetOrderSporeBonus = 0;
  double buffPetPerfectProfit = 0;
  double buffPetBigSpender = 0;
  double buffPetStoic = 0;
  double buffPetTipCollector = 0;
  double buffPetOrderCollector = 0;
  double buffPetFinder = 0;

  static void Describe(engine::TypeOf<DataPetLevel>& type);
};

struct DataAssetPetLevels : Zorv::Data::DataAssetGameEntity<DataPetLevel> {};

struct DataPetTreasureDropRate {
  Castle::CastleRewardType CastleRewardType{};
  float RewardMagnitude = 0;
  float DropChance = 0;
  int DailyDropCap = 0;  // Below 0 for none.

  static void Describe(engine::TypeOf<DataPetTreasureDropRate>& type);
};

class DataAssetPetTreasureDropRates : public Zorv::Data::DataAsset<DataPetTreasureDropRate> {
 public:
  // From the rows of its file. A table without rows is an error.
  Castle::CastleReward GenerateRandomReward() const;
  // These two read the first row of that type, which may be a remote one.
  std::optional<Castle::CastleReward> TryGetRewardForType(Castle::CastleRewardType type) const;
  std::optional<int> TryGetCapForType(Castle::CastleRewardType type) const;

 private:
  void CheckTable() const override;
};

}  // namespace Gameplay::Pets
