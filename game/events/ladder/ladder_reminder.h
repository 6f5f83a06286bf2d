// Reminds the player, while the game is closed, of rewards that wait on an event's ladder.
#pragma once

#include "engine/time/time_span.h"

namespace Gameplay::Events {

struct LadderReminder {
  // It may come after the event's end: what was left can still be claimed then.
  void Schedule(engine::TimeSpan timeToEnd) const;
  void Cancel() const;

  const char* instanceId;
  const char* dataId;  // A row of data/device/Reminders.asset.
};

}  // namespace Gameplay::Events
