// The digging event's ladder of rewards.
#pragma once

#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Events::CrystalCavern {

// It has no tiers yet.
class CCRewardLadderController : public Gameplay::Events::BaseEventRewardLadderController {
 public:
  // Whether the experience in the wallet reaches a tier with an unclaimed reward.
  static bool AnyRewardsReadyWithCurrentXp() { return state->anyRewardsReadyWithCurrentXp; }
  static void SetAnyRewardsReadyWithCurrentXp(bool value) { state->anyRewardsReadyWithCurrentXp = value; }

  static engine::Event<bool>& OnSetAnyRewardsReadyWithCurrentXp() { return state->onSetAnyRewardsReadyWithCurrentXp; }

 private:
  struct State {
    bool anyRewardsReadyWithCurrentXp = false;
    engine::Event<bool> onSetAnyRewardsReadyWithCurrentXp;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Events::CrystalCavern
