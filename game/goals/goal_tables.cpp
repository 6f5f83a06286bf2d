/*
 * Registers the goal and reward tables with the engine through static objects, and gives the goal
 * option table its row check, which refuses requirements that could not be met as written.
 */
#include "game/goals/goal_tables.h"

#include "game/data/store/data_rules.h"

namespace Gameplay::Goals {

void DataAssetGoalSelectionOption::CheckRow(const DataGoalSelectionOption& option) const {
  using Zorv::Data::Require;
  Require(option.baseRequirement >= 1, "a goal asks for something");
  // An Unlock row with a baseRequirement of 2, or with scaleRequirement set, fails here; other
  // goal types pass with either.
  Require(option.goalType != GoalType::Unlock || (option.baseRequirement == 1 && !option.scaleRequirement),
          "an unlock can be collected only once");
}

static const engine::Registered<DataAssetGoalSelectionOption> options;
static const engine::Registered<DataAssetGoalSequence> sequence;
static const engine::Registered<DataAssetGoalAlias> aliases;
static const engine::Registered<DataAssetGoalDisplayInfo> icons;
static const engine::Registered<DataAssetGoalRewardSelectionOption> rewardOptions;
static const engine::Registered<DataAssetGoalRewardSequence> rewardSequence;

}  // namespace Gameplay::Goals
