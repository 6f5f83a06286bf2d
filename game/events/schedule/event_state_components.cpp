// Lets scenes react to the live events without code of their own: to an event's id, to its state, to a change of that,
// and to the time left in it. Each component follows the major event, and its twin of the name MiniEvent... the mini
// event.
#include <algorithm>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/events/log_categories.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"

namespace Zorv::LimitedTimeEvents {
namespace {

constexpr Debugging::CategoryLog<LimitedTimeEventLogs> kLog;

// What the components ask of a scheduler.
struct SchedulerView {
  // The four questions and the transition are plain function pointers, which works because the
  // schedulers' functions are static. Nothing is stored here, so each call gets the answer of that
  // moment.
  std::string (*eventId)();
  EventState (*state)();
  std::optional<EventStateTransition> (*lastTransition)();
  engine::TimeSpan (*previewTimeRemaining)();
  engine::TimeSpan (*activeTimeRemaining)();
  // References, not copies: a handler added through a short-lived view lands in the scheduler's
  // own event and stays there when the view is gone.
  engine::Event<std::string>& idChanges;
  engine::Event<EventStateChangeInfo>& stateChanges;
  engine::Event<>& refreshes;
};

// Fills the view by position, so the order has to be that of the fields above. The two remaining
// times have the same type; swapped, they would still compile and each countdown would show the
// other's time.
template <class Manager>
SchedulerView ViewOf() {
  return {&Manager::GetEventId,
          &Manager::GetEventState,
          &Manager::TryGetLastSetEventStateTransition,
          &Manager::GetPreviewTimeRemaining,
          &Manager::GetEventActiveRemainingTime,
          Manager::EventSetCurrentId(),
          Manager::EventStateChangeAction(),
          Manager::RefreshedAction()};
}

// Passes the event's id on to the scene: once at the start, if asked to, and again whenever the
// scheduler tells of a new one.
class EventIdHandlerComponent : public engine::Component {
  using Self = EventIdHandlerComponent;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("triggerOnStart", &Self::triggerOnStart)
        .Field("onSetEventId", &Self::onSetEventId);
  }

 private:
  // Virtual so that the twin can name another scheduler. It is asked only once the component
  // starts, never from a constructor, where the twin's override would not be reached yet.
  virtual SchedulerView Scheduler() const { return ViewOf<LimitedTimeEventManager>(); }

  void WhenStarted() override {
    // A scene opened in the middle of an event would otherwise stay without an id until the next
    // change.
    if (triggerOnStart) onSetEventId.Raise(Scheduler().eventId());
    Scheduler().idChanges += {this, [this](const std::string& id) { onSetEventId.Raise(id); }};
  }

  bool triggerOnStart = true;
  engine::SceneEvent<std::string> onSetEventId;
};
const engine::Registered<EventIdHandlerComponent> idHandler;

// Base of those that test the event against what their scene asks for.
class EventStateHandlerComponent : public engine::Component, public Save::ISaveValueVariant {
  using Self = EventStateHandlerComponent;

 public:
  std::string SaveValueVariant() const override { return saveVariantHasTriggered; }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Implements<Save::ISaveValueVariant>()
        .Field("onlyTriggerOnStart", &Self::onlyTriggerOnStart)
        .Field("onlyTriggerOnLiveChange", &Self::onlyTriggerOnLiveChange)
        .Field("onlyTriggerOnce", &Self::onlyTriggerOnce)
        .Field("saveVariantHasTriggered", &Self::saveVariantHasTriggered)
        .Field("savedHasTriggered", &Self::savedHasTriggered,
               Save::ManagedSaveValueAttribute("EventChangeHandlerHasTriggered"))
        .Field("stateMatchEvent", &Self::stateMatchEvent)
        .Field("stateNotMatchEvent", &Self::stateNotMatchEvent);
  }

 protected:
  virtual SchedulerView Scheduler() const { return ViewOf<LimitedTimeEventManager>(); }
  // Whether the event matches; a match is what counts as triggered.
  virtual bool TryTriggerOnStart() = 0;
  // Gets both ends of the change, so that a derived class can test the new state alone or the
  // pair.
  virtual bool TryTriggerFromStateChange(EventStateTransition transition) = 0;

  // Each test raises exactly one of the two scene events, a failed one too. The result goes back
  // to the caller, which uses it to note the trigger.
  bool Report(bool matches) const {
    (matches ? stateMatchEvent : stateNotMatchEvent).Raise();
    return matches;
  }

