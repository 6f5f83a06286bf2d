#include "game/rewards/effects/reward_effects.h"

#include "engine/base/static.h"

namespace Gameplay::Castle {

static const engine::Registered<RewardEffectRequestBehaviour> effectRequestBehaviour;
static const engine::Registered<RewardEffectHandler> effectHandler;
static const engine::Registered<RewardEffectHolder> effectHolder;
static const engine::Registered<RewardEffectAnchorTarget> effectAnchorTarget;
static const engine::Registered<RewardEffectFindAnchorTarget> effectFindAnchorTarget;

static constinit engine::Static<std::optional<engine::Vec3>> placeOfGrant;

RewardsFlyFrom::RewardsFlyFrom(engine::Vec3 place) : before(std::exchange(*placeOfGrant, place)) {}
RewardsFlyFrom::~RewardsFlyFrom() { *placeOfGrant = before; }
engine::Vec3 RewardsFlyFrom::PlaceOr(engine::Vec3 usual) { return placeOfGrant->value_or(usual); }

void CastleRewardLocalVisualController::HandleReward(const CastleReward& reward) const {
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
