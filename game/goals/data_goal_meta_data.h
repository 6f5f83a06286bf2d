// A detail of a goal or of a counted activity, such as which boost it was.
#pragma once

#include <vector>

#include "game/economy/data/castle_reward.h"

namespace Gameplay::Goals {

// A tag and a value as text, just like the note on a reward.
using DataGoalMetaData = Castle::DataCastleRewardMetaData;
using GoalDetails = std::vector<DataGoalMetaData>;

}  // namespace Gameplay::Goals
