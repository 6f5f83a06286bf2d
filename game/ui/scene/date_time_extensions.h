// Daily windows of time.
#pragma once

#include "engine/time/date_time.h"

namespace DateTimeExtensions {

// Both ends count. A window that doesn't end after its start runs across midnight.
inline bool IsInBetween(engine::DateTime moment, engine::TimeSpan start, engine::TimeSpan end) {
  const engine::TimeSpan time = moment.TimeOfDay();
  return start < end ? time >= start && time <= end : time >= start || time <= end;
}

}  // namespace DateTimeExtensions
