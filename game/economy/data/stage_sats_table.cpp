/*
 * Reads the sats that a stage pays from a list indexed by stage, and registers the table that
 * holds it. Two switches are kept apart: one method asks the flag and a condition of the running
 * game, the other asks the flag alone.
 */
#include "game/economy/data/stage_sats_table.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace Data {

using namespace Gameplay::Castle;

bool DataLevelSatsRewards::EnableLevelSatsRewards() const {
  using namespace Zorv::Conditions;
  return enableLevelSatsRewards && ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
}

bool DataLevelSatsRewards::GetHasSatsReward(int stageIndex, CastleReward& reward) const {
  // The index counts from 0. One past the end gives 0 sats, but a negative one passes this
  // comparison and makes at() throw.
  const int sats = stageIndex < std::ssize(satsCountsPerStage) ? satsCountsPerStage.at(stageIndex) : 0;
  reward = CastleReward(CastleRewardType::reward_sats, static_cast<float>(sats));
  return enableLevelSatsRewards && sats > 0;
}

void DataLevelSatsRewards::Describe(engine::TypeOf<DataLevelSatsRewards>& type) {
  type.Field("enableLevelSatsRewards", &DataLevelSatsRewards::enableLevelSatsRewards)
      .Field("satsCountsPerStage", &DataLevelSatsRewards::satsCountsPerStage)
      .Field("starsPerSat", &DataLevelSatsRewards::starsPerSat);
}

static const engine::Registered<DataAssetLevelSatsRewards> registeredSats;
}  // namespace Data
