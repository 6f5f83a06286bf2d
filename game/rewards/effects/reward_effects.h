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

// While one lives, what is granted doesn't fly yet: whoever celebrates a purchase or a find takes the flights.
class RewardsFlyLater {
 public:
  struct Flight {
    CastleRewardType type{};
    int count = 0;
  };

  // What was left of an earlier one is forgotten.
  RewardsFlyLater();
  ~RewardsFlyLater();
  RewardsFlyLater(const RewardsFlyLater&) = delete;
  RewardsFlyLater& operator=(const RewardsFlyLater&) = delete;

  static std::vector<Flight> Take();
};

class RewardEffectRequestBehaviour : public EffectRequestBehaviour<RewardEffectRequestBehaviour, CastleRewardType> {
 public:
  using EffectRequestBehaviour::RequestEffect;
  void RequestEffect(int count);
};
class RewardEffectHandler : public EffectHandler {
 public:
  static void Describe(engine::TypeOf<RewardEffectHandler>& type) { type.Base<EffectHandler>(); }
};
class RewardEffectHolder : public EffectHolder<RewardEffectHolder, CastleRewardType> {};
class RewardEffectAnchorTarget : public EffectAnchorTarget<RewardEffectAnchorTarget, CastleRewardType> {};
class RewardEffectFindAnchorTarget : public EffectFindAnchorTarget<RewardEffectFindAnchorTarget, CastleRewardType> {};

}  // namespace Gameplay::Castle
