/*
 * Decides whether an activity counts for a goal, and derives new goals from an existing one. Both
 * lean on the same tag lookup, in which the first entry with a tag wins.
 */
#include "game/goals/data_goal.h"

#include <algorithm>

#include "engine/text/compare.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"

namespace Gameplay::Goals {

bool DataGoal::CheckMatch(Goals::GoalType type, int target, const GoalDetails& entries) const {
  if (type != goalType) return false;
  const DataGoalMetaData* ignoreTarget = GetHasMetaData("ignoreTarget");
  // A missing "ignoreTarget", or one that doesn't read as a bool, counts as false, so the targets
  // must then be equal.
  if (target != goalTarget && !(ignoreTarget && ignoreTarget->TryGetBoolValue().value_or(false))) return false;

  const DataGoalMetaData* requiredMatch = GetHasMetaData("requiredMatch");
  if (!requiredMatch || requiredMatch->StringValue().empty()) return true;
  // With "packId" listed, both the goal and the activity need a packId entry, and the two values
  // must agree. A tag that is absent on either side fails the match.
  return std::ranges::all_of(engine::Split(requiredMatch->StringValue(), ","), [&](const auto& tag) {
    const DataGoalMetaData* wanted = GetHasMetaData(tag);
    const DataGoalMetaData* given = TryGetMetaData(tag, entries);
    return wanted && given && engine::EqualsIgnoringCase(wanted->StringValue(), given->StringValue());
  });
}

DataGoal DataGoal::CreateGoal(float magnitude, const GoalDetails& additional) const {
  GoalDetails entries = goalMetaData;
  // Old entries have to go before the new ones are appended: lookups stop at the first hit, so a
  // leftover would hide its replacement.
  std::erase_if(entries, [&](const DataGoalMetaData& entry) { return TryGetMetaData(entry.Tag(), additional); });
  entries.insert(entries.end(), additional.begin(), additional.end());
  return {goalType, goalTarget, magnitude, std::move(entries)};
}

void DataGoal::Describe(engine::TypeOf<DataGoal>& type) {
  type.Field("goalType", &DataGoal::goalType)
      .Field("goalTarget", &DataGoal::goalTarget)
      .Field("goalRequirement", &DataGoal::goalRequirement)
      .Field("goalMetaData", &DataGoal::goalMetaData);
}

}  // namespace Gameplay::Goals
