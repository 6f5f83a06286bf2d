// Puts a counter on the floor for each that was bought: under a cover, which stays locked while the unlock waits.
#include <algorithm>
#include <map>

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/stations/hider_object.h"

namespace Gameplay::Economy {

class CounterUpgradeHandler : public engine::Component {
  using Stage = CurrentLevelPropertiesAccessor;
  static constexpr std::string_view kKind = "counterAdd";

 public:
  static void Describe(engine::TypeOf<CounterUpgradeHandler>& type) {
    type.Base<engine::Component>().Field("counterObjects", &CounterUpgradeHandler::counterObjects);
  }

 private:
  static int CounterCount() {
    return Stage::GetStageDefaultCounters() + static_cast<int>(UnlockManager::GetUpgradeValue(kKind));
  }

  void WhenStarted() override {
    for (int counter = 0; counter < std::ssize(counterObjects); ++counter) {
      counterObjects[counter]->Owner().SetActive(counter < CounterCount());
      if (counter < CounterCount()) counterObjects[counter]->Reveal(false);
    }
    countersPlaced = CounterCount();
    for (const int unlock : UnlockManager::PendingGlobalUpgrades()) OnPendingUnlockAdded(unlock);
    UnlockManager::PendingUnlockAdded() += {this, &CounterUpgradeHandler::OnPendingUnlockAdded};
    UnlockManager::UnlockAdded() += {this, &CounterUpgradeHandler::OnUnlockAdded};
  }

  // Each unlock has counters of its own, so one that ends first doesn't open another's.
  const std::vector<engine::Ref<HiderObject>>& CountersOf(int unlock) {
    const auto [counters, isNew] = countersByUnlock.try_emplace(unlock);
    const int wanted = isNew ? static_cast<int>(Stage::GetUnlockValue(unlock)) : 0;
    for (int added = 0; added < wanted && countersPlaced < std::ssize(counterObjects); ++added) {
      counters->second.push_back(counterObjects[countersPlaced++]);
      counters->second.back()->Owner().SetActive(true);
    }
    return counters->second;
  }

  void OnPendingUnlockAdded(int unlock) {
    if (Stage::GetUnlockGlobalId(unlock) != kKind || countersByUnlock.contains(unlock)) return;
    const std::string timerId = UnlockManager::GetUnlockTimerId(unlock);
    for (const auto& cover : CountersOf(unlock)) {
      cover->FollowUnlockTimer(timerId);
      cover->RevealWhenSkipped(timerId);
    }
  }

  void OnUnlockAdded(int unlock) {
    if (Stage::GetUnlockGlobalId(unlock) != kKind) return;
    for (const auto& cover : CountersOf(unlock)) cover->Unlock();
  }

  std::vector<engine::Ref<HiderObject>> counterObjects;
  std::map<int, std::vector<engine::Ref<HiderObject>>> countersByUnlock;
  int countersPlaced = 0;
};
static const engine::Registered<CounterUpgradeHandler> registered;

}  // namespace Gameplay::Economy
