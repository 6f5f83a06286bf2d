// The scheduler of the one mini event, which is the weekly checklist.
#pragma once

#include <string_view>

#include "game/events/schedule/event_scheduler.h"

namespace Gameplay::Events {

// It has no timer: it refreshes only when the player comes back and after each fetch of remote values, and is Disabled
// until the first of these, unless an earlier run has heard of the week. Who shows a countdown asks for the remaining
// time again and again.
class MiniEventManager : public Zorv::LimitedTimeEvents::EventScheduler<MiniEventManager> {
 public:
  using EventScheduler::IsEventActive;
  static bool IsEventActive(std::string_view eventId) { return IsEventActive() && GetEventId() == eventId; }

  static void StartUp();

 private:
  static void Initialize();
};

}  // namespace Gameplay::Events
