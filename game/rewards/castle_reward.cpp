/*
 * Finds a reward's notes by tag before adding one, so that AddMetaData leaves no tag in the list
 * twice.
 */
#include "game/rewards/castle_reward.h"

#include <algorithm>

namespace Gameplay::Castle {

void CastleReward::AddMetaData(DataCastleRewardMetaData entry) {
  const auto same = std::ranges::find(rewardMetaData, entry.tag, &DataCastleRewardMetaData::tag);
  if (same == rewardMetaData.end()) return rewardMetaData.push_back(std::move(entry));
  *same = std::move(entry);
}

}  // namespace Gameplay::Castle
