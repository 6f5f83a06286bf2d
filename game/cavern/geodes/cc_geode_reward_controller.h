// The geodes that a run has brought home. They wait to be cracked, and are lost when their screen closes.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"

namespace Events::CrystalCavern {

// Opening grants the contents.
class CCGeodeRewardController {
 public:
  using Rewards = std::vector<Gameplay::Castle::CastleReward>;

  // The kind that runs bring.
  static std::string DefaultGeodeId();
  static void AddGeodes(int count);
  static int GeodeCount();
  static bool AnyGeodesToOpen() { return GeodeCount() > 0; }
  static void ClearRemainingGeodes();

  static Rewards OpenNextPack();
  static Rewards OpenAllGeodes();
  // Opens the free one for whoever can't come back to it, if it still waits, and leaves the rest. The caller grants
  // what was in it.
  static Rewards TakeFreeOne();
  // In gems; one of an unknown kind costs nothing, and is empty.
  static int GetNextGeodeOpenCost();
  static int GetCostToOpenAll();

  // With how many were asked for, and what was in them.
  static inline engine::StaticEvent<int, Rewards> OnOpenGeodes;
  static inline engine::StaticEvent<int> OnSetGeodeCount;

 private:
  static Rewards Open(int count);
  static Rewards TakeOut(int count);
};

}  // namespace Events::CrystalCavern
