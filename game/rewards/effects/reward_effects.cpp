#include "game/rewards/effects/reward_effects.h"

#include "engine/animation/particles.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"

namespace Gameplay::Castle {

void RewardEffectHandler::HandleEffectRequest(engine::Vec3 position, int count, engine::Action<> onComplete) {
  for (auto* part : Owner().AllBelow<::Events::CrystalCavern::ICCEffectConfigureOnActivate>()) part->Configure();
  completeAction = std::move(onComplete);
  Owner().SetPosition(position);
  onPlayEffect.Raise(count);
  if (autoExpire) Zorv::Timing::SetTimer::StartTimer(expireTime, {this, &RewardEffectHandler::HandleComplete});
}

void RewardEffectHandler::HandleComplete() {
  if (const engine::Action<> action = std::exchange(completeAction, {})) action();
}

void RewardEffectHolder::WhenStarted() {
  RewardEffectRequestBehaviour::OnRequestEffect() += {this, &RewardEffectHolder::HandleRequest};
  OnRequestGetCountInProgress() += {this, &RewardEffectHolder::GetCountInProgress};
}

void RewardEffectHolder::HandleRequest(CastleRewardType type, engine::Vec3 position, int count) {
  if (type != effectType) return;
  if (effectPool.empty()) effectPool.emplace(effectTemplate->Owner().Copy(&Owner()).Require<RewardEffectHandler>());
  const engine::Ref<RewardEffectHandler> handler = effectPool.front();
  effectPool.pop();
  ++countInProgress;
  // The handler is a child, and so never outlives this holder.
  handler->HandleEffectRequest(position, count, [this, handler] {
    effectPool.push(handler);
    --countInProgress;
  });
}

int RewardEffectHolder::GetActiveEffectCount(CastleRewardType type) {
  int count = 0;
  OnRequestGetCountInProgress().Raise(type, &count);
  return count;
}

void RewardEffectHolder::GetCountInProgress(CastleRewardType type, int* count) const {
  if (type == effectType) *count = countInProgress;
}

static int HierarchyOrder(const engine::Object& object) {
  return object.SiblingIndex() + (object.Parent() ? HierarchyOrder(*object.Parent()) : 0);
}

void RewardEffectAnchorTarget::WhenCreated() { OnRequestTarget() += {this, &RewardEffectAnchorTarget::RequestTarget}; }

engine::Object* RewardEffectAnchorTarget::TryGetAnchorTarget(CastleRewardType type) {
  engine::Object* target = nullptr;
  OnRequestTarget().Raise(type, &target);
  return target;
}

void RewardEffectAnchorTarget::RequestTarget(CastleRewardType type, engine::Object** target) const {
  if (type != effectType || !Owner().IsActiveInHierarchy()) return;
  if (!*target || HierarchyOrder(Owner()) > HierarchyOrder(**target)) *target = &Owner();
}

void RewardEffectFindAnchorTarget::Configure() {
  engine::Object* anchor = RewardEffectAnchorTarget::TryGetAnchorTarget(effectType);
  if (anchor) Owner().Require<engine::Particles>().SetAttractor(anchor);
}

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

void RewardEffectRequestBehaviour::Describe(engine::TypeOf<RewardEffectRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("effectType", &RewardEffectRequestBehaviour::effectType)
      .Operation("RequestEffect", &RewardEffectRequestBehaviour::RequestEffect);
}
static const engine::Registered<RewardEffectRequestBehaviour> effectRequestBehaviour;

void RewardEffectHandler::Describe(engine::TypeOf<RewardEffectHandler>& type) {
  type.Base<engine::Component>()
      .Field("onPlayEffect", &RewardEffectHandler::onPlayEffect)
      .Field("autoExpire", &RewardEffectHandler::autoExpire)
      .Field("expireTime", &RewardEffectHandler::expireTime)
      .Operation("HandleComplete", &RewardEffectHandler::HandleComplete);
}
static const engine::Registered<RewardEffectHandler> effectHandler;

void RewardEffectHolder::Describe(engine::TypeOf<RewardEffectHolder>& type) {
  type.Base<engine::Component>()
      .Field("effectType", &RewardEffectHolder::effectType)
      .Field("effectTemplate", &RewardEffectHolder::effectTemplate);
}
static const engine::Registered<RewardEffectHolder> effectHolder;

void RewardEffectAnchorTarget::Describe(engine::TypeOf<RewardEffectAnchorTarget>& type) {
  type.Base<engine::Component>().Field("effectType", &RewardEffectAnchorTarget::effectType);
}
static const engine::Registered<RewardEffectAnchorTarget> effectAnchorTarget;

void RewardEffectFindAnchorTarget::Describe(engine::TypeOf<RewardEffectFindAnchorTarget>& type) {
  type.Base<engine::Component>().Field("effectType", &RewardEffectFindAnchorTarget::effectType);
}
static const engine::Registered<RewardEffectFindAnchorTarget> effectFindAnchorTarget;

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
