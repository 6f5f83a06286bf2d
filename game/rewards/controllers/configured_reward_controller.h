// Base of the controllers whose kind of reward the scene names.
#pragma once

#include "engine/math/scalar.h"
#include "engine/types/describe.h"
#include "game/rewards/castle_reward_controller.h"

namespace Gameplay::Castle {

// Cuts off the fraction and doesn't round: 2.9 gives 2, and 0.5 gives 0.
inline int WholeMagnitude(const CastleReward& reward) { return engine::TruncateToInt(reward.RewardMagnitude()); }

class ConfiguredRewardController : public CastleRewardController {
 public:
  // The manager files the controller under this kind once, at registration, so the kind must be
  // set by then and stay the same.
  CastleRewardType RewardType() const final { return rewardType; }

  static void Describe(engine::TypeOf<ConfiguredRewardController>& type) {
    type.Base<CastleRewardController>().Field("rewardType", &ConfiguredRewardController::rewardType);
  }

 private:
  CastleRewardType rewardType = CastleRewardType::none;
};

}  // namespace Gameplay::Castle
