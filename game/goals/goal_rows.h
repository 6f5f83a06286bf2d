// The rows of the tables in data/goals/: which goals come in which order, and what they pay.
#pragma once

#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "game/goals/data_goal.h"

namespace engine {
class Object;
}

namespace Gameplay::Goals {

// A kind without one isn't counted at all, not even for tasks.
struct DataGoalSelectionOption {
  Goals::GoalType GoalType() const { return goalType; }
  bool AllowGenerate() const { return allowGenerate; }
  int BaseRequirement() const { return baseRequirement; }
  int GrowthInterval() const { return growthInterval; }
  int RequirementGrowth() const { return requirementGrowth; }
  int GetRequirement(int goalIndex) const;

  Goals::GoalType goalType = Goals::GoalType::None;
  bool allowGenerate = false;
  int baseRequirement = 1;
  bool scaleRequirement = false;
  int growthInterval = 0;  // Goals between two steps of growth.
  int requirementGrowth = 0;

  static void Describe(engine::TypeOf<DataGoalSelectionOption>& type);
};

struct DataGoalWeight {
  Goals::GoalType GoalType() const { return goalType; }
  float SelectionWeight() const { return selectionWeight; }

  Goals::GoalType goalType = Goals::GoalType::None;
  float selectionWeight = 0;

  static void Describe(engine::TypeOf<DataGoalWeight>& type);
};

// What a sequence came to, and how many of its entries it passed over on the way.
template <class Kind>
struct Selection {
  Kind kind{};
  int skipped = 0;

  bool operator==(const Selection&) const = default;
};

struct DataGoalSequence {
  // The next available entry from that index on. After the last it begins again, or else draws by the weights.
  Selection<GoalType> SelectGoal(int effectiveIndex, const std::vector<GoalType>& available) const;

  std::vector<GoalType> sequence;
  bool repeatAfterInitial = false;
  std::vector<DataGoalWeight> goalWeights;

  static void Describe(engine::TypeOf<DataGoalSequence>& type);
};

// A goal by name, for the tables of tasks.
struct DataGoalAlias {
  const std::string& Alias() const { return alias; }
  const engine::Ref<engine::Object>& OverrideIconTemplate() const { return overrideIconTemplate; }
  DataGoal GenerateGoal(float magnitude, const GoalDetails& additional = {}) const {
    return goalTemplate.CreateGoal(magnitude, additional);
  }

  std::string alias;
  DataGoal goalTemplate;
  engine::Ref<engine::Object> overrideIconTemplate;

  static void Describe(engine::TypeOf<DataGoalAlias>& type);
};

struct DataGoalDisplayInfo {
  Goals::GoalType GoalType() const { return goalType; }
  const engine::Ref<engine::Object>& DisplayIcon() const { return displayIcon; }

  Goals::GoalType goalType = Goals::GoalType::None;
  engine::Ref<engine::Object> displayIcon;

  static void Describe(engine::TypeOf<DataGoalDisplayInfo>& type);
};

struct DataGoalRewardSelectionOption {
  Castle::CastleRewardType RewardType() const { return rewardType; }
  // A new draw at every call.
  float GetTargetValue() const;
  Castle::CastleReward GetReward() const { return {rewardType, GetTargetValue()}; }
  // How often it may be chosen in a stage; below 1 there is no limit.
  int GetMaxCountForLevel(int totalItems) const;

  Castle::CastleRewardType rewardType = Castle::CastleRewardType::none;
  float minValue = 0;
  float maxValue = 0;
  bool useFixedCount = false;
  int maxCountPerLevel = 0;
  float maxCountPerItemMultiplier = 0;

  static void Describe(engine::TypeOf<DataGoalRewardSelectionOption>& type);
};

struct DataGoalRewardWeight {
  Castle::CastleRewardType RewardType() const { return rewardType; }
  float SelectionWeight() const { return selectionWeight; }

  Castle::CastleRewardType rewardType = Castle::CastleRewardType::none;
  float selectionWeight = 0;

  static void Describe(engine::TypeOf<DataGoalRewardWeight>& type);
};

struct DataGoalRewardSequence {
  // As DataGoalSequence::SelectGoal, but it always comes to something.
  Selection<Castle::CastleRewardType> SelectReward(int effectiveIndex,
                                                   const std::vector<Castle::CastleRewardType>& unavailable) const;

  bool repeatSequenceAfterFirstLoop = false;
  std::vector<Castle::CastleRewardType> sequence;
  Castle::CastleRewardType fallbackType = Castle::CastleRewardType::reward_sc;
  std::vector<DataGoalRewardWeight> rewardWeights;

  static void Describe(engine::TypeOf<DataGoalRewardSequence>& type);
};

}  // namespace Gameplay::Goals
