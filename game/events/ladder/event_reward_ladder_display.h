// What screens show of a live event's ladder: a widget for each tier, kept in step with the ladder itself.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/rewards/display/event_reward_display.h"

namespace engine {
class UiRect;
}

namespace Gameplay::Events {

// A tier on the screen.
class BaseEventRewardTierDisplay : public engine::Component {
 public:
  virtual void SetActive(bool active) = 0;
  virtual void Setup(int tierIndex, const Data::DataEventRewardTier& tier) = 0;
  virtual void SetMilestoneReached(bool reached) = 0;
  virtual void UpdateValue(EventRewardDisplayState freeState, EventRewardDisplayState premiumState) = 0;
  virtual void SetPremiumLocked(bool locked) = 0;
  virtual engine::UiRect& Rect() = 0;

  static void Describe(engine::TypeOf<BaseEventRewardTierDisplay>& type);
};

class EventRewardLadderDisplay : public engine::Component {
 public:
  // Back to nothing reached and nothing claimed.
  void ResetProgress();

  static void Describe(engine::TypeOf<EventRewardLadderDisplay>& type);

 protected:
  using Tiers = BaseEventRewardLadderController::Tiers;

  virtual Data::DataEventType EventType() const = 0;
  virtual bool IsPremiumAvailable() const;
  // What is copied for each tier, and where to.
  virtual BaseEventRewardTierDisplay& RewardTierDisplayTemplate() const = 0;
  virtual engine::Object& RewardTierHolder() const = 0;
  // The share of the whole ladder, each tier counting the same.
  virtual void SetProgress(int highestReached, float progressToNext);
  virtual void SetRewards(const Tiers& tiers);

  void WhenStarted() override;
  const std::vector<engine::Ref<BaseEventRewardTierDisplay>>& TierDisplays() const { return tierDisplays; }
  // The first tier with a reward that waits to be claimed, or -1.
  int FirstClaimable() const;

 private:
  void FollowLadder();
  void UpdateRewardStates() const;
  EventRewardDisplayState GetRewardState(const std::vector<int>& claimed, int tierIndex) const;

  std::vector<engine::Ref<BaseEventRewardTierDisplay>> tierDisplays;
  engine::SceneEvent<float> onSetProgressPercent;
  int cachedHighestAvailable = -1;
  std::vector<int> cachedClaimedFree;
  std::vector<int> cachedClaimedPremium;
};

// The usual widget: number, requirement, and a slot for each of the tier's rewards.
class EventRewardTierDisplay : public BaseEventRewardTierDisplay {
 public:
  int Index() const { return index; }
  EventRewardDisplay& FreeDisplay() const { return *freeRewardDisplay; }
  EventRewardDisplay& PremiumDisplay() const { return *premiumRewardDisplay; }

  void SetActive(bool active) override;
  void Setup(int tierIndex, const Data::DataEventRewardTier& tier) override;
  void SetMilestoneReached(bool reached) override { onSetMilestoneReached.Raise(reached); }
  void UpdateValue(EventRewardDisplayState freeState, EventRewardDisplayState premiumState) override;
  void SetPremiumLocked(bool locked) override { premiumRewardDisplay->SetLocked(locked); }
  engine::UiRect& Rect() override;

  static void Describe(engine::TypeOf<EventRewardTierDisplay>& type);

 protected:
  // {0} is what reaches the tier.
  virtual std::string RequirementFormat() const { return "{0}"; }

 private:
  engine::Ref<EventRewardDisplay> freeRewardDisplay;
  engine::Ref<EventRewardDisplay> premiumRewardDisplay;
  engine::SceneEvent<int> onSetRewardIndex;
  engine::SceneEvent<std::string> onSetRewardIndexReadable;
  engine::SceneEvent<std::string> onSetRewardRequirement;
  engine::SceneEvent<bool> onSetMilestoneReached;
  int index = 0;
};

// One on which the player claims: it plays when progress reaches it, and when a reward is paid.
class ClaimableRewardTierDisplay : public EventRewardTierDisplay {
 public:
  void ClaimFree() const { Claim(/*premium=*/false); }
  void ClaimPremium() const { Claim(/*premium=*/true); }

  static void Describe(engine::TypeOf<ClaimableRewardTierDisplay>& type);

 protected:
  void WhenStarted() override;

 private:
  virtual Data::DataEventType EventType() const = 0;
  void Claim(bool premium) const;
  void HandleSetHighest(Data::DataEventType eventType, int highest);
  void HandleReward(Data::DataEventType eventType, int tier, bool premium, const Castle::CastleReward& reward) const;

  int cachedHighestIndex = -1;
};

}  // namespace Gameplay::Events
