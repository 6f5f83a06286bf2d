/*
 * Shows the parts of an event's reward slot by the slot's state and lock. EventRewardDisplay
 * passes SetState and SetLocked down to the parts below it. A conditional part remembers both
 * values and works out in Refresh whether it is valid, and its subclass decides in SetValid what
 * follows: an event for the scene, or its own object switched on or off.
 */
#include "game/rewards/display/event_reward_display.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "engine/ui/button.h"

namespace Gameplay::Events {

void EventRewardDisplayIcon::Describe(engine::TypeOf<EventRewardDisplayIcon>& type) {
  type.Base<RewardSlotIcon>().Field("onSetLocked", &EventRewardDisplayIcon::onSetLocked);
}
static const engine::Registered<EventRewardDisplayIcon> icon;

// Opens what the reward's kind has to tell, such as what a pack may hold. It is off when that is nothing.
class EventRewardInfoButton : public engine::Component, public IEventRewardDisplayMetaHandler {
 public:
  // Reached through RewardSlotIcon::Setup, which hands the reward to the handlers at or below the
  // icon. The button must sit on this same object.
  void SetRewardData(const Castle::CastleReward& reward) override {
    Castle::SetupInfoButton(Owner().Require<engine::Button>(), reward);
  }

  static void Describe(engine::TypeOf<EventRewardInfoButton>& type) { type.Base<engine::Component>(); }
};
static const engine::Registered<EventRewardInfoButton> infoButton;

void EventRewardStateConditionalBehaviour::SetState(EventRewardDisplayState state) {
  // The exchange stores the new state and gives back the old, so Refresh runs only on a change.
  // The first call counts as one even for Unavailable, because an empty optional equals no state.
  if (std::exchange(currentState, state) != state) Refresh();
}

void EventRewardStateConditionalBehaviour::SetLocked(bool locked) {
  if (std::exchange(isLocked, locked) != locked) Refresh();
}

void EventRewardStateConditionalBehaviour::Refresh() {
  // SetLocked may come before any SetState, and the part then counts as Unavailable.
  const EventRewardDisplayState state = currentState.value_or(EventRewardDisplayState::Unavailable);
  // An empty isLocked is not equal to false, so a part with requireUnlock stays invalid until
  // SetLocked(false). With validStates of Available, SetState(Available) alone gives false, and
  // SetLocked(false) after it gives true.
  SetValid((!requireUnlock || isLocked == false) && std::ranges::count(validStates, state) > 0);
}

void EventRewardStateConditionalBehaviour::Describe(engine::TypeOf<EventRewardStateConditionalBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("validStates", &EventRewardStateConditionalBehaviour::validStates)
      .Field("requireUnlock", &EventRewardStateConditionalBehaviour::requireUnlock);
}

class EventRewardStateConditionalEvent : public EventRewardStateConditionalBehaviour {
 public:
  static void Describe(engine::TypeOf<EventRewardStateConditionalEvent>& type) {
    type.Base<EventRewardStateConditionalBehaviour>().Field("onSetStateValid",
                                                            &EventRewardStateConditionalEvent::onSetStateValid);
  }

 private:
  void SetValid(bool isValid) override { onSetStateValid.Raise(isValid); }

  engine::SceneEvent<bool> onSetStateValid;
};
static const engine::Registered<EventRewardStateConditionalEvent> conditionalEvent;

// Is itself only there for those states.
class EventRewardStateConditionalObjectToggle : public EventRewardStateConditionalBehaviour {
 public:
  static void Describe(engine::TypeOf<EventRewardStateConditionalObjectToggle>& type) {
    type.Base<EventRewardStateConditionalBehaviour>();
  }

 private:
  void SetValid(bool isValid) override { Owner().SetActive(isValid); }
};
static const engine::Registered<EventRewardStateConditionalObjectToggle> objectToggle;

void EventRewardDisplay::SetState(EventRewardDisplayState state) {
  // Gathered once and kept, so a part added below the slot later is not told of its state.
  if (!conditionalBehaviours) {
    conditionalBehaviours.emplace();
    // Inactive parts must be included: a toggle switches off its own object and has to be found to
    // be switched on again.
    for (auto* part : Owner().AllBelow<EventRewardStateConditionalBehaviour>(engine::Include::Inactive)) {
      conditionalBehaviours->emplace_back(part);
    }
  }
  for (const auto& part : *conditionalBehaviours) part->SetState(state);
}

void EventRewardDisplay::SetLocked(bool locked) {
  // Searches afresh at each call, unlike SetState, and reaches icons as well as conditional parts.
  for (auto* part : Owner().AllBelow<IEventRewardDisplaySetLocked>(engine::Include::Inactive)) part->SetLocked(locked);
}

void EventRewardDisplay::Describe(engine::TypeOf<EventRewardDisplay>& type) { type.Base<RewardSlot>(); }
static const engine::Registered<EventRewardDisplay> slot;

}  // namespace Gameplay::Events
