// Counts what the first week has to collect, for the tab on the goal bar, and the rungs that were.
#include "engine/loop/hooks.h"
#include "game/events/event_figures.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/ui/hud/doors.h"

namespace Zorv::StarterEvent {
namespace {

using Game::UI::Door;
using Game::UI::Doors;

void Count() {
  const StarterEventState state = StarterEventManager::CurrentStarterEventState();
  const bool isOn = state == StarterEventState::Active;
  const int tasks = static_cast<int>(StarterEventManager::GetAllClaimableTasks().size());
  const int rungs = static_cast<int>(StarterEventManager::RewardsLadder().GetUnclaimedRewardIndexes().size());
  Doors::SetWaiting(Door::Tasks, "FirstWeek", isOn ? tasks + rungs : 0);
  Doors::SetWaiting(Door::Tasks, "FirstWeekGifts", state == StarterEventState::Concluded ? 1 : 0);
}

// The ladder is another one after each game reset.
void Follow() {
  StarterEventRewardsLadder& ladder = StarterEventManager::RewardsLadder();
  ladder.OnClaimedRewardsUpdated.Resubscribe(&Count);
  ladder.OnClaimedRewardsUpdated.Resubscribe(&Gameplay::Events::EventFigures::CountRung);
  Count();
}

const engine::StartupHook hook([] {
  StarterEventManager::OnEventStateUpdated() += &Follow;
  StarterEventManager::OnAnyTaskStateUpdated() += &Count;
});

}  // namespace
}  // namespace Zorv::StarterEvent
