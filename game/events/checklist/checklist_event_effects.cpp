/*
 * Registers the checklist's effect components, so that scene data can name them, and decides how a
 * claimed reward sets one off. A reward effect checks the kind of reward and raises its scene
 * event with the number of pieces; what is wired to that event does the showing.
 */
#include "game/events/checklist/checklist_event_effects.h"

#include "game/events/checklist/checklist_event_reward_effect.h"

namespace Gameplay::Events::ChecklistEvent {

static const engine::Registered<ChecklistEventEffectRequestBehaviour> requestBehaviour;
static const engine::Registered<ChecklistEventEffectHolder> holder;
static const engine::Registered<ChecklistEventEffectHandler> handler;
static const engine::Registered<ChecklistEventFindAnchorTarget> findAnchorTarget;
static const engine::Registered<ChecklistEventEffectEndNotify> endNotify;
static const engine::Registered<ChecklistEventEffectEndListener> endListener;
static const engine::Registered<ChecklistEffectAnchorTarget> anchorTarget;

// An effect of type none takes any reward. The number of pieces is the magnitude without its
// fraction, at most maxCount: with a maxCount of 5, 3.9 gives 3 and 8.5 gives 5. False means that
// the reward was of another kind and nothing was raised.
bool ChecklistEventRewardEffect::HandleReward(const Castle::CastleReward& reward) const {
  if (rewardType != Castle::CastleRewardType::none && rewardType != reward.RewardType()) return false;
  onRewarded.Raise(std::min(maxCount, static_cast<int>(reward.RewardMagnitude())));
  return true;
}

// These names are the keys that scene data use, so renaming one breaks the data that set it.
void ChecklistEventRewardEffect::Describe(engine::TypeOf<ChecklistEventRewardEffect>& type) {
  type.Base<engine::Component>()
      .Field("rewardType", &ChecklistEventRewardEffect::rewardType)
      .Field("onRewarded", &ChecklistEventRewardEffect::onRewarded)
      .Field("maxCount", &ChecklistEventRewardEffect::maxCount);
}
static const engine::Registered<ChecklistEventRewardEffect> rewardEffect;

void ChecklistEventRewardUnlockBehaviour::Describe(engine::TypeOf<ChecklistEventRewardUnlockBehaviour>& type) {
  type.Base<engine::Component>().Field("handleUnlock", &ChecklistEventRewardUnlockBehaviour::handleUnlock);
}
static const engine::Registered<ChecklistEventRewardUnlockBehaviour> unlockBehaviour;

}  // namespace Gameplay::Events::ChecklistEvent
