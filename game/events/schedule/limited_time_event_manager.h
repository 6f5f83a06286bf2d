// The scheduler of the one major event, which is the weekly dig in the crystal cavern.
#pragma once

#include "game/events/schedule/event_scheduler.h"

namespace Zorv::LimitedTimeEvents {

// It refreshes every second, when the player comes back, and after each fetch of remote values.
class LimitedTimeEventManager : public EventScheduler<LimitedTimeEventManager> {
 public:
  static void StartUp();

 private:
  static void Initialize();
  static void OnLoadedFirstValidSceneOrReset();
};

}  // namespace Zorv::LimitedTimeEvents
