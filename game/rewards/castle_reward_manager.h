// Hands each reward to whoever grants its kind.
#pragma once

#include "game/rewards/castle_reward.h"

namespace Gameplay::Castle {

// TODO(rewards): it grants nothing.
class CastleRewardManager {
 public:
  static bool IsCosmeticPack(CastleRewardType type) {
    return type >= CastleRewardType::cosmetic_pack01 && type <= CastleRewardType::cosmetic_pack03;
  }
};

}  // namespace Gameplay::Castle
