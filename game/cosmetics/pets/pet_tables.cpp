/*
 * Turns the rows of the pet tables into answers: the chance of each rarity in an egg, a random
 * treasure, and the reward or cap of a treasure type. The checks refuse rows that those answers
 * couldn't work with, and the Describe functions tie each column name to its member.
 */
#include "game/cosmetics/pets/pet_tables.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/framework/sequences/weighted_list.h"

namespace Gameplay::Pets {

using Castle::CastleReward;
using Zorv::Data::Require;

// One function serves all five rarities, as the caller picks the weight by member pointer. Weights
// of 6, 3, 1, 0 and 0 add up to 10, so the rare one gives 100 * 3 / 10 = 30.
double DataAssetPetEgg::ChanceOf(std::string_view eggId, float DataPetEgg::* weight) const {
  const DataPetEgg& egg = GetFirstDataForItem(eggId);
  // Every weight must be in this sum, or the chances would come to more than 100 together. If all
  // are 0 the chance is 0, which avoids a division by zero.
  const float sum = egg.weightCommon + egg.weightRare + egg.weightEpic + egg.weightLegendary + egg.weightUltimate;
  return sum == 0 ? 0 : 100.0 * (egg.*weight) / sum;
}

void DataAssetPetEgg::CheckRow(const DataPetEgg& row) const {
  Require(row.hatchTime > 0, "an egg takes time to hatch");
  Require(!row.availablePetIds.empty(), "an egg holds a pet");
  // The count is a column of its own, and the store tile shows it without looking at the list.
  // Three ids therefore need a petCount of 3.
  Require(row.petCount == std::ssize(row.availablePetIds), "petCount says how many pets an egg may hold");
  for (const std::string& id : row.availablePetIds)
    Require(Cosmetics::CosmeticsDataAccessor::GetCosmeticIsActive(id), "an egg's pets are in the game");
}

// Gives the first row of the type, or null. The pointer leads into the given vector, so it mustn't
// outlive a change to those rows.
static const DataPetTreasureDropRate* RowOf(Castle::CastleRewardType type,
                                            const std::vector<DataPetTreasureDropRate>& rows) {
  const auto found = std::ranges::find(rows, type, &DataPetTreasureDropRate::CastleRewardType);
  return found == rows.end() ? nullptr : &*found;
}

// Draws a type, not a row. If a type had two rows, both would be entered in the draw, but the
// magnitude would come from the first.
CastleReward DataAssetPetTreasureDropRates::GenerateRandomReward() const {
  Zorv::Helper::WeightedList<Castle::CastleRewardType> types;
  for (const DataPetTreasureDropRate& row : OriginalData()) types.Add(row.CastleRewardType, row.DropChance);
  const Castle::CastleRewardType type = types.PickRandom();
  // Used without a null check because the type was drawn from these same rows. Looking it up in
  // Data() instead would break that guarantee.
  return {type, RowOf(type, OriginalData())->RewardMagnitude};
}

std::optional<CastleReward> DataAssetPetTreasureDropRates::TryGetRewardForType(Castle::CastleRewardType type) const {
  const DataPetTreasureDropRate* row = RowOf(type, Data());
  return row ? std::optional(CastleReward(type, row->RewardMagnitude)) : std::nullopt;
}

// An empty result means that the type has no row. A cap below 0 is passed on as it stands, so the
// caller has to read it as no limit.
std::optional<int> DataAssetPetTreasureDropRates::TryGetCapForType(Castle::CastleRewardType type) const {
  const DataPetTreasureDropRate* row = RowOf(type, Data());
  return row ? std::optional(row->DailyDropCap) : std::nullopt;
}

void DataAssetPetTreasureDropRates::CheckTable() const {
  // A single row with a chance above 0 is enough. A table without rows fails here too, since
  // any_of is false for an empty range.
  Require(std::ranges::any_of(OriginalData(), [](const auto& row) { return row.DropChance > 0; }),
          "there is a treasure to find");
}

void DataPetEgg::Describe(engine::TypeOf<DataPetEgg>& type) {
  type.Field("eggID", &DataPetEgg::eggID)
      .Field("petCount", &DataPetEgg::petCount)
      .Field("eggHCCost", &DataPetEgg::eggHCCost)
      .Field("hatchTime", &DataPetEgg::hatchTime)
      .Field("hatchHCCost", &DataPetEgg::hatchHCCost)
      .Field("availablePetIds", &DataPetEgg::availablePetIds)
      .Field("weightCommon", &DataPetEgg::weightCommon)
      .Field("weightRare", &DataPetEgg::weightRare)
      .Field("weightEpic", &DataPetEgg::weightEpic)
      .Field("weightLegendary", &DataPetEgg::weightLegendary)
      .Field("weightUltimate", &DataPetEgg::weightUltimate);
}

// Rows of one rarity share their item id, which is rarityID, so only cosmeticLevel tells them
// apart.
void DataPetLevel::Describe(engine::TypeOf<DataPetLevel>& type) {
  type.Field("rarityID", &DataPetLevel::rarityID)
      .Field("cosmeticLevel", &DataPetLevel::cosmeticLevel)
      .Field("defaultBuilt", &DataPetLevel::defaultBuilt)
      .Field("isActive", &DataPetLevel::isActive)
      .Field("xpTotal", &DataPetLevel::xpTotal)
      .Field("buffAllProfit", &DataPetLevel::buffAllProfit)
      .Field("buffPetOrderDelivery", &DataPetLevel::buffPetOrderDelivery)
      .Field("buffPetTripleOrder", &DataPetLevel::buffPetTripleOrder)
      .Field("buffPetOrderDeliveryAll", &DataPetLevel::buffPetOrderDeliveryAll)
      .Field("buffPetOrderSporeBonus", &DataPetLevel::buffPetOrderSporeBonus)
      .Field("buffPetPerfectProfit", &DataPetLevel::buffPetPerfectProfit)
      .Field("buffPetBigSpender", &DataPetLevel::buffPetBigSpender)
      .Field("buffPetStoic", &DataPetLevel::buffPetStoic)
      .Field("buffPetTipCollector", &DataPetLevel::buffPetTipCollector)
      .Field("buffPetOrderCollector", &DataPetLevel::buffPetOrderCollector)
      .Field("buffPetFinder", &DataPetLevel::buffPetFinder);
}

void DataPetTreasureDropRate::Describe(engine::TypeOf<DataPetTreasureDropRate>& type) {
  type.Field("CastleRewardType", &DataPetTreasureDropRate::CastleRewardType)
      .Field("RewardMagnitude", &DataPetTreasureDropRate::RewardMagnitude)
      .Field("DropChance", &DataPetTreasureDropRate::DropChance)
      .Field("DailyDropCap", &DataPetTreasureDropRate::DailyDropCap);
}

static const engine::Registered<DataAssetPetEgg> eggs;
static const engine::Registered<DataAssetPetLevels> levels;
static const engine::Registered<DataAssetPetTreasureDropRates> treasures;

}  // namespace Gameplay::Pets
