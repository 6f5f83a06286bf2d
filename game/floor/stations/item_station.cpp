/*
 * Ties one product's spawners and sign to the saved upgrade state, and turns touches on the floor
 * into station events. At its start a station fills its spawner list, restores the spawners from
 * the upgrade manager, and only then listens for upgrades, spawner changes and goals. From start
 * to destruction it stands in a shared list, which the static touch handler searches for the
 * station under a hit. A spawner's place in its list is its slot number in the upgrade manager's
 * calls and events.
 */
#include "game/floor/stations/item_station.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/station_upgrade_notification.h"
#include "game/goals/goal_system.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay {
namespace {

using Accessor = Economy::CurrentLevelPropertiesAccessor;
using Economy::ProcessTimerManager;
using Economy::UpgradeManager;
using Goals::GoalSystem;

struct State {
  std::vector<ItemStation*> itemStations;  // From their start to their end.
};
constinit engine::Static<State> state;

}  // namespace

void ItemStation::Initialise() { RaycastOnTouch::OnRaycastHit() += &OnTouchRaycast; }
static const engine::StartupHook hook(&ItemStation::Initialise);

const std::vector<ItemStation*>& ItemStation::All() { return state->itemStations; }

// Call it before Setup and before the station starts, since both search for spawners only while
// the list is empty.
void ItemStation::Arrange(int productIndex, std::vector<engine::Ref<ItemSpawner>> itemSpawners) {
  itemId = productIndex;
  spawners = std::move(itemSpawners);
}

void ItemStation::Setup(ItemManager& itemManager) {
  Accessor::GetProductSignModel(itemId)->Copy(signHolder.Get()).SetLocalPosition({});
  FindSpawners();
  for (const auto& spawner : spawners) {
    spawner->Initialise(itemManager);
    spawner->SetItemId(itemId);
  }
}

void ItemStation::FindSpawners() {
  if (!spawners.empty()) return;
  // Inactive ones count too, because slots that the level hasn't brought are switched off and
  // would otherwise shift the slot numbers.
  for (ItemSpawner* spawner : Owner().AllBelow<ItemSpawner>(engine::Include::Inactive)) spawners.emplace_back(spawner);
}

void ItemStation::WhenStarted() {
  FindSpawners();
  RefreshStationLevel();
  state->itemStations.push_back(this);
  RestoreSpawners();
  if (notification) notification->Initialise(itemId);

  UpgradeManager::ProductUpgraded() += {this, &ItemStation::RefreshStationLevel};
  UpgradeManager::SpawnerActivated() += {this, &ItemStation::OnSpawnerActivated};
  UpgradeManager::SpawnerUnlocked() += {this, &ItemStation::OnSpawnerUnlocked};
  GoalSystem::OnGoalSet() += {this, &ItemStation::RefreshStationLevel};
}

void ItemStation::WhenDestroyed() { std::erase(state->itemStations, this); }

void ItemStation::RestoreSpawners() {
  const int slotCount = Accessor::GetProductSpawnerCount(itemId, UpgradeManager::GetProductUpgradeLevel(itemId));
  for (int slot = 0; slot < std::ssize(spawners); ++slot) {
    ItemSpawner& spawner = *spawners[slot];
    if (UpgradeManager::GetProductSpawnerUnlocked(itemId, slot)) {
      spawner.Unlock();
    } else {
      spawner.Hider().FollowUnlockTimer(UpgradeManager::GetProductSpawnerUnlockTimerId(itemId, slot));
    }
    // With three spawners and a count of 2, slots 0 and 1 are switched on and slot 2 is off.
    spawner.Owner().SetActive(slot < slotCount);
  }
}

void ItemStation::RefreshStationLevel() {
  const int level = UpgradeManager::GetProductUpgradeLevel(itemId);
  const bool isGoal =
      GoalSystem::CurrentGoalType() == Goals::GoalType::Upgrade && GoalSystem::CurrentGoalId() == itemId;
  // Product 0 has no lock even at level 0, and an unbuilt product loses its lock while the current
  // goal is to upgrade it.
  lockedSignOverlay->SetActive(level <= 0 && itemId >= 1 && !isGoal);
  // The remembered level starts at 0, so a station that starts at level 5 raises this once. A new
  // goal at an unchanged level raises nothing.
  if (level > previousLevel) onUpgraded.Raise();
  previousLevel = level;
}

