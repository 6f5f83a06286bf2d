// Show granted rewards in the place where they were earned.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Castle {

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
