// The keen player claims what the day's tasks pay.
#include "app/keen/habit.h"
#include "game/events/dailytasks/daily_tasks_screen.h"
#include "game/ui/hud/door_pages.h"

namespace app::Keen {
namespace {

using namespace Gameplay::DailyTasks;
using Game::UI::Door;
using Game::UI::Doors;

bool GoToTasks() { return Doors::Waiting(Door::Tasks, "DailyTasks") > 0 && TapControl("OpenTasks"); }

// Claims one reward in a call: any_of stops at the first tap that succeeds. A ready row on which
// neither control takes the tap is passed over for the next.
bool ClaimTasks() {
  if (!Front<Game::UI::DoorPagesScreen>()) return false;
  return std::ranges::any_of(Every<DailyTasksTaskDisplay>(), [](const DailyTasksTaskDisplay* row) {
    return DailyTasksManager::GetTaskState(row->Index()) == DailyTaskState::Ready &&
           (Tap(row->Owner(), "FreeReward") || Tap(row->Owner(), "PremiumReward"));
  });
}

void WatchTasks() {
  DailyTasksManager::OnTaskClaimed() += [](int task, bool premium, const Gameplay::Castle::CastleReward&) {
    // A task can pay twice, free and premium. Noting the free claim alone keeps it from being told
    // as done two times.
    if (!premium) Note("has done the task " + DailyTasksManager::ActiveTasks()[task].TaskId());
  };
}

const Habit goToTasks(Rank::Pickup, &GoToTasks, &WatchTasks);
const Habit claimTasks(Rank::Screen, &ClaimTasks);

}  // namespace
}  // namespace app::Keen
