// Reads the moments that waits are saved with, whatever date the phone had when they were written.
#pragma once

#include <algorithm>

#include "engine/time/date_time.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Zorv::Save {
class SaveValueDateTime;
}

namespace Zorv::Timing {

// When a wait is over. What was begun while the phone's date was years ahead would go on for years once the date is put
// right, but nobody waits for longer than `longest`: an end beyond that moves to that long from now, for good.
// `now` is read from the clock that the end was made with.
engine::DateTime SavedEnd(Serialization::SerializableDateTime& end, engine::TimeSpan longest, engine::DateTime now);
// Where the end is saved in a form of its own, the caller saves what this gives.
inline engine::DateTime SavedEnd(engine::DateTime end, engine::TimeSpan longest, engine::DateTime now) {
  return std::min(end, now + longest);
}
// The first moment of the year 1 while there is no value.
engine::DateTime SavedEnd(Save::SaveValueDateTime& end, engine::TimeSpan longest, engine::DateTime now);

// When something happened from which a wait is counted: now at the latest, and that for good too.
inline engine::DateTime SavedStart(Serialization::SerializableDateTime& start, engine::DateTime now) {
  return SavedEnd(start, {}, now);
}
inline engine::DateTime SavedStart(Save::SaveValueDateTime& start, engine::DateTime now) {
  return SavedEnd(start, {}, now);
}

}  // namespace Zorv::Timing
