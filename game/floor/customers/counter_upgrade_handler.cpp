/*
 * Opens the counters of a stage from one ordered list: the first CounterCount() stand open from
 * the start, and counter unlocks take the next ones in turn. WhenStarted places the first group,
 * handles the unlocks already pending and then subscribes to later ones. A pending unlock gets
 * covers that follow its timer, and the finished unlock opens the same covers, because both
 * handlers ask CountersOf. The list has to be filled before the start.
 */
#include "game/floor/customers/counter_upgrade_handler.h"

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"

namespace Gameplay::Economy {

using Stage = CurrentLevelPropertiesAccessor;
constexpr std::string_view kKind = "counterAdd";

void CounterUpgradeHandler::SetCounters(Counters counters, int builtFromTheStart) {
  counterObjects = std::move(counters);
  defaultCounters = builtFromTheStart;
}

// With 2 built from the start and an upgrade value of 1 this gives 3. A fraction in the upgrade
// value is cut off.
int CounterUpgradeHandler::CounterCount() const {
  const int fromTheStart = defaultCounters > 0 ? defaultCounters : Stage::GetStageDefaultCounters();
  return fromTheStart + static_cast<int>(UnlockManager::GetUpgradeValue(kKind));
}

void CounterUpgradeHandler::WhenStarted() {
  for (int counter = 0; counter < std::ssize(counterObjects); ++counter) {
    counterObjects[counter]->Owner().SetActive(counter < CounterCount());
    if (counter < CounterCount()) counterObjects[counter]->Reveal(false);
  }
  // Index of the next free counter: with 3 open, the next unlock begins at counterObjects[3]. It
  // must be set before the pending unlocks below take theirs.
  countersPlaced = CounterCount();
  for (const int unlock : UnlockManager::PendingGlobalUpgrades()) OnPendingUnlockAdded(unlock);
  UnlockManager::PendingUnlockAdded() += {this, &CounterUpgradeHandler::OnPendingUnlockAdded};
  UnlockManager::UnlockAdded() += {this, &CounterUpgradeHandler::OnUnlockAdded};
}

// Each unlock has counters of its own, so one that ends first doesn't open another's.
const CounterUpgradeHandler::Counters& CounterUpgradeHandler::CountersOf(int unlock) {
  const auto [counters, isNew] = countersByUnlock.try_emplace(unlock);
  // Only the first call for an unlock takes counters; later ones want 0 and get the same list
  // back.
  const int wanted = isNew ? static_cast<int>(Stage::GetUnlockValue(unlock)) : 0;
  for (int added = 0; added < wanted && countersPlaced < std::ssize(counterObjects); ++added) {
    counters->second.push_back(counterObjects[countersPlaced++]);
    counters->second.back()->Owner().SetActive(true);
  }
  return counters->second;
}

void CounterUpgradeHandler::OnPendingUnlockAdded(int unlock) {
  if (Stage::GetUnlockGlobalId(unlock) != kKind || countersByUnlock.contains(unlock)) return;
  const std::string timerId = UnlockManager::GetUnlockTimerId(unlock);
  for (const auto& cover : CountersOf(unlock)) {
    cover->FollowUnlockTimer(timerId);
    cover->RevealWhenSkipped(timerId);
  }
}

void CounterUpgradeHandler::OnUnlockAdded(int unlock) {
  if (Stage::GetUnlockGlobalId(unlock) != kKind) return;
  // An unlock that was never pending takes its counters here and opens them at once.
  for (const auto& cover : CountersOf(unlock)) cover->Unlock();
}

void CounterUpgradeHandler::Describe(engine::TypeOf<CounterUpgradeHandler>& type) {
  type.Base<engine::Component>()
      .Field("counterObjects", &CounterUpgradeHandler::counterObjects)
      .Field("defaultCounters", &CounterUpgradeHandler::defaultCounters);
}
static const engine::Registered<CounterUpgradeHandler> registered;

}  // namespace Gameplay::Economy
