// Reads the tables of the castle and of rewards.
#pragma once

#include <optional>
#include <string_view>

#include "game/rewards/castle_reward.h"

namespace Gameplay::Castle {

// TODO(rewards): it has no tables, and the only aliases are the names of the reward types.
class CastleDataAccessor {
 public:
  // None for an alias that names nothing.
  static std::optional<CastleReward> TryGenerateCastleReward(std::string_view alias, float magnitude);
};

}  // namespace Gameplay::Castle
