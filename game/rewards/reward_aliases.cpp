/*
 * Builds an alias that takes over the reward of another id, and describes the fields of an alias
 * for loading from data.
 */
#include "game/rewards/reward_aliases.h"

#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Castle {

std::optional<DataCastleRewardAlias> BaseCastleRewardDynamicAliasGenerator::Redirect(
    const std::string& alias, const std::optional<std::string>& other) {
  if (!other || other == alias) return std::nullopt;
  // The amount handed out is not settled here: GenerateReward later passes its caller's magnitude
  // to baseReward.CreateReward.
  const std::optional<CastleReward> reward = CastleDataAccessor::TryGenerateCastleReward(*other, 0);
  if (!reward) return std::nullopt;
  return DataCastleRewardAlias{alias, *reward};
}

void DataCastleRewardAlias::Describe(engine::TypeOf<DataCastleRewardAlias>& type) {
  type.Field("rewardAlias", &DataCastleRewardAlias::rewardAlias)
      .Field("baseReward", &DataCastleRewardAlias::baseReward);
}

}  // namespace Gameplay::Castle
