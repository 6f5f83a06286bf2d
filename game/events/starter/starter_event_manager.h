// The event of a new player's first days.
#pragma once

#include "engine/base/event.h"
#include "game/rewards/requests/rewards_ladder.h"

namespace Zorv::StarterEvent {

enum class StarterEventState { Pending, Active, Concluded, Inactive };

// Its progress is the event's task points.
// TODO(events): it has no rungs.
class StarterEventRewardsLadder : public RewardSystem::RewardsLadder<RewardSystem::LadderReward> {
 public:
  void SetupRewards() override {}
  double MaxProgress() const override { return 0; }

 private:
  RewardSystem::RewardPayloadInjector* PayloadInjector() override { return nullptr; }
};

// TODO(events): it never starts.
class StarterEventManager {
 public:
  static StarterEventState CurrentStarterEventState();
  static StarterEventRewardsLadder& RewardsLadder();

  static inline engine::StaticEvent<StarterEventState> OnEventStateUpdated;
};

}  // namespace Zorv::StarterEvent
