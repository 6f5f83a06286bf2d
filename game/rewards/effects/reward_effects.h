// The effects of granted rewards, each kind flying to its own counter.
#pragma once

#include "game/economy/data/castle_reward.h"
#include "game/rewards/effects/flying_effects.h"

namespace Gameplay::Castle {

class RewardEffectRequestBehaviour : public EffectRequestBehaviour<RewardEffectRequestBehaviour, CastleRewardType> {};
class RewardEffectHandler : public EffectHandler {
 public:
  static void Describe(engine::TypeOf<RewardEffectHandler>& type) { type.Base<EffectHandler>(); }
};
class RewardEffectHolder : public EffectHolder<RewardEffectHolder, CastleRewardType> {};
class RewardEffectAnchorTarget : public EffectAnchorTarget<RewardEffectAnchorTarget, CastleRewardType> {};
class RewardEffectFindAnchorTarget : public EffectFindAnchorTarget<RewardEffectFindAnchorTarget, CastleRewardType> {};

class CastleRewardLocalVisualController : public engine::Component {
 public:
  void HandleReward(const CastleReward& reward) const;

  static void Describe(engine::TypeOf<CastleRewardLocalVisualController>& type);

 private:
  CastleRewardType rewardType{};
  engine::SceneEvent<float> onRewarded;
};

// Shows a list of granted rewards through the controllers below it.
class CastleRewardLocalVisualManager : public engine::Component {
 public:
  void DisplayRewards(const std::vector<CastleReward>& rewards);

  static void Describe(engine::TypeOf<CastleRewardLocalVisualManager>& type);

 private:
  void WhenStarted() override;

  std::vector<engine::Ref<CastleRewardLocalVisualController>> controllers;
  engine::SceneEvent<> onFinalRewardsGranted;
};

}  // namespace Gameplay::Castle
