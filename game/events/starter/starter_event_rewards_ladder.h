// The ladder that the first week's task points climb.
#pragma once

#include "game/rewards/requests/rewards_ladder.h"

namespace Zorv::StarterEvent {

class StarterEventRewardsLadder : public RewardSystem::RewardsLadder<RewardSystem::LadderReward> {
 public:
  // From the table, and again whenever that or the right to sats changes.
  void SetupRewards() override;
  // What the last rung asks for; 1 without any, so that there is always a fraction of it.
  double MaxProgress() const override { return finalRewardRequirement; }

 private:
  RewardSystem::RewardPayloadInjector* PayloadInjector() override;

  double finalRewardRequirement = 1;
};

}  // namespace Zorv::StarterEvent
