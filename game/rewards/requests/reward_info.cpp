/*
 * Describes a request's id, amount and variant, in the order in which scenes can list them;
 * payload and claim stay out.
 */
#include "game/rewards/requests/reward_info.h"

#include "engine/types/describe.h"

namespace Zorv::RewardSystem {

void RewardInfo::Describe(engine::TypeOf<RewardInfo>& type) {
  type.Field("RewardType", &RewardInfo::rewardType, FieldValueSelectRewardId())
      .Field("RewardAmount", &RewardInfo::rewardAmount)
      .Field("Variant", &RewardInfo::variant);
}

}  // namespace Zorv::RewardSystem
