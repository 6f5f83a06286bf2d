// One thing to do: a kind of activity, what it is about, and how much of it.
#pragma once

#include "game/goals/data_goal_meta_data.h"
#include "game/goals/goal_type.h"

namespace Gameplay::Goals {

// A table writes one as ["OpenCosmeticPack", 0, 1, [["packId", "cosmetic_pack01"], ["requiredMatch", "packId"]]].
class DataGoal {
 public:
  DataGoal() = default;
  DataGoal(Goals::GoalType type, int target, float requirement, GoalDetails metaData = {})
      : goalType(type), goalTarget(target), goalRequirement(requirement), goalMetaData(std::move(metaData)) {}

  Goals::GoalType GoalType() const { return goalType; }
  // The index of an unlock or a product; 0 for the other kinds.
  int GoalTarget() const { return goalTarget; }
  float GoalRequirement() const { return goalRequirement; }
  const GoalDetails& GoalMetaData() const { return goalMetaData; }

  // The first entry with that tag, or none.
  const DataGoalMetaData* GetHasMetaData(std::string_view tag) const { return TryGetMetaData(tag, goalMetaData); }
  static const DataGoalMetaData* TryGetMetaData(std::string_view tag, const GoalDetails& entries) {
    return Castle::CastleReward::TryGetMetaData(tag, entries);
  }

  // Whether that activity counts for this goal. With "ignoreTarget" any target does; the tags that "requiredMatch"
  // lists must have the same value on both sides, in any letter case.
  bool CheckMatch(Goals::GoalType type, int target, const GoalDetails& entries) const;
  bool CheckMatch(const DataGoal& other) const {
    return CheckMatch(other.goalType, other.goalTarget, other.goalMetaData);
  }

  // One like this. The additional entries come last, and push out those with their tags.
  DataGoal CreateGoal(float magnitude, const GoalDetails& additional = {}) const;

  static void Describe(engine::TypeOf<DataGoal>& type);

 private:
  Goals::GoalType goalType = Goals::GoalType::None;
  int goalTarget = 0;
  float goalRequirement = 0;
  GoalDetails goalMetaData;
};

}  // namespace Gameplay::Goals
