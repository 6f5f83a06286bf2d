// Puts a counter on the floor for each that was bought: under a cover, which stays locked while the unlock waits.
#pragma once

#include <map>
#include <vector>

#include "game/floor/stations/hider_object.h"

namespace Gameplay::Economy {

class CounterUpgradeHandler : public engine::Component {
 public:
  using Counters = std::vector<engine::Ref<HiderObject>>;

  // In the order in which they open. So many stand from the start; with 0, as many as the stage's table says.
  void SetCounters(Counters counters, int builtFromTheStart);

  static void Describe(engine::TypeOf<CounterUpgradeHandler>& type);

 private:
  void WhenStarted() override;
  int CounterCount() const;
  const Counters& CountersOf(int unlock);
  void OnPendingUnlockAdded(int unlock);
  void OnUnlockAdded(int unlock);

  Counters counterObjects;
  int defaultCounters = 0;
  std::map<int, Counters> countersByUnlock;
  int countersPlaced = 0;
};

}  // namespace Gameplay::Economy
