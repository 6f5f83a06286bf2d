/*
 * Keeps earned rewards in a saved list until they are claimed. CacheReward appends to it,
 * CompileRewards builds a merged copy, and ClaimCachedRewards empties the list and pays out that
 * copy. Each change goes through Store, which tells listeners whether any rewards wait.
 */
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"

#include <algorithm>

#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/saved_rewards.h"

namespace Gameplay::Artifacts {
namespace {

using Castle::CastleReward;

Zorv::Save::StaticSaved<ArtifactRewardCacheHelper, Castle::SaveValueListCastleRewards> saveCachedRewards(
    "ArtifactsCachedRewards");

void Store(ArtifactRewardCacheHelper::Rewards rewards) {
  saveCachedRewards->SetValue(std::move(rewards));
  // Raised after the value is set, because AnyRewardsAvailable reads the saved list.
  ArtifactRewardCacheHelper::OnUpdateRewardsAvailable().Raise(ArtifactRewardCacheHelper::AnyRewardsAvailable());
}

// The first entry that can merge takes the sum; otherwise the reward gets its own entry. Amounts
// of 5 and 3 of one kind become a single 8.
void MergeInto(ArtifactRewardCacheHelper::Rewards& merged, const CastleReward& reward) {
  for (CastleReward& other : merged) {
    const std::optional<CastleReward> sum = reward.TryMerge(other);
    if (!sum) continue;
    other = *sum;
    return;
  }
  merged.push_back(reward);
}

}  // namespace

void ArtifactRewardCacheHelper::CacheReward(const std::optional<CastleReward>& reward) {
  if (!reward) return;
  Rewards rewards = saveCachedRewards->Value();
  rewards.push_back(*reward);
  Store(std::move(rewards));
}

ArtifactRewardCacheHelper::Rewards ArtifactRewardCacheHelper::CompileRewards() {
  Rewards merged;
  for (const CastleReward& reward : saveCachedRewards->Value()) MergeInto(merged, reward);
  return merged;
}

bool ArtifactRewardCacheHelper::AnyRewardsAvailable() { return !saveCachedRewards->Value().empty(); }

void ArtifactRewardCacheHelper::ClaimCachedRewards() {
  // Compiled before the list is emptied, since it reads that list.
  const Rewards rewards = CompileRewards();
  // Emptied first: whatever the rewards set off, they are paid once.
  Store({});
  Castle::CastleRewardManager::Instance()->Reward(rewards, {"artifacts", "artifact_reward"});
}

void ArtifactRewardCacheHelper::RequestDisplay() {
  if (AnyRewardsAvailable()) OnRequestDisplayScreen().Raise();
}

}  // namespace Gameplay::Artifacts
