// What the lists of tasks of events have in common: saved values by a task's place, and chains of tasks with one name.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/time/time.h"
#include "game/goals/base_goal_handler.h"

namespace Gameplay::Events {

// A saved list may be shorter than the tasks: what it lacks was never touched.
template <class Item>
Item ValueOfTask(const std::vector<Item>& list, int task) {
  return task >= 0 && task < std::ssize(list) ? Item(list[task]) : Item();
}

template <class Item>
void SetValueOfTask(std::vector<Item>& list, int task, Item value) {
  if (std::ssize(list) <= task) list.resize(task + 1);
  list[task] = value;
}

// By what name the ledger counts a task's sats, which it does once. Of tasks with the same, each is paid: the first has
// the plain name, the others add which they are. `nameOf` answers with an empty one for a task without sats. `paid` has
// the names of those that were paid: a remote table may have renamed the tasks since, and given one of them to this.
std::string ClaimOfTask(int task, auto nameOf, const std::vector<std::string>& paid) {
  std::string name = nameOf(task);
  if (name.empty()) return name;
  int place = 1;
  for (int earlier = 0; earlier < task; ++earlier) place += nameOf(earlier) == name;
  if (place > 1) name += " " + std::to_string(place);
  return std::ranges::count(paid, name) > 0 ? name + " renamed " + std::to_string(task) : name;
}

// Of the tasks with one name the player sees the first that isn't claimed, and the first that isn't complete receives
// progress. Those that are claimed stay in sight.
struct TaskChains {
  // These are called with the number of a task.
  static TaskChains Of(int taskCount, auto nameOf, auto isClaimed, auto isComplete) {
    TaskChains chains;
    for (int task = 0; task < taskCount; ++task) chains.Add(task, nameOf(task), isClaimed(task), isComplete(task));
    chains.drawnAt = engine::Time::UnscaledNow();
    return chains;
  }

  std::vector<int> visible;
  std::vector<int> counted;

  // Whoever counts then draws them anew.
  bool AreOld() const { return engine::Time::UnscaledNow() - drawnAt >= 30; }

  bool IsVisible(int task) const { return std::ranges::count(visible, task) > 0; }
  bool IsCounted(int task) const { return std::ranges::count(counted, task) > 0; }
  // The first task that an increment fits has it alone. -1 where it fits none.
  int FirstFor(auto goalOf, Goals::GoalType type, int target, const Goals::GoalDetails& details) const {
    const auto fits = [&](int task) { return goalOf(task).CheckMatch(type, target, details); };
    const auto found = std::ranges::find_if(counted, fits);
    return found == counted.end() ? -1 : *found;
  }

 private:
  void Add(int task, const std::string& name, bool isClaimed, bool isComplete) {
    if (isClaimed || IsFirst(shown, name)) visible.push_back(task);
    if (!isClaimed && !isComplete && IsFirst(underWay, name)) counted.push_back(task);
  }

  static bool IsFirst(std::vector<std::string>& names, const std::string& name) {
    const bool isFirst = std::ranges::count(names, name) == 0;
    if (isFirst) names.push_back(name);
    return isFirst;
  }

  std::vector<std::string> shown;
  std::vector<std::string> underWay;
  float drawnAt = 0;
};

}  // namespace Gameplay::Events