 private:
  // With neither flag set, the component tests at the start and at each change. onlyTriggerOnStart
  // leaves out the changes, onlyTriggerOnLiveChange leaves out the start, and with both set the
  // first one wins.
  void WhenStarted() override {
    if (!onlyTriggerOnStart) Scheduler().stateChanges += {this, &Self::OnStateChange};
    // This only logs; the component goes on and still uses its saved flag, with an empty variant.
    if (onlyTriggerOnce && saveVariantHasTriggered.empty()) {
      kLog.Error(
          "If you wish event state handler to only trigger once, you need to enter save variant field to track its "
          "progress." +
          Owner().Name());
    }
    // The second half matters when both flags are set: such a component has not subscribed above,
    // so leaving here would keep it from ever testing anything.
    if (onlyTriggerOnLiveChange && !onlyTriggerOnStart) return;
    // IsSpent has to come first, because the test itself raises scene events. A spent component is
    // thus silent altogether: it raises neither the match nor the mismatch, also after a restart.
    if (!IsSpent() && TryTriggerOnStart()) NoteTriggered();
  }

  void OnStateChange(const EventStateChangeInfo& change) {
    if (!IsSpent() && TryTriggerFromStateChange(change.EventStateTransition)) NoteTriggered();
  }

  // The saved flag is read only for components that trigger once; for the others an old value has
  // no effect.
  bool IsSpent() const { return onlyTriggerOnce && savedHasTriggered->Value(); }
  // Reached only after a match. A mismatch leaves the component unspent, so it may report "no
  // match" many times before its one match.
  void NoteTriggered() const {
    if (onlyTriggerOnce) savedHasTriggered->SetValue(true);
  }

  bool onlyTriggerOnStart = false;
  bool onlyTriggerOnLiveChange = false;  // Unless the one above is set too.
  bool onlyTriggerOnce = false;          // Restarts included.
  std::string saveVariantHasTriggered;   // Keeps its flag apart from other components'.
  // Kept in the save and not in the object, so it outlives both the scene and the run of the game.
  Save::Saved<Save::SaveValueBool> savedHasTriggered;
  engine::SceneEvent<> stateMatchEvent;
  engine::SceneEvent<> stateNotMatchEvent;
};
const engine::Registered<EventStateHandlerComponent> stateHandler;

// Matches when the event is in one of the listed states, however it got there. With "Active"
// listed, a change from Preview to Active and one from Disabled to Active both match.
class EventStateChangeHandlerComponent : public EventStateHandlerComponent {
 public:
  static void Describe(engine::TypeOf<EventStateChangeHandlerComponent>& type) {
    type.Base<EventStateHandlerComponent>().Field("validTriggerStates",
                                                  &EventStateChangeHandlerComponent::validTriggerStates);
  }

 private:
  // Tests the state of this moment, not the last change, so it gives an answer even if no change
  // was ever told.
  bool TryTriggerOnStart() override { return TryTriggerEvent(Scheduler().state()); }
  bool TryTriggerFromStateChange(EventStateTransition transition) override {
    return TryTriggerEvent(transition.toState);
  }
  // An empty list matches no state, so each test then raises stateNotMatchEvent.
  bool TryTriggerEvent(EventState state) const {
    return Report(std::ranges::find(validTriggerStates, state) != validTriggerStates.end());
  }

  std::vector<EventState> validTriggerStates;
};
const engine::Registered<EventStateChangeHandlerComponent> stateChangeHandler;

// Matches only whole pairs: both the old and the new state must equal a listed entry. As states
// may be skipped, a list with just Active to Concluded misses an event that went from Preview
// straight to Concluded; such jumps need entries of their own.
class EventStateTransitionHandlerComponent : public EventStateHandlerComponent {
  using Self = EventStateTransitionHandlerComponent;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<EventStateHandlerComponent>().Field("validEventStateChangeTransitions",
                                                  &Self::validEventStateChangeTransitions);
  }

 private:
  // Silent while nothing was ever told.
  bool TryTriggerOnStart() override {
    // Plays the last change again for a scene that opens after it. Without one, neither scene
    // event is raised and the component isn't spent. Scenes that want only fresh changes set
    // onlyTriggerOnLiveChange.
    const std::optional<EventStateTransition> last = Scheduler().lastTransition();
    return last && TryTriggerFromStateChange(*last);
  }
  bool TryTriggerFromStateChange(EventStateTransition transition) override {
    const auto& valid = validEventStateChangeTransitions;
    return Report(std::ranges::find(valid, transition) != valid.end());
  }

  std::vector<EventStateTransition> validEventStateChangeTransitions;
};
const engine::Registered<EventStateTransitionHandlerComponent> transitionHandler;

