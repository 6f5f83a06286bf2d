/*
 * Passes granted rewards to controllers in the scene, which raise an event with the magnitude if
 * the type is theirs. The manager collects the controllers below its object once, as it starts, so
 * it doesn't reach those added later. DisplayRewards ends with onFinalRewardsGranted, even for an
 * empty list.
 */
#include "game/rewards/parts/castle_reward_local_visuals.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Gameplay::Castle {

void CastleRewardLocalVisualController::HandleReward(const CastleReward& reward) const {
  // Rewards aren't summed: 5 and 10 of the same type raise two events, one with 5 and one with 10.
  if (reward.RewardType() == rewardType) onRewarded.Raise(reward.RewardMagnitude());
}

void CastleRewardLocalVisualManager::WhenStarted() {
  for (auto* controller : Owner().AllBelow<CastleRewardLocalVisualController>()) controllers.emplace_back(controller);
}

void CastleRewardLocalVisualManager::DisplayRewards(const std::vector<CastleReward>& rewards) {
  for (const auto& controller : controllers) {
    for (const CastleReward& reward : rewards) controller->HandleReward(reward);
  }
  onFinalRewardsGranted.Raise();
}

void CastleRewardLocalVisualController::Describe(engine::TypeOf<CastleRewardLocalVisualController>& type) {
  type.Base<engine::Component>()
      .Field("rewardType", &CastleRewardLocalVisualController::rewardType)
      .Field("onRewarded", &CastleRewardLocalVisualController::onRewarded);
}
static const engine::Registered<CastleRewardLocalVisualController> localVisualController;

void CastleRewardLocalVisualManager::Describe(engine::TypeOf<CastleRewardLocalVisualManager>& type) {
  type.Base<engine::Component>()
      .Field("onFinalRewardsGranted", &CastleRewardLocalVisualManager::onFinalRewardsGranted)
      .Operation("DisplayRewards", &CastleRewardLocalVisualManager::DisplayRewards);
}
static const engine::Registered<CastleRewardLocalVisualManager> localVisualManager;

}  // namespace Gameplay::Castle
