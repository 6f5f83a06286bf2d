// Base of a row of rewards that open one after the other as a count grows.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/event.h"
#include "game/rewards/requests/reward_manager.h"
#include "game/rewards/requests/reward_payload_injector.h"

namespace Zorv::RewardSystem {

class LadderReward {
 public:
  LadderReward(double requiredProgress, RewardSystem::RewardInfo rewardInfo)
      : requiredProgress(requiredProgress), rewardInfo(std::move(rewardInfo)) {}

  double RequiredProgress() const { return requiredProgress; }
  const RewardSystem::RewardInfo& RewardInfo() const { return rewardInfo; }
  RewardSystem::RewardInfo& RewardInfo() { return rewardInfo; }

 private:
  double requiredProgress;
  RewardSystem::RewardInfo rewardInfo;
};

// Its progress and claims are saved, and its rungs are not: a claim stays with its place when they are built anew.
template <std::derived_from<LadderReward> TRung>
class RewardsLadder {
 public:
  virtual ~RewardsLadder() = default;

  // Fills `rewards`.
  virtual void SetupRewards() = 0;
  const std::vector<TRung>& Rewards() const { return rewards; }

  virtual double MaxProgress() const = 0;
  double LadderProgress() const { return ladderProgress; }
  // More than 1 when the progress goes beyond the last reward.
  float CompleteFraction() const { return static_cast<float>(ladderProgress / MaxProgress()); }
  void AddProgress(double value) {
    ladderProgress += value;
    OnProgressUpdated.Raise();
  }

  bool HasClaimedReward(int rewardIndex) const {
    return IsRung(rewardIndex) && std::ranges::count(claimed, rewardIndex) > 0;
  }
  bool IsRewardClaimable(int rewardIndex, double progressToCome = 0) const {
    return IsRung(rewardIndex) && rewards[rewardIndex].RequiredProgress() <= ladderProgress + progressToCome &&
           !HasClaimedReward(rewardIndex);
  }

  // A rung whose reward is declined stays open. One without a reward can be claimed.
  bool TryClaimReward(int rewardIndex, const RewardRequesterInfo* requesterInfo,
                      const std::vector<std::string>& analyticsCategories) {
    if (!IsRewardClaimable(rewardIndex)) return false;
    RewardInfo& held = rewards[rewardIndex].RewardInfo();
    if (RewardPayloadInjector* injector = PayloadInjector()) injector->RequestAddPayload(held, requesterInfo);
    const RewardInfo reward = held;  // Granting it may rebuild the rungs.
    if (!reward.RewardType().empty() && !RewardManager::ApplyReward(reward, analyticsCategories)) return false;
    claimed.push_back(rewardIndex);
    OnClaimedRewardsUpdated.Raise();
    return true;
  }

  // The rungs that are open and have a reward, or that will be with that much more progress.
  std::vector<int> GetUnclaimedRewardIndexes(double progressToCome = 0) const {
    std::vector<int> indexes;
    for (int index = 0; IsRung(index); ++index) {
      if (IsRewardClaimable(index, progressToCome) && !rewards[index].RewardInfo().RewardType().empty())
        indexes.push_back(index);
    }
    return indexes;
  }
  std::vector<RewardInfo> GetUnclaimedRewards(double progressToCome = 0) const {
    std::vector<RewardInfo> unclaimed;
    for (const int index : GetUnclaimedRewardIndexes(progressToCome)) unclaimed.push_back(rewards[index].RewardInfo());
    return unclaimed;
  }

  engine::Event<> OnProgressUpdated;
  engine::Event<> OnClaimedRewardsUpdated;

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    type.Field("ladderProgress", &RewardsLadder::ladderProgress).Field("claimed", &RewardsLadder::claimed);
  }

 protected:
  // With none, rewards go without a payload.
  virtual RewardPayloadInjector* PayloadInjector() = 0;

  std::vector<TRung> rewards;

 private:
  bool IsRung(int index) const { return index >= 0 && index < std::ssize(rewards); }

  double ladderProgress = 0;
  std::vector<int> claimed;
};

}  // namespace Zorv::RewardSystem
