// Time spans as the player reads them: "1h 2m", "05:03".
#pragma once

#include <string>

#include "engine/time/time_span.h"
#include "game/framework/time/time_unit.h"

namespace Zorv::Timing {

class CalendarDuration;

enum class TimerFormatDisplayTemplate {
  Two_Units_With_Initials_Lowest_Second,
  Two_Units_With_Initials_Until_Seconds_Displays_MS_Decimal,
  Colon_Separated_2_Units_Lowest_Second,
  Colon_Separated_2_Units_Lowest_Millisecond,
  Colon_Separated_3_Units_Lowest_Second,
  Colon_Separated_3_Units_Lowest_Millisecond,
};

namespace TimerDisplayFormatHelper {

inline constexpr auto DefaultTemplate = TimerFormatDisplayTemplate::Two_Units_With_Initials_Lowest_Second;
inline constexpr int DefaultUnitStringLength = 1;
inline constexpr int TotalTimeUnits = static_cast<int>(TimeUnit::Year) + 1;

// Years and months follow the calendar from now on.
std::string FormatDisplayTime(engine::TimeSpan span, TimerFormatDisplayTemplate displayTemplate = DefaultTemplate);
std::string FormatDisplayTime(double seconds, TimerFormatDisplayTemplate displayTemplate = DefaultTemplate);

// The millisecond is an error.
int GetTimeUnitValueAsInteger(const CalendarDuration& duration, TimeUnit unit);

}  // namespace TimerDisplayFormatHelper

}  // namespace Zorv::Timing
