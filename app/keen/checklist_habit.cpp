// The keen player collects what the week's checklist pays.
#include "app/keen/habit.h"
#include "game/events/checklist/checklist_reward_ladder_display.h"
#include "game/events/checklist/checklist_task_display.h"
#include "game/ui/hud/door_pages.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Events::ChecklistEvent;
using Game::UI::Door;
using Game::UI::DoorPagesScreen;
using Game::UI::Doors;

// Both habits ask this first. When nothing waits any more, the second returns false and the
// Dismiss rank can close the page.
bool ChecklistWaits() { return Doors::Waiting(Door::Tasks, "Checklist") > 0; }

bool GoToTheChecklist() { return ChecklistWaits() && TapControl("OpenTasks"); }

// From the floor it takes three glances at most to begin: OpenTasks, then OpenChecklist if another
// page is shown, then the first tap on a reward.
bool CollectFromTheChecklist() {
  const auto* list = Front<DoorPagesScreen>();
  if (!list || !ChecklistWaits()) return false;
  if (list->Page() != "Checklist") return TapControl("OpenChecklist");
  // The fold stops at the first control that takes a tap, which keeps the habit to one move.
  const auto collect = [](const auto* part, auto... controls) { return (Tap(part->Owner(), controls) || ...); };
  return std::ranges::any_of(Every<ChecklistEventTaskDisplay>(), [&](auto* row) { return collect(row, "Collect"); }) ||
         std::ranges::any_of(Every<ChecklistRewardTierDisplay>(),
                             [&](auto* rung) { return collect(rung, "Prize", "Bonus"); });
}

void WatchTheChecklist() {
  // The log counts from one: task 0 is told as 1.
  ChecklistEventTaskManager::OnTaskClaimed() +=
      [](int task, const auto&) { Note("has done the week's task " + std::to_string(task + 1)); };
}

const Habit goToTheChecklist(Rank::Pickup, &GoToTheChecklist, &WatchTheChecklist);
const Habit collectFromTheChecklist(Rank::Screen, &CollectFromTheChecklist);

}  // namespace
}  // namespace app::Keen
