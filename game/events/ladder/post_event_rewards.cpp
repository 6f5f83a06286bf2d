/*
 * Moves a track's unclaimed rewards from its cache to the owed list, and joins reward lists for
 * payment or display. Cache replaces the cached list on each call, while Flush appends it to what
 * is owed. InOneSum strips the claim notes and then relies on Merged for the joining.
 */
#include "game/events/ladder/post_event_rewards.h"

#include <algorithm>

#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Events {

using Castle::CastleReward;

void PostEventTrack::Cache(const CastleRewards& unclaimed, const std::vector<Castle::CastleRewardType>& skipped) const {
  CastleRewards kept = unclaimed;
  std::erase_if(kept, [&](const CastleReward& reward) { return std::ranges::count(skipped, reward.RewardType()) > 0; });
  cache.SetValue(std::move(kept));
}

void PostEventTrack::Flush() const {
  CastleRewards all = owed.Value();
  all.insert(all.end(), cache.Value().begin(), cache.Value().end());
  // Emptied so that a second flush adds nothing twice; the copy above has to be taken first.
  cache.SetValue({});
  owed.SetValue(std::move(all));
}

CastleRewards Merged(const std::vector<const CastleRewards*>& lists) {
  CastleRewards merged;
  for (const CastleRewards* list : lists) {
    for (const CastleReward& promised : *list) {
      // Converted before the comparison, so that entries which become alike only through Payable
      // still end up as one.
      const CastleReward reward = Castle::CastleDataAccessor::Payable(promised);
      // The ledger counts each claim on its own.
      const auto same =
          reward.GetHasMetaData("claim")
              ? merged.end()
              : std::ranges::find_if(merged, [&](const auto& other) { return other.TryMerge(reward).has_value(); });
      if (same == merged.end()) {
        merged.push_back(reward);
      } else {
        *same = *same->TryMerge(reward);
      }
    }
  }
  return merged;
}

CastleRewards InOneSum(const CastleRewards& rewards) {
  CastleRewards withoutClaims;
  for (const CastleReward& reward : rewards) {
    CastleReward::MetaData notes = reward.RewardMetaData();
    // Without this note Merged no longer keeps the entries apart. The notes are a copy, so the
    // rewards passed in keep theirs.
    std::erase_if(notes, [](const auto& note) { return note.CheckTag("claim"); });
    withoutClaims.emplace_back(reward.RewardType(), reward.RewardMagnitude(), std::move(notes));
  }
  return Merged({&withoutClaims});
}

void Grant(const CastleRewards& rewards, const std::vector<std::string>& categories) {
  for (const CastleReward& reward : rewards) Castle::CastleRewardManager::Instance()->Reward(reward, categories);
}

}  // namespace Gameplay::Events
