// Keeps what was dug up until the event's menu pays it out, also when the game ends meanwhile.
#pragma once

#include <vector>

#include "game/economy/data/castle_reward.h"

namespace Events::CrystalCavern {

class CCMinigameRewardController {
 public:
  using Rewards = std::vector<Gameplay::Castle::CastleReward>;

  // Adds to what is there of that kind. Each sat stays apart, as a claim of its own.
  static void RegisterCollectedReward(Gameplay::Castle::CastleRewardType type, float value);
  // All of it, in the order in which the kinds came in; afterwards there is nothing left.
  static Rewards RetrieveCollectedRewards();
  static bool AnyCollected();
  // How many this week has brought home.
  static int SatsOfTheWeek();

  // What the present run has found so far, in place of what was noted before. It is brought home at the next start, if
  // the game ends before the run does.
  static void NoteRun(const Rewards& found);
  static Rewards TakeNotedRun();
};

}  // namespace Events::CrystalCavern
