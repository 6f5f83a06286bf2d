// The digging event's ladder of rewards.
#pragma once

#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Events::CrystalCavern {

// TODO(events): it has no tiers.
class CCRewardLadderController : public Gameplay::Events::BaseEventRewardLadderController {
 public:
  // Whether the experience in the wallet reaches a tier with an unclaimed reward.
  static bool AnyRewardsReadyWithCurrentXp();
  static void SetAnyRewardsReadyWithCurrentXp(bool value);

  static inline engine::StaticEvent<bool> OnSetAnyRewardsReadyWithCurrentXp;
};

}  // namespace Events::CrystalCavern
