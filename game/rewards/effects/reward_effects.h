// The effect that plays where a reward is earned and flies to its counter. Who asks, what plays and where the counter
// stands know each other only by the kind of reward, so they may lie in different scenes.
#pragma once

#include <queue>

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"
#include "game/rewards/effects/cc_effect_configure_on_activate.h"

namespace Gameplay::Castle {

class RewardEffectRequestBehaviour : public engine::Component {
 public:
  // At its own place.
  void RequestEffect(int count) { OnRequestEffect().Raise(effectType, Owner().Position(), count); }

  static inline engine::StaticEvent<CastleRewardType, engine::Vec3, int> OnRequestEffect;

  static void Describe(engine::TypeOf<RewardEffectRequestBehaviour>& type);

 private:
  CastleRewardType effectType{};
};

// One effect. Unless it expires by itself, its animation calls HandleComplete.
class RewardEffectHandler : public engine::Component {
 public:
  void HandleEffectRequest(engine::Vec3 position, int count, engine::Action<> onComplete);
  void HandleComplete();

  static void Describe(engine::TypeOf<RewardEffectHandler>& type);

 private:
  engine::SceneEvent<int> onPlayEffect;
  bool autoExpire = false;
  float expireTime = 0;
  engine::Action<> completeAction;
};

// Answers the requests of one kind from a pool of effects.
class RewardEffectHolder : public engine::Component {
 public:
  // That of the last holder of the kind.
  static int GetActiveEffectCount(CastleRewardType type);
  static inline engine::StaticEvent<CastleRewardType, int*> OnRequestGetCountInProgress;

  static void Describe(engine::TypeOf<RewardEffectHolder>& type);

 private:
  void WhenStarted() override;
  void HandleRequest(CastleRewardType type, engine::Vec3 position, int count);
  void GetCountInProgress(CastleRewardType type, int* count) const;

  CastleRewardType effectType{};
  engine::Ref<RewardEffectHandler> effectTemplate;
  std::queue<engine::Ref<RewardEffectHandler>> effectPool;
  int countInProgress = 0;
};

// Marks the counter of one kind.
class RewardEffectAnchorTarget : public engine::Component {
 public:
  // Of the active ones, that which lies furthest in front by its and its ancestors' sibling indexes. May be none.
  static engine::Object* TryGetAnchorTarget(CastleRewardType type);
  static inline engine::StaticEvent<CastleRewardType, engine::Object**> OnRequestTarget;

  static void Describe(engine::TypeOf<RewardEffectAnchorTarget>& type);

 private:
  void WhenCreated() override;
  void RequestTarget(CastleRewardType type, engine::Object** target) const;

  CastleRewardType effectType{};
};

// Draws the particles of its object to the counter of one kind.
class RewardEffectFindAnchorTarget : public engine::Component,
                                     public ::Events::CrystalCavern::ICCEffectConfigureOnActivate {
 public:
  void Configure() override;

  static void Describe(engine::TypeOf<RewardEffectFindAnchorTarget>& type);

 private:
  void WhenEnabled() override { Configure(); }

  CastleRewardType effectType{};
};

class CastleRewardLocalVisualController : public engine::Component {
 public:
  void HandleReward(const CastleReward& reward) const;

  static void Describe(engine::TypeOf<CastleRewardLocalVisualController>& type);

 private:
  CastleRewardType rewardType{};
  engine::SceneEvent<float> onRewarded;
};

// Shows a list of granted rewards through the controllers below it.
class CastleRewardLocalVisualManager : public engine::Component {
 public:
  void DisplayRewards(const std::vector<CastleReward>& rewards);

  static void Describe(engine::TypeOf<CastleRewardLocalVisualManager>& type);

 private:
  void WhenStarted() override;

  std::vector<engine::Ref<CastleRewardLocalVisualController>> controllers;
  engine::SceneEvent<> onFinalRewardsGranted;
};

}  // namespace Gameplay::Castle
