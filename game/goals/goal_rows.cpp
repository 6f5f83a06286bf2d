/*
 * Works out which kind of goal or reward comes next and how large it is, from rows that hold a
 * sequence, weights and growth settings. Goals and rewards share one search, which walks the
 * sequence from a running index and then either wraps around or draws by weight. The search keeps
 * no state: it returns how many entries it passed over, and GoalSystem adds that to its index the
 * next time. The Describe functions tie the names used in the data to the members.
 */
#include "game/goals/goal_rows.h"

#include <algorithm>

#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/sequences/weighted_list.h"

namespace Gameplay::Goals {

using Castle::CastleRewardType;

template <class Kind, class Weight>
static Selection<Kind> Select(const std::vector<Kind>& sequence, bool repeats, const std::vector<Weight>& weights,
                              int index, Kind fallback, auto isAvailable) {
  const int length = static_cast<int>(sequence.size());
  // What is left of the sequence, plus one whole pass if it repeats. With 3 entries, index 1 gives
  // 2 tries, or 5 with repeats; index 7 leaves just the 3 of the pass, which start at 7 % 3 = 1.
  // An empty sequence gives no tries, so the modulo by length isn't reached. The index must not be
  // negative.
  const int tries = std::max(length - index, 0) + (repeats ? length : 0);
  for (int skipped = 0; skipped < tries; ++skipped) {
    const Kind kind = sequence.at((index + skipped) % length);
    if (isAvailable(kind)) return {kind, skipped};
  }
  // A whole pass found nothing, and the weights serve just the sequences that end.
  if (repeats) return {fallback, tries};

  Zorv::Helper::WeightedList<Kind> candidates;
  // The binding needs rows of exactly two members, the kind before the weight.
  for (const auto& [kind, weight] : weights) {
    if (isAvailable(kind)) candidates.Add(kind, weight);
  }
  // Counting all tries as skipped moves the next index past the end, so that later calls go
  // straight to the draw.
  return {candidates.Count() > 0 ? candidates.PickRandom() : fallback, tries};
}

Selection<GoalType> DataGoalSequence::SelectGoal(int effectiveIndex, const std::vector<GoalType>& available) const {
  // With 0 skipped, a moment that has no goal to offer doesn't move the position in the sequence.
  if (available.empty()) return {GoalType::None, 0};
  return Select(sequence, repeatAfterInitial, goalWeights, effectiveIndex, GoalType::None,
                [&](GoalType kind) { return std::ranges::count(available, kind) > 0; });
}

Selection<CastleRewardType> DataGoalRewardSequence::SelectReward(
    int effectiveIndex, const std::vector<CastleRewardType>& unavailable) const {
  // The list names what is ruled out, the reverse of SelectGoal. The fallback isn't checked
  // against it and can come back even when it is listed.
  return Select(sequence, repeatSequenceAfterFirstLoop, rewardWeights, effectiveIndex, fallbackType,
                [&](CastleRewardType kind) { return std::ranges::count(unavailable, kind) == 0; });
}

// The integer division makes the steps: base 5, interval 3 and growth 2 give 7 for index 5 and 9
// for index 6. An interval of 0 means no growth and must not reach the division.
int DataGoalSelectionOption::GetRequirement(int goalIndex) const {
  if (!scaleRequirement || growthInterval == 0) return baseRequirement;
  return baseRequirement + goalIndex / growthInterval * requirementGrowth;
}

float DataGoalRewardSelectionOption::GetTargetValue() const { return engine::Random::Range(minValue, maxValue); }

int DataGoalRewardSelectionOption::GetMaxCountForLevel(int totalItems) const {
  // Without items to scale by, the fixed count serves. Otherwise a multiplier of 0.25 with 12
  // items gives 3.
  if (totalItems < 1 || useFixedCount) return maxCountPerLevel;
  return engine::RoundToInt(maxCountPerItemMultiplier * static_cast<float>(totalItems));
}

void DataGoalSelectionOption::Describe(engine::TypeOf<DataGoalSelectionOption>& type) {
  // Rows may be bare lists, such as Upgrade, true, 5, so the order of these calls matters as well
  // as the names.
  type.Field("goalType", &DataGoalSelectionOption::goalType)
      .Field("allowGenerate", &DataGoalSelectionOption::allowGenerate)
      .Field("baseRequirement", &DataGoalSelectionOption::baseRequirement)
      .Field("scaleRequirement", &DataGoalSelectionOption::scaleRequirement)
      .Field("growthInterval", &DataGoalSelectionOption::growthInterval)
      .Field("requirementGrowth", &DataGoalSelectionOption::requirementGrowth);
}

void DataGoalWeight::Describe(engine::TypeOf<DataGoalWeight>& type) {
  type.Field("goalType", &DataGoalWeight::goalType).Field("selectionWeight", &DataGoalWeight::selectionWeight);
}

void DataGoalSequence::Describe(engine::TypeOf<DataGoalSequence>& type) {
  type.Field("sequence", &DataGoalSequence::sequence)
      .Field("repeatAfterInitial", &DataGoalSequence::repeatAfterInitial)
      .Field("goalWeights", &DataGoalSequence::goalWeights);
}

void DataGoalAlias::Describe(engine::TypeOf<DataGoalAlias>& type) {
  type.Field("alias", &DataGoalAlias::alias)
      .Field("goalTemplate", &DataGoalAlias::goalTemplate)
      .Field("overrideIconTemplate", &DataGoalAlias::overrideIconTemplate);
}

void DataGoalDisplayInfo::Describe(engine::TypeOf<DataGoalDisplayInfo>& type) {
  type.Field("goalType", &DataGoalDisplayInfo::goalType).Field("displayIcon", &DataGoalDisplayInfo::displayIcon);
}

void DataGoalRewardSelectionOption::Describe(engine::TypeOf<DataGoalRewardSelectionOption>& type) {
  // A short list such as reward_sc, 60, 60 leaves the count fields at their defaults, which come
  // to 0 and so to no limit.
  type.Field("rewardType", &DataGoalRewardSelectionOption::rewardType)
      .Field("minValue", &DataGoalRewardSelectionOption::minValue)
      .Field("maxValue", &DataGoalRewardSelectionOption::maxValue)
      .Field("useFixedCount", &DataGoalRewardSelectionOption::useFixedCount)
      .Field("maxCountPerLevel", &DataGoalRewardSelectionOption::maxCountPerLevel)
      .Field("maxCountPerItemMultiplier", &DataGoalRewardSelectionOption::maxCountPerItemMultiplier);
}

void DataGoalRewardWeight::Describe(engine::TypeOf<DataGoalRewardWeight>& type) {
  type.Field("rewardType", &DataGoalRewardWeight::rewardType)
      .Field("selectionWeight", &DataGoalRewardWeight::selectionWeight);
}

void DataGoalRewardSequence::Describe(engine::TypeOf<DataGoalRewardSequence>& type) {
  type.Field("repeatSequenceAfterFirstLoop", &DataGoalRewardSequence::repeatSequenceAfterFirstLoop)
      .Field("sequence", &DataGoalRewardSequence::sequence)
      .Field("fallbackType", &DataGoalRewardSequence::fallbackType)
      .Field("rewardWeights", &DataGoalRewardSequence::rewardWeights);
}

}  // namespace Gameplay::Goals
