// The rewards of spells' milestones, from the level that earned them until the player collects them.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Artifacts {

class ArtifactRewardCacheHelper {
 public:
  using Rewards = std::vector<Castle::CastleReward>;

  // Saved at once. None, for an alias that is missing, is left out.
  static void CacheReward(const std::optional<Castle::CastleReward>& reward);
  // The rewards that wait, with those of one kind added up.
  static Rewards CompileRewards();
  static bool AnyRewardsAvailable();
  // Grants them all, and empties the cache.
  static void ClaimCachedRewards();

  // Asks for the screen that collects them, if there are any.
  static void RequestDisplay();
  static inline engine::StaticEvent<> OnRequestDisplayScreen;
  // With whether any wait.
  static inline engine::StaticEvent<bool> OnUpdateRewardsAvailable;
};

}  // namespace Gameplay::Artifacts
