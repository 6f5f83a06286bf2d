// How the screens of stages and levels put a reward into a slot.
#pragma once

#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/display/castle_reward_display.h"

namespace Gameplay::Stages {

// A pack means nothing to a player who hasn't met cosmetics.
inline bool MayBeShown(const Castle::CastleReward& reward) {
  return !reward.IsCosmeticPack() || Zorv::Conditions::ConditionManager::IsConditionEnabled("CosmeticsEnabled");
}

// False, and the slot is hidden, for a kind of reward that has no look.
inline bool TryShow(const Castle::CastleReward& reward, Castle::CastleRewardDisplay& slot) {
  const Castle::CastleRewardInfo* info = Castle::CastleRewardInfo::Find(reward.RewardType());
  slot.SetActive(info != nullptr);
  if (info) slot.Setup(*info, reward);
  return info != nullptr;
}

}  // namespace Gameplay::Stages
