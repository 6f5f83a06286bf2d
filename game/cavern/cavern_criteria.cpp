// Criteria on the crystal cavern and its ladder.
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/events/ladder/criterion_any_event_rewards_ready.h"

namespace Zorv::Conditions {

using Events::CrystalCavern::CCEventManager;
using Events::CrystalCavern::CCRewardLadderController;

// Also counts the tiers that the experience in the wallet would reach.
class CriterionAnyCrystalCavernRewardsReady : public CriterionAnyEventRewardsReady {
 public:
  // Either source is enough. The base class is asked first, and the ladder only if it says no.
  bool IsEnabled() const override {
    return CriterionAnyEventRewardsReady::IsEnabled() || CCRewardLadderController::AnyRewardsReadyWithCurrentXp();
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The base class doesn't know of the ladder's event, so without this subscription a change in
    // wallet experience alone would leave the shown state stale. The call to the base below keeps
    // its own triggers working.
    CCRewardLadderController::OnSetAnyRewardsReadyWithCurrentXp() += onRefreshState;
    CriterionAnyEventRewardsReady::OnInitialize(onRefreshState);
  }

  ::Data::DataEventType EventType() const override { return ::Data::DataEventType::MajorEvent; }
};
static const engine::Registered<CriterionAnyCrystalCavernRewardsReady> anyCrystalCavernRewardsReady;

// Mirrors the event manager's active state, and is refreshed when that reports a change.
class CriterionCrystalCavernRunning : public Criterion {
 public:
  bool IsEnabled() const override { return CCEventManager::IsEventActive(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    CCEventManager::OnSetEventActive() += onRefreshState;
  }
};
static const engine::Registered<CriterionCrystalCavernRunning> crystalCavernRunning;

}  // namespace Zorv::Conditions
