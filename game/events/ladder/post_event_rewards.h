// What an event's ladder still owed when the event ended, until the player claims it. The features that have a ladder
// name one each:
//
//   struct PostFairRewards : PostEventRewards<PostFairRewards> { static PostEventTrack FreeTrack(); ... };
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/event.h"
#include "game/rewards/saved_rewards.h"

namespace Gameplay::Events {

using CastleRewards = std::vector<Castle::CastleReward>;

// Its saved lists, of one track.
struct PostEventTrack {
  Castle::SaveValueListCastleRewards& cache;  // What would be owed if the event ended now.
  Castle::SaveValueListCastleRewards& owed;   // What it owed when it did.

  // Rewards without a place after the event are of the skipped kinds.
  void Cache(const CastleRewards& unclaimed, const std::vector<Castle::CastleRewardType>& skipped) const;
  void Flush() const;
};

// One entry for those of a kind, as long as their notes are the same; in gems for whoever may have no sats by now.
CastleRewards Merged(const std::vector<const CastleRewards*>& lists);
// As the player is shown them: also those that are claims of their own.
CastleRewards InOneSum(const CastleRewards& rewards);
void Grant(const CastleRewards& rewards, const std::vector<std::string>& categories);

template <class Self>
class PostEventRewards {
 public:
  static CastleRewards CompileRewards() { return InOneSum(Owed()); }
  static bool AnyRewardsToClaim() { return !CompileRewards().empty(); }

  // The ladder calls it with whatever is reached and unclaimed, each time that this changes.
  static void CacheRewards(const CastleRewards& free, const CastleRewards& premium) {
    Self::FreeTrack().Cache(free, Self::SkipRewardTypes());
    Self::PremiumTrack().Cache(premium, Self::SkipRewardTypes());
  }

  // The event is over. Last week's leftovers may still be there.
  static void FlushCache() {
    Self::FreeTrack().Flush();
    Self::PremiumTrack().Flush();
    OnFlushCache().Raise();
    OnRequestShowRewards().Raise();
    OnSetAnyRewardsAvailable().Raise(AnyRewardsToClaim());
  }

  static void ClaimAll() {
    const CastleRewards rewards = Owed();
    Self::FreeTrack().owed.SetValue({});
    Self::PremiumTrack().owed.SetValue({});
    Grant(rewards, Self::AnalyticsParameters());
    OnSetAnyRewardsAvailable().Raise(AnyRewardsToClaim());
  }

  // The ladder counts all that was reached as claimed.
  static inline engine::StaticEvent<> OnFlushCache;
  static inline engine::StaticEvent<> OnRequestShowRewards;
  static inline engine::StaticEvent<bool> OnSetAnyRewardsAvailable;

 private:
  static CastleRewards Owed() { return Merged({&Self::FreeTrack().owed.Value(), &Self::PremiumTrack().owed.Value()}); }
};

}  // namespace Gameplay::Events
