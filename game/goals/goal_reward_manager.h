// What the current goal pays.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Goals {

// It chooses a reward when a goal is set, and grants it when the goal is complete. A stage's first two goals share one.
class GoalRewardManager {
 public:
  static const std::optional<Castle::CastleReward>& CurrentReward();

  // Both with the reward's kind and magnitude.
  static inline engine::StaticEvent<Castle::CastleRewardType, float> OnSetReward;
  static inline engine::StaticEvent<Castle::CastleRewardType, float> OnRewarded;

  static void Initialise();
  // For another stage, whose first goal chooses anew.
  static void ClearGoalIndex();
};

// A goal's coins are seconds of the income as it was when they were chosen, so that the goal pays what it showed.
class GoalRewardSoftCurrencyHelper {
 public:
  static double CacheCurrentIncomePerSec();
  static double GetIncomeForSeconds(double seconds);
  static void ApplyReward(float seconds, const std::vector<std::string>& analyticsCategories);
};

}  // namespace Gameplay::Goals
