// Reads the moments that waits are saved with, whatever date the phone had when they were written.
#pragma once

#include "engine/time/date_time.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Zorv::Save {
class SaveValueDateTime;
}

namespace Zorv::Timing {

// When a wait of at most `longest` is over. A phone's date may be years ahead or behind, and be put right:
// - What ran while the date leapt goes on after it as if no time had passed.
// - Nobody waits for longer than `longest`: an end beyond that moves to that long from now, for good.
// `now` is read from the clock that the end was made with.
engine::DateTime SavedEnd(Serialization::SerializableDateTime& end, engine::TimeSpan longest, engine::DateTime now);
// Where the end is saved in a form of its own, the caller saves what this gives.
engine::DateTime SavedEnd(engine::DateTime end, engine::TimeSpan longest, engine::DateTime now);
// The first moment of the year 1 while there is no value.
engine::DateTime SavedEnd(Save::SaveValueDateTime& end, engine::TimeSpan longest, engine::DateTime now);

// When something began that lasts for `length`: now at the latest, and that for good too.
engine::DateTime SavedStart(Serialization::SerializableDateTime& start, engine::DateTime now,
                            engine::TimeSpan length = {});
engine::DateTime SavedStart(Save::SaveValueDateTime& start, engine::DateTime now, engine::TimeSpan length = {});

}  // namespace Zorv::Timing
