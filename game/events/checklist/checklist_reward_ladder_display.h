// The checklist's ladder on its page.
#pragma once

#include "engine/scene/routine.h"
#include "game/events/ladder/event_reward_ladder_display.h"

namespace engine {
class ScrollView;
}

namespace Gameplay::Events::ChecklistEvent {

// A rung whose second prize can be opened with a show. The two steps just raise scene events, so
// what is seen is set up in the scene.
class ChecklistRewardTierDisplay : public ClaimableRewardTierDisplay {
 public:
  void Setup(int tierIndex, const Data::DataEventRewardTier& tier) override;

  // Comes before RunPremiumUnlock: RevealSequence calls it on the whole ladder first, then runs
  // the unlocks in turn.
  void PreparePremiumUnlock() const { onPrepareUnlock.Raise(); }
  void RunPremiumUnlock() const { onRunUnlock.Raise(); }

  static void Describe(engine::TypeOf<ChecklistRewardTierDisplay>& type);

 private:
  // Must name the same event as the ladder's own EventType, or rung and ladder would refer to
  // different progress.
  Data::DataEventType EventType() const override { return Data::DataEventType::MiniEvent; }

  engine::SceneEvent<> onPrepareUnlock;
  engine::SceneEvent<> onRunUnlock;
};

class ChecklistRewardLadderDisplay : public EventRewardLadderDisplay {
 public:
  // The second prizes open one after the other.
  void RunPremiumReveal();
  // The first rung that can be claimed, or else the next one to reach.
  void ShowWhereThePlayerIs() const;

  static void Describe(engine::TypeOf<ChecklistRewardLadderDisplay>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  Data::DataEventType EventType() const override { return Data::DataEventType::MiniEvent; }
  // Dereferenced without a check, so the scene has to fill in the template before the base class
  // asks for it.
  BaseEventRewardTierDisplay& RewardTierDisplayTemplate() const override { return *tierDisplayTemplate; }
  engine::Object& RewardTierHolder() const override { return *rewardTierHolder; }
  engine::Routine RevealSequence();

  engine::Ref<ChecklistRewardTierDisplay> tierDisplayTemplate;
  engine::Ref<engine::Object> rewardTierHolder;
  engine::Ref<engine::ScrollView> scrollView;
  // Both delays are in seconds: this one passes once before the first unlock, the other after each
  // unlock.
  float initialPremiumRevealDelay = 0;
  float premiumRevealDelay = 0;
  // Kept so that a new reveal can stop the one before.
  engine::RoutineHandle revealSequenceRoutine;
};

}  // namespace Gameplay::Events::ChecklistEvent
