/*
 * Turns one row of geode settings into a list of rewards and checks the rows' values. A draw lists
 * the guaranteed cosmetics first, fills up with cosmetics of weighted random rarity and ends with
 * the currencies. It changes nothing in the row, so the same row can be drawn from again and
 * again.
 */
#include "game/cavern/geodes/cc_geode_controls.h"

#include <initializer_list>
#include <utility>

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/framework/sequences/weighted_list.h"

namespace Data::Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Cosmetics::CosmeticsDataAccessor;
using Zorv::Helper::WeightedList;

// The type is looked up from the id just drawn, so the id, type and rarity in the metadata belong
// to the same item.
static CastleReward GenerateCosmeticReward(const std::string& rarity) {
  const std::string id = CosmeticsDataAccessor::GetRandomItemIdForRarity(rarity);
  return {CastleRewardType::reward_single_cosmetic,
          1,
          {{"cosmeticId", id}, {"cosmeticType", CosmeticsDataAccessor::GetCosmeticType(id)}, {"rarity", rarity}}};
}

std::vector<CastleReward> DataCCGeodeControl::GenerateRewards() const {
  WeightedList<std::string> rarities;
  rarities.Add("common", weightCommon);
  rarities.Add("rare", weightRare);
  rarities.Add("epic", weightEpic);
  rarities.Add("legendary", weightLegendary);
  // Unlike the other rarities, ultimate joins the list only with a weight above zero.
  if (weightUltimate > 0) rarities.Add("ultimate", weightUltimate);

  // The guaranteed cosmetics count towards cosmeticContents. With cosmeticContents 5,
  // guaranteedRare 2 and guaranteedEpic 1, three are fixed and the loop below draws the other two.
  // If the guaranteed ones already reach the total, it draws none.
  std::vector<CastleReward> rewards;
  for (const auto& [rarity, count] :
       std::initializer_list<std::pair<const char*, int>>{{"rare", guaranteedRare},
                                                          {"epic", guaranteedEpic},
                                                          {"legendary", guaranteedLegendary},
                                                          {"ultimate", guaranteedUltimate}}) {
    for (int i = 0; i < count; ++i) rewards.push_back(GenerateCosmeticReward(rarity));
  }
  while (std::ssize(rewards) < cosmeticContents) rewards.push_back(GenerateCosmeticReward(rarities.PickRandom()));

  // The draw settles only which currency a slot holds. The amount is the fixed drop value from the
  // row, so currencyContents 2 means two full drops and not one that is shared out.
  WeightedList<CastleReward> currencies;
  currencies.Add({CastleRewardType::reward_esc, static_cast<float>(dropESCValue)}, weightESC);
  currencies.Add({CastleRewardType::reward_exp, static_cast<float>(dropEXPValue)}, weightEXP);
  for (int i = 0; i < currencyContents; ++i) rewards.push_back(currencies.PickRandom());
  return rewards;
}

void DataCCGeodeControl::Describe(engine::TypeOf<DataCCGeodeControl>& type) {
  type.Field("packID", &DataCCGeodeControl::packID)
      .Field("cosmeticContents", &DataCCGeodeControl::cosmeticContents)
      .Field("packHCCost", &DataCCGeodeControl::packHCCost)
      .Field("guaranteedRare", &DataCCGeodeControl::guaranteedRare)
      .Field("guaranteedEpic", &DataCCGeodeControl::guaranteedEpic)
      .Field("guaranteedLegendary", &DataCCGeodeControl::guaranteedLegendary)
      .Field("guaranteedUltimate", &DataCCGeodeControl::guaranteedUltimate)
      .Field("weightCommon", &DataCCGeodeControl::weightCommon)
      .Field("weightRare", &DataCCGeodeControl::weightRare)
      .Field("weightEpic", &DataCCGeodeControl::weightEpic)
      .Field("weightLegendary", &DataCCGeodeControl::weightLegendary)
      .Field("weightUltimate", &DataCCGeodeControl::weightUltimate)
      .Field("currencyContents", &DataCCGeodeControl::currencyContents)
      .Field("weightESC", &DataCCGeodeControl::weightESC)
      .Field("dropESCValue", &DataCCGeodeControl::dropESCValue)
      .Field("weightEXP", &DataCCGeodeControl::weightEXP)
      .Field("dropEXPValue", &DataCCGeodeControl::dropEXPValue);
}

void DataAssetCCGeodeControls::CheckRow(const DataCCGeodeControl& geode) const {
  using Zorv::Data::Require;
  Require(!geode.packID.empty() && geode.packHCCost >= 1, "a geode has an id and a price");
  // A weight of zero passes.
  for (const float weight : {geode.weightCommon, geode.weightRare, geode.weightEpic, geode.weightLegendary,
                             geode.weightUltimate, geode.weightESC, geode.weightEXP}) {
    Require(weight >= 0, "no weight is below nothing");
  }
}
static const engine::Registered<DataAssetCCGeodeControls> registered;

}  // namespace Data::Events::CrystalCavern
