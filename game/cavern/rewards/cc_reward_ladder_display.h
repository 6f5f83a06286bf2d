// The crystal cavern's ladder on the screen: long, so that only the tiers in view have their full widgets.
#pragma once

#include <queue>

#include "game/events/ladder/event_reward_ladder_display.h"

namespace engine {
class ScrollView;
}

namespace Events::CrystalCavern {

using Data::DataEventType;
using Gameplay::Events::EventRewardDisplayState;

// A tier's widget, which one row after the other borrows.
class CCRewardTierDisplay : public Gameplay::Events::ClaimableRewardTierDisplay {
 public:
  static void Describe(engine::TypeOf<CCRewardTierDisplay>& type) { type.Base<ClaimableRewardTierDisplay>(); }

 private:
  DataEventType EventType() const override { return DataEventType::MajorEvent; }
};

// A tier's row. It knows the tier's state, for the widget that it borrows while it is in view.
class CCRewardTier : public Gameplay::Events::BaseEventRewardTierDisplay {
 public:
  void SetActive(bool active) override { Owner().SetActive(active); }
  void Setup(int tierIndex, const Data::DataEventRewardTier& tier) override;
  void SetMilestoneReached(bool reached) override;
  void UpdateValue(EventRewardDisplayState freeState, EventRewardDisplayState premiumState) override;
  void SetPremiumLocked(bool locked) override;
  engine::UiRect& Rect() override;

  bool HasTierDisplay() const { return bool(tierDisplay); }
  void RegisterDisplay(CCRewardTierDisplay& display);
  CCRewardTierDisplay& UnregisterDisplay();

  static void Describe(engine::TypeOf<CCRewardTier>& type);

 private:
  engine::Ref<CCRewardTierDisplay> tierDisplay;
  int index = -1;  // None yet.
  Data::DataEventRewardTier cachedTierData;
  bool hasReachedMilestone = false;
  bool premiumLocked = false;
  EventRewardDisplayState cachedFreeState{};
  EventRewardDisplayState cachedPremiumState{};
};

class CCRewardLadderScrollLockTarget;

class CCRewardLadderDisplay : public Gameplay::Events::EventRewardLadderDisplay {
 public:
  // Whenever the view has moved.
  void UpdateVisibleTiers();
  // Brings the first tier that can be claimed into the middle, or else the next one to reach.
  void ShowWhereThePlayerIs() { StartRoutine(FindPlayer()); }

  static void Describe(engine::TypeOf<CCRewardLadderDisplay>& type);

 private:
  DataEventType EventType() const override { return DataEventType::MajorEvent; }
  Gameplay::Events::BaseEventRewardTierDisplay& RewardTierDisplayTemplate() const override { return *rowTemplate; }
  engine::Object& RewardTierHolder() const override { return *rewardTierHolder; }
  void SetRewards(const Tiers& tiers) override;
  CCRewardTierDisplay& GetNewRewardDisplay();
  engine::Routine FindPlayer();

  engine::Ref<CCRewardTier> rowTemplate;
  std::vector<engine::Ref<CCRewardTier>> rewardTiers;
  engine::Ref<engine::Object> rewardTierHolder;
  engine::Ref<CCRewardTierDisplay> widgetTemplate;
  std::queue<engine::Ref<CCRewardTierDisplay>> displayPool;
  engine::Ref<engine::UiRect> viewport;
  engine::Ref<CCRewardLadderScrollLockTarget> scrolling;
};

// Moves the view to a row, once or for as long as it is told.
class CCRewardLadderScrollLockTarget : public engine::Component {
 public:
  void SetTarget(engine::UiRect& rect);
  void StopTracking() { trackTarget = false; }
  void JumpToTarget(engine::UiRect& rect);

  static void Describe(engine::TypeOf<CCRewardLadderScrollLockTarget>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::ScrollView> scrollRect;
  float quickScrollRate = 4;
  engine::Ref<engine::UiRect> target;
  bool trackTarget = false;
};

}  // namespace Events::CrystalCavern
