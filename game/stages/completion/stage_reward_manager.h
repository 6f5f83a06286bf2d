// Grants in one go the rewards of the stages that were passed since it last did.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Stages {

// The game doesn't call on it: the map grants each stage's rewards, and keeps its own record of that.
class StageRewardManager : public engine::Component {
 public:
  // Made with the first scene, or by the first read if that comes earlier.
  static StageRewardManager& Instance();

  // A stage within the mine; -1 for none.
  int LatestClaimedStage() const;
  void SetLatestClaimedStage(int stage);
  // Never lowers it.
  void RegisterRewardsClaimed(int currentLevel);

  // The keys, experience and small packs of the unclaimed stages before that one. False when there are none.
  bool GetAnyPriorRewards(int currentLevel, std::vector<Castle::CastleReward>& rewards) const;
  void CheckRewards();

  static void Describe(engine::TypeOf<StageRewardManager>& type);
};

}  // namespace Gameplay::Stages
