// What plays on a row or a rung when its reward is claimed or comes within reach.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Events::ChecklistEvent {

// Offer it the claimed rewards in turn until one suits.
class ChecklistEventRewardEffect : public engine::Component {
 public:
  // Plays for a reward of its kind, and answers whether it was.
  bool HandleReward(const Castle::CastleReward& reward) const;

  static void Describe(engine::TypeOf<ChecklistEventRewardEffect>& type);

 private:
  Castle::CastleRewardType rewardType{};  // None takes any.
  engine::SceneEvent<int> onRewarded;     // With the amount, up to the most.
  int maxCount = 20;
};

class ChecklistEventRewardUnlockBehaviour : public engine::Component {
 public:
  void HandleUnlock() const { handleUnlock.Raise(); }

  static void Describe(engine::TypeOf<ChecklistEventRewardUnlockBehaviour>& type);

 private:
  engine::SceneEvent<> handleUnlock;
};

}  // namespace Gameplay::Events::ChecklistEvent
