// What is in a geode: one row for each kind.
#pragma once

#include <string>
#include <vector>

#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"

namespace Data::Events::CrystalCavern {

struct DataCCGeodeControl {
  // One geode's contents, drawn anew at each call. The guaranteed ones are never too many.
  std::vector<Gameplay::Castle::CastleReward> GenerateRewards() const;

  std::string packID;
  int cosmeticContents = 0;
  int packHCCost = 0;  // In gems, for all but the first that is opened.
  int guaranteedRare = 0;
  int guaranteedEpic = 0;
  int guaranteedLegendary = 0;
  int guaranteedUltimate = 0;
  float weightCommon = 0;
  float weightRare = 0;
  float weightEpic = 0;
  float weightLegendary = 0;
  float weightUltimate = 0;
  int currencyContents = 0;
  float weightESC = 0;
  int dropESCValue = 0;
  float weightEXP = 0;
  int dropEXPValue = 0;

  static void Describe(engine::TypeOf<DataCCGeodeControl>& type);
};

class DataAssetCCGeodeControls : public Zorv::Data::DataAsset<DataCCGeodeControl> {
  void CheckRow(const DataCCGeodeControl& geode) const override;
};

}  // namespace Data::Events::CrystalCavern
