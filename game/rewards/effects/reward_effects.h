// The effects of granted rewards, each kind flying to its own counter.
#pragma once

#include "game/economy/data/castle_reward.h"
#include "game/rewards/effects/flying_effects.h"

namespace Gameplay::Castle {

// While one lives, what is granted flies from that place. Otherwise it springs up in the middle of the screen.
//   const RewardsFlyFrom slot(Owner().Position());
class RewardsFlyFrom {
 public:
  explicit RewardsFlyFrom(engine::Vec3 place);
  ~RewardsFlyFrom();
  RewardsFlyFrom(const RewardsFlyFrom&) = delete;
  RewardsFlyFrom& operator=(const RewardsFlyFrom&) = delete;

  static engine::Vec3 PlaceOr(engine::Vec3 usual);

 private:
  std::optional<engine::Vec3> before;
};

class RewardEffectRequestBehaviour : public EffectRequestBehaviour<RewardEffectRequestBehaviour, CastleRewardType> {
 public:
  using EffectRequestBehaviour::RequestEffect;
  void RequestEffect(int count) { RequestEffect(effectType, count, RewardsFlyFrom::PlaceOr(Owner().Position())); }
};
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
