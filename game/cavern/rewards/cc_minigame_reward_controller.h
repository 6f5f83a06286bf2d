// Keeps what was dug up until the event's menu pays it out.
#pragma once

#include <vector>

#include "game/economy/data/castle_reward.h"

namespace Events::CrystalCavern {

// In memory alone: a run that was left and never paid out is lost with the game's process.
class CCMinigameRewardController {
 public:
  // Adds to what is there of that kind.
  static void RegisterCollectedReward(Gameplay::Castle::CastleRewardType type, float value);
  // All of it, in the order in which the kinds came in; afterwards there is nothing left.
  static std::vector<Gameplay::Castle::CastleReward> RetrieveCollectedRewards();
};

}  // namespace Events::CrystalCavern
