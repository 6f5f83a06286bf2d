// The right time, which the outside parties know whatever date the phone has.
#pragma once

#include "engine/time/date_time.h"

namespace services::WorldClock {

engine::DateTime UtcNow();

// How far all the phone's clocks are ahead in this run, the trusted one too: it was switched on under a wrong date.
void SetPhoneAhead(engine::TimeSpan ahead);

}  // namespace services::WorldClock
