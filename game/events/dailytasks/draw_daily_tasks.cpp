/*
 * Chooses task ids first and turns them into rows last. The rows of every day are taken without
 * regard to the count; the rest are picked at random, with repeated tries for one whose goal
 * overlaps none chosen so far. At the end the table is walked once more, so that each chosen id
 * brings all its steps that can be done, and the result follows the table and not the draw.
 */
#include "game/events/dailytasks/draw_daily_tasks.h"

#include <algorithm>
#include <set>

#include "engine/random/random.h"
#include "game/data/store/rows_of.h"

namespace Gameplay::DailyTasks {
namespace {

// Bounds the search, which would not end if every candidate left overlapped with the day.
constexpr int kMostTries = 30;

using Candidates = std::vector<const DataDailyTask*>;

// Two types overlap if one group lists both. A type overlaps itself too, but only if a group lists
// it.
bool Overlap(Goals::GoalType one, Goals::GoalType other) {
  const auto lists = [](const DataDailyTasksAvoidOverlap& group, Goals::GoalType type) {
    return std::ranges::find(group.avoidedOverlaps, type) != group.avoidedOverlaps.end();
  };
  return std::ranges::any_of(Zorv::Data::RowsOf<DataAssetDailyTasksAvoidOverlap>(),
                             [&](const auto& group) { return lists(group, one) && lists(group, other); });
}

bool SuitsTheDay(const DataDailyTask& candidate, const Candidates& chosen) {
  const std::optional<Goals::DataGoal> goal = candidate.TryGenerateGoal();
  return goal && std::ranges::none_of(chosen, [&](const DataDailyTask* row) {
           const std::optional<Goals::DataGoal> other = row->TryGenerateGoal();
           return other && Overlap(goal->GoalType(), other->GoalType());
         });
}

// The last try counts, whether it suits or not.
std::size_t Pick(const Candidates& candidates, const Candidates& chosen) {
  // There must be at least one candidate, which the loop in DrawDailyTasks sees to.
  std::size_t picked = 0;
  for (int tries = 0; tries < kMostTries; ++tries) {
    picked = engine::Random::Index(candidates.size());
    if (SuitsTheDay(*candidates[picked], chosen)) break;
  }
  return picked;
}

// A row that is off or names an unknown goal could never be done, and would stand before the next steps of its task.
bool CanBeDone(const DataDailyTask& row) { return row.TryGenerateGoal().has_value(); }

// Goes by the goal's type, as more than one task id can lead to it.
bool IsAboutInvestor(const DataDailyTask& row) {
  const std::optional<Goals::DataGoal> goal = row.TryGenerateGoal();
  return goal && goal->GoalType() == Goals::GoalType::ClaimGift;
}

}  // namespace

std::vector<DataDailyTask> DrawDailyTasks(std::span<const DataDailyTask> table, int count, bool withSats,
                                          bool withInvestor) {
  std::set<std::string> ids;
  Candidates chosen;
  const auto choose = [&](const DataDailyTask& row) {
    const bool isOn =
        CanBeDone(row) && (withSats || row.taskID != "cashout") && (withInvestor || !IsAboutInvestor(row));
    // Only the first row of an id gets in; its later steps are added at the end.
    if (isOn && ids.insert(row.taskID).second) chosen.push_back(&row);
  };
  for (const DataDailyTask& row : table) {
    if (row.eachDay) choose(row);
  }

  Candidates candidates;
  for (const DataDailyTask& row : table) {
    if (!ids.contains(row.taskID)) candidates.push_back(&row);
  }
  // Counts ids, not rows: a task of two steps takes one of the places but yields two rows.
  while (std::ssize(ids) < count && !candidates.empty()) {
    const std::size_t picked = Pick(candidates, chosen);
    choose(*candidates[picked]);
    // The picked row goes even if it was refused, or the loop might never end.
    candidates.erase(candidates.begin() + static_cast<std::ptrdiff_t>(picked));
  }

  // All steps of a chosen task, in the order of the table.
  std::vector<DataDailyTask> tasks;
  for (int index = 0; index < std::ssize(table); ++index) {
    if (!ids.contains(table[index].taskID) || !CanBeDone(table[index])) continue;
    tasks.push_back(table[index]);
    tasks.back().cachedTaskIndex = index;
  }
  return tasks;
}

}  // namespace Gameplay::DailyTasks
