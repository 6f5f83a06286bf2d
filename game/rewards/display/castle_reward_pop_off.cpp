/*
 * Sends a picture of a reward flying from where it was earned to the counter for its kind. Spawn
 * drives it all: the pool gives an object, Setup draws the reward on it, TargetOf picks the
 * counter, and StartMovement begins the flight. The descriptions tie the fields to the names that
 * scenes write.
 */
#include "game/rewards/display/castle_reward_pop_off.h"

#include "engine/types/describe.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Castle {

void CastleRewardPopOff::Setup(const CastleReward& reward) {
  const CastleRewardInfo* info = CastleRewardManager::Instance()->TryGetRewardInfo(reward.RewardType());
  // TryGetRewardInfo may answer null, and the display is then left untouched.
  if (info) rewardDisplay->Setup(*info, reward);
}

void CastleRewardPopOffSpawner::Spawn(const CastleReward& reward, engine::Vec3 position) {
  CastleRewardPopOff& popOff = popOffObjectPool->GetFirstAvailableObject();
  popOff.Setup(reward);
  // Set for each flight, since a pooled object keeps the target of its last one. Target and
  // position both come before StartMovement.
  popOff.MovementControl().SetTarget(TargetOf(reward.RewardType()));
  popOff.Owner().SetPosition(position);
  popOff.StartMovement();
}

const engine::Ref<engine::Object>& CastleRewardPopOffSpawner::TargetOf(CastleRewardType type) const {
  // The first destination that names the kind wins. With reward_sc listed for a purse and a bag as
  // the default, reward_sc flies to the purse and reward_xp to the bag.
  for (const TypeDestination& destination : rewardDestinations) {
    if (std::ranges::count(destination.validTypes, type) > 0) return destination.target;
  }
  return defaultTarget;
}

void CastleRewardPopOff::Describe(engine::TypeOf<CastleRewardPopOff>& type) {
  type.Base<Stages::PopOffObject>().Field("rewardDisplay", &CastleRewardPopOff::rewardDisplay);
}
static const engine::Registered<CastleRewardPopOff> popOff;

void CastleRewardPopOffPool::Describe(engine::TypeOf<CastleRewardPopOffPool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("template", &CastleRewardPopOffPool::original);
}
static const engine::Registered<CastleRewardPopOffPool> pool;

void TypeDestination::Describe(engine::TypeOf<TypeDestination>& type) {
  type.Field("validTypes", &TypeDestination::validTypes).Field("target", &TypeDestination::target);
}

void CastleRewardPopOffSpawner::Describe(engine::TypeOf<CastleRewardPopOffSpawner>& type) {
  type.Base<engine::Component>()
      .Field("rewardDestinations", &CastleRewardPopOffSpawner::rewardDestinations)
      .Field("defaultTarget", &CastleRewardPopOffSpawner::defaultTarget)
      .Field("popOffObjectPool", &CastleRewardPopOffSpawner::popOffObjectPool);
}
static const engine::Registered<CastleRewardPopOffSpawner> popOffSpawner;

}  // namespace Gameplay::Castle
