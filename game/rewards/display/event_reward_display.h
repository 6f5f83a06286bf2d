// The slot of a reward that is to be earned: "rewards/EventSlot". Parts of it show by its state.
#pragma once

#include <optional>

#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Events {

enum class EventRewardDisplayState { Unavailable, Available, Claimed };

using IEventRewardDisplayMetaHandler = Castle::IRewardDisplayMetaHandler;
using EventRewardConditionalIcon = Castle::RewardConditionalIcon;
using EventRewardConditionalSprite = Castle::RewardConditionalSprite;

// A part of a slot that shows whether it is locked.
class IEventRewardDisplaySetLocked {
 public:
  virtual ~IEventRewardDisplaySetLocked() = default;
  virtual void SetLocked(bool locked) = 0;
};

class EventRewardDisplayIcon : public Castle::RewardSlotIcon, public IEventRewardDisplaySetLocked {
 public:
  void SetLocked(bool locked) override { onSetLocked.Raise(locked); }

  static void Describe(engine::TypeOf<EventRewardDisplayIcon>& type);

 private:
  engine::SceneEvent<bool> onSetLocked;
};

// A part of a slot that is there for some states.
class EventRewardStateConditionalBehaviour : public engine::Component, public IEventRewardDisplaySetLocked {
 public:
  void SetState(EventRewardDisplayState state);
  void SetLocked(bool locked) override;

  static void Describe(engine::TypeOf<EventRewardStateConditionalBehaviour>& type);

 private:
  virtual void SetValid(bool isValid) = 0;
  void Refresh();

  std::vector<EventRewardDisplayState> validStates;
  bool requireUnlock = false;  // Then it waits until it is told that the slot is open.
  std::optional<EventRewardDisplayState> currentState;
  std::optional<bool> isLocked;
};

class EventRewardDisplay : public Castle::RewardSlot {
 public:
  void SetState(EventRewardDisplayState state);
  void SetLocked(bool locked);

  static void Describe(engine::TypeOf<EventRewardDisplay>& type);

 private:
  // As the first SetState found them.
  std::optional<std::vector<engine::Ref<EventRewardStateConditionalBehaviour>>> conditionalBehaviours;
};

}  // namespace Gameplay::Events
