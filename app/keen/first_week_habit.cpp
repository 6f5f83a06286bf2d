// The keen player collects what the first week pays.
#include "app/keen/habit.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_task_display.h"
#include "game/rewards/requests/reward_manager.h"
#include "game/ui/hud/door_pages.h"

namespace app::Keen {
namespace {

using Game::StarterEvent::StarterEventTaskDisplay;
using Game::UI::Door;
using Game::UI::DoorPagesScreen;
using Game::UI::Doors;
using Zorv::RewardSystem::RewardInfo;
using Zorv::RewardSystem::RewardManager;
using Zorv::StarterEvent::StarterEventManager;

// The gate for the way there and for the collecting: at zero, CollectFromTheWeek lets the page be
// closed.
bool WeekWaits() { return Doors::Waiting(Door::Tasks, "FirstWeek") > 0; }

bool GoToTheWeek() { return WeekWaits() && TapControl("OpenTasks"); }

// Indexes count from zero and the controls from one: a first unclaimed index of 2 taps Rung3. The
// test for empty has to come first, as front() needs an element.
bool CollectRung() {
  const std::vector<int> rungs = StarterEventManager::RewardsLadder().GetUnclaimedRewardIndexes();
  return !rungs.empty() && TapControl("Rung" + std::to_string(rungs.front() + 1));
}

// On the day that is shown, and else it turns to one where something waits.
bool CollectTask() {
  const auto collect = [](const StarterEventTaskDisplay* row) { return Tap(row->Owner(), "Collect"); };
  // Rows that are on are tried first, since turning to another day costs a glance of its own.
  if (std::ranges::any_of(Every<StarterEventTaskDisplay>(), collect)) return true;
  const auto tasks = StarterEventManager::GetAllClaimableTasks();
  // Day() goes into the name as it is, without the one that is added for a rung: a task of day 4
  // taps Day4. Its row is collected at a later glance.
  return !tasks.empty() && TapControl("Day" + std::to_string(tasks.front()->Day()));
}

bool CollectFromTheWeek() {
  const auto* list = Front<DoorPagesScreen>();
  if (!list || !WeekWaits()) return false;
  if (list->Page() != "FirstWeek") return TapControl("OpenFirstWeek");
  // The ladder comes first, and the short circuit keeps this to one move.
  return CollectRung() || CollectTask();
}

bool CollectWhatIsLeft() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  // No screen is named here, so whichever one is in front and has a CollectAll is answered.
  return screen && Tap(screen->Owner(), "CollectAll");
}

void WatchTheWeek() {
  // The beginning and the end are merely logged. A collected task is a note, which also counts as
  // getting somewhere.
  StarterEventManager::OnStartEvent() += [] { Log("begins the first week"); };
  RewardManager::OnRewardProcessed() += [](const RewardInfo& reward) {
    // The action tells of other rewards too, and the variant picks out those of the week.
    if (reward.Variant() == "7Day") Note("collects a task of the first week");
  };
  StarterEventManager::OnConcludedEvent() += [] { Log("has come to the end of the first week"); };
}

const Habit goToTheWeek(Rank::Pickup, &GoToTheWeek, &WatchTheWeek);
const Habit collectFromTheWeek(Rank::Screen, &CollectFromTheWeek);
const Habit collectWhatIsLeft(Rank::Screen, &CollectWhatIsLeft);

}  // namespace
}  // namespace app::Keen
