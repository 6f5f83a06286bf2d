// Reads the tables of the challenge mode, and draws from them.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/economy/data/castle_reward.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Challenges {

// Every id that it takes has a row in its table, or the call is an error.
class ChallengeDataAccessor {
 public:
  using Ids = std::vector<std::string>;

  static void Initialise();

  static int GetChallengeBoosterCost();
  static float GetChallengeBoosterScaling();
  static int GetChallengeTimeExtend();  // Seconds.
  static double GetHcToSecondsConversionRate();
  static int GetChallengeResetCost();
  static int GetChallengeFailResetCost();
  static double GetChallengeResetTimer();  // Seconds.

  static float GetRequiredStarValuePercentage(std::string_view difficulty);
  // In a run whose booster lengthens it, the longer time.
  static double GetStageTime(std::string_view difficulty);
  static int GetStageDebuffCount(std::string_view difficulty);
  static int GetUnlockPlayerLevel(std::string_view difficulty);
  static std::vector<Castle::CastleReward> GetRewards(std::string_view difficulty);

  // One of those in rotation, and none of the taken ones while there are others.
  static std::string GetRandomValidStage(const Ids& taken = {});
  static bool CheckStageInRotation(std::string_view stageId);
  static double GetCostModifier(std::string_view stageId);
  static double GetValueModifier(std::string_view stageId);
  static double GetProcessTimeModifier(std::string_view stageId);

  static double GetBoosterValue(std::string_view boosterId);
  static std::string GetBoosterDisplayValue(std::string_view boosterId);
  static int GetBoosterWeight(std::string_view boosterId);
  static std::string GetBoosterGlobalUpgradeId(std::string_view boosterId);
  static std::shared_ptr<engine::Sprite> GetBoosterIcon(std::string_view boosterId);
  // Distinct ones, by their weights.
  static Ids GetRandomBoosterIds(int count);

  static double GetDebuffValue(std::string_view debuffId);
  static std::string GetDebuffDisplayValue(std::string_view debuffId);
  static std::string GetDebuffGlobalUpgradeId(std::string_view debuffId);
  static std::shared_ptr<engine::Sprite> GetDebuffIcon(std::string_view debuffId);
  // Distinct ones, all equally likely.
  static Ids GetRandomDebuffIds(int count);
};

}  // namespace Gameplay::Challenges
