// The save values of rewards that wait to be granted.
#pragma once

#include "game/economy/data/castle_reward.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {

using SaveValueCastleReward = Zorv::Save::SaveValueOf<CastleReward>;
using SaveValueListCastleRewards = Zorv::Save::SaveValueOf<std::vector<CastleReward>>;

}  // namespace Gameplay::Castle
