// The units in which durations are counted and shown.
#pragma once

namespace Zorv::Timing {

enum class TimeUnit { Millisecond, Second, Minute, Hour, Day, Week, Month, Year };

}  // namespace Zorv::Timing
