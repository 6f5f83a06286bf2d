// The sats of a stage: at its end, and for its stars.
#pragma once

#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"

namespace Data {

struct DataLevelSatsRewards {
  // The flag, and the condition "SatsSystemEnabled".
  bool EnableLevelSatsRewards() const;
  // Always fills `reward`, with 0 sats for a stage beyond the list. It asks the flag, not the condition.
  bool GetHasSatsReward(int stageIndex, Gameplay::Castle::CastleReward& reward) const;

  bool enableLevelSatsRewards = false;
  std::vector<int> satsCountsPerStage;
  std::vector<int> starsPerSat;  // Of early stages.

  static void Describe(engine::TypeOf<DataLevelSatsRewards>& type);
};

struct DataAssetLevelSatsRewards : Zorv::Data::DataAssetSingleData<DataLevelSatsRewards> {};

}  // namespace Data