// The manager's events reach every started station, so another product's item id or a slot outside
// the list gives null and the handlers stop there.
ItemSpawner* ItemStation::OwnSpawner(int spawnerItemId, int spawnerIndex) const {
  const bool isOwn = spawnerItemId == itemId && spawnerIndex >= 0 && spawnerIndex < std::ssize(spawners);
  return isOwn ? spawners[spawnerIndex].Get() : nullptr;
}

void ItemStation::OnSpawnerActivated(int spawnerItemId, int spawnerIndex) {
  ItemSpawner* spawner = OwnSpawner(spawnerItemId, spawnerIndex);
  if (!spawner) return;
  spawner->Owner().SetActive(true);
  spawner->Hider().FollowUnlockTimer(UpgradeManager::GetProductSpawnerUnlockTimerId(itemId, spawnerIndex));
}

void ItemStation::OnSpawnerUnlocked(int spawnerItemId, int spawnerIndex, bool skipReveal) {
  ItemSpawner* spawner = OwnSpawner(spawnerItemId, spawnerIndex);
  if (!spawner) return;
  spawner->Owner().SetActive(true);
  spawner->Hider().Unlock();
  // Otherwise the cover stays shut until a tap, or until a worker finishes an item there.
  if (skipReveal) spawner->Hider().Reveal(true);
}

bool ItemStation::Unlocked() const { return UpgradeManager::GetProductUpgradeLevel(itemId) >= 1; }

int ItemStation::GetAvailableSpawnerCount() const {
  return static_cast<int>(std::ranges::count_if(spawners, [](const auto& spawner) { return spawner->IsAvailable(); }));
}

ItemSpawner* ItemStation::GetAvailableSpawner() const {
  for (const auto& spawner : spawners) {
    if (spawner->IsAvailable()) return spawner.Get();
  }
  return nullptr;
}

bool ItemStation::CheckContainsTransform(const engine::Object* object) const {
  return object && object->IsBelow(Owner());
}

void ItemStation::OnTouchRaycast(const std::vector<engine::Object*>& hits) {
  // The first hit that lies below a station decides, and the search ends there, so one touch
  // reaches at most one station.
  for (const engine::Object* hit : hits) {
    for (ItemStation* station : state->itemStations) {
      if (station->CheckContainsTransform(hit)) return station->OnTapped();
    }
  }
  ItemStationClickedEvent().Raise(nullptr);
}

void ItemStation::OnTapped() {
  const ItemSpawner& first = *spawners.at(0);
  // Active but still locked means that the level has brought the first slot and its cover isn't
  // done. Such a tap asks to skip the timer and doesn't select the station.
  const bool isBeingBuilt = itemId != 0 && first.IsActiveAndEnabled() && !first.Unlocked();
  if (!isBeingBuilt) return TellOfTap();
  const std::string timerId = UpgradeManager::GetProductSpawnerUnlockTimerId(itemId, 0);
  // The timer is looked up inside the callback, when the tap is known not to be a drag, as it may
  // have ended by then.
  RaycastOnTouch::UnlessDragged({this, [timerId] {
                                   if (ProcessTimerManager::CheckTimerExists(timerId))
                                     ProcessTimerManager::RequestTimerSkip(timerId);
                                 }});
}

void ItemStation::TellOfTap() {
  ItemStationClickedEvent().Raise(this);
  OnStationSelected();
}

// A tap on the one whose panel is open closes that.
void ItemStation::SelectStation() {
  // Null clears the selection first, so the event that follows finds no open panel to close.
  ItemStationClickedEvent().Raise(nullptr);
  TellOfTap();
}

void ItemStation::Describe(engine::TypeOf<ItemStation>& type) {
  type.Base<engine::Component>()
      .Field("itemId", &ItemStation::itemId)
      .Field("signHolder", &ItemStation::signHolder)
      .Field("lockedSignOverlay", &ItemStation::lockedSignOverlay)
      .Field("spawners", &ItemStation::spawners)
      .Field("uiAnchor", &ItemStation::uiAnchor)
      .Field("notification", &ItemStation::notification)
      .Field("onUpgraded", &ItemStation::onUpgraded)
      .Field("onSelected", &ItemStation::onSelected)
      .Operation("SelectStation", &ItemStation::SelectStation)
      .Operation("OnStationSelected", &ItemStation::OnStationSelected);
}
static const engine::Registered<ItemStation> registered;

}  // namespace Gameplay
