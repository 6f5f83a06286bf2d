// How far a live event is, and the changes that its scheduler tells of.
#pragma once

#include "engine/types/type_of.h"

namespace Zorv::LimitedTimeEvents {

enum class EventState { Disabled, Preview, Active, Concluded };

// A long absence may skip states.
struct EventStateTransition {
  EventState FromState() const { return fromState; }
  EventState ToState() const { return toState; }
  bool operator==(const EventStateTransition&) const = default;

  static void Describe(engine::TypeOf<EventStateTransition>& type);

  EventState fromState = EventState::Disabled;
  EventState toState = EventState::Disabled;
};

struct EventStateChangeInfo {
  LimitedTimeEvents::EventStateTransition EventStateTransition;
};

}  // namespace Zorv::LimitedTimeEvents