// It doesn't ask whether the event is in that state: one for "Active" tells during the preview how long it is to the
// end.
class EventStateTimeRemainingComponent : public engine::Component {
  using Self = EventStateTimeRemainingComponent;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("forState", &Self::forState)
        .Field("stateTimeRemainingUpdatedEvent", &Self::stateTimeRemainingUpdatedEvent);
  }

 protected:
  virtual SchedulerView Scheduler() const { return ViewOf<LimitedTimeEventManager>(); }
  // How the first time gets told. The mini event's twin replaces it, since it looks by itself in
  // each frame.
  virtual void Begin() { Refresh(); }

  // Raises nothing while the event is Disabled or Concluded, so a listener keeps the last time it
  // was given; hiding a finished countdown is up to the scene.
  void Refresh() {
    const EventState state = Scheduler().state();
    if (state != EventState::Preview && state != EventState::Active) return;
    // forState picks the clock, not the event's state. Only Preview and Active get here, as
    // WhenStarted and EachFrame both check CanMonitor, so "not Active" means Preview.
    stateTimeRemainingUpdatedEvent.Raise(forState == EventState::Active ? Scheduler().activeTimeRemaining()
                                                                        : Scheduler().previewTimeRemaining());
  }
  // The default, Disabled, fails this, so each scene has to choose a state.
  bool CanMonitor() const { return forState == EventState::Preview || forState == EventState::Active; }

 private:
  void WhenStarted() override {
    if (!CanMonitor()) {
      return kLog.Error("Time remaining component cannot monitor time for event state: " + engine::EnumName(forState) +
                        Owner().Name());
    }
    // Refreshes come even when the state stays the same, which is what makes a countdown move.
    Scheduler().refreshes += {this, &Self::Refresh};
    Begin();
  }

  EventState forState = EventState::Disabled;
  engine::SceneEvent<engine::TimeSpan> stateTimeRemainingUpdatedEvent;
};
const engine::Registered<EventStateTimeRemainingComponent> timeRemaining;

// The twins.

template <class Twin>
struct OfMiniEvent : Twin {
  // The one difference between a component and its twin. The inherited code calls Scheduler()
  // virtually and so reaches the mini event's manager; overriding works even where the base
  // declares it private.
  SchedulerView Scheduler() const override { return ViewOf<Gameplay::Events::MiniEventManager>(); }
};

// A type of its own, so that scenes can name it; the fields come from the base's description.
struct MiniEventIdHandlerComponent : OfMiniEvent<EventIdHandlerComponent> {
  static void Describe(engine::TypeOf<MiniEventIdHandlerComponent>& type) { type.Base<EventIdHandlerComponent>(); }
};
const engine::Registered<MiniEventIdHandlerComponent> miniIdHandler;

struct MiniEventStateChangeHandlerComponent : OfMiniEvent<EventStateChangeHandlerComponent> {
  static void Describe(engine::TypeOf<MiniEventStateChangeHandlerComponent>& type) {
    type.Base<EventStateChangeHandlerComponent>();
  }
};
const engine::Registered<MiniEventStateChangeHandlerComponent> miniStateChangeHandler;

struct MiniEventStateTransitionHandlerComponent : OfMiniEvent<EventStateTransitionHandlerComponent> {
  static void Describe(engine::TypeOf<MiniEventStateTransitionHandlerComponent>& type) {
    type.Base<EventStateTransitionHandlerComponent>();
  }
};
const engine::Registered<MiniEventStateTransitionHandlerComponent> miniTransitionHandler;

// The mini event's scheduler has no timer, so this one looks for itself, twice a second.
class MiniEventStateTimeRemainingComponent : public OfMiniEvent<EventStateTimeRemainingComponent> {
 public:
  static void Describe(engine::TypeOf<MiniEventStateTimeRemainingComponent>& type) {
    type.Base<EventStateTimeRemainingComponent>();
  }

 private:
  static constexpr float kSecondsBetweenLooks = 0.5f;

  // Empty because EachFrame does the first look. The base still subscribes to the scheduler's
  // refreshes, so a return or a fetch shows without waiting for the next look.
  void Begin() override {}
  void EachFrame() override {
    // CanMonitor is asked again because a component that failed in WhenStarted still gets its
    // frames. After a look at 10.0 seconds, frames before 10.5 do nothing.
    if (!CanMonitor() || engine::Time::Now() < lastUpdate + kSecondsBetweenLooks) return;
    lastUpdate = engine::Time::Now();
    Refresh();
  }

  float lastUpdate = 0;
};
const engine::Registered<MiniEventStateTimeRemainingComponent> miniTimeRemaining;

}  // namespace
}  // namespace Zorv::LimitedTimeEvents
