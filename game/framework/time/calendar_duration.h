// A duration in calendar units, whose length depends on the date from which it counts.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/time/date_time.h"
#include "engine/types/type_of.h"
#include "game/framework/time/time_unit.h"

namespace Zorv::Timing {

class CalendarDuration {
 public:
  using Count = std::uint32_t;
  struct UnitValue {
    TimeUnit unit;
    Count value;
  };

  CalendarDuration() = default;
  CalendarDuration(Count years, Count months, Count weeks, Count days, Count hours, Count minutes, Count seconds,
                   Count milliseconds, bool useUtc = true);
  CalendarDuration(TimeUnit unit, Count value, bool useUtc = true);

  // Whole years from the start, then whole months, then the rest. A negative span gives the zero duration.
  static CalendarDuration FromDateAndSpan(engine::DateTime start, engine::TimeSpan span);
  static CalendarDuration FromNowAndSpan(engine::TimeSpan span, bool useUtc = true);
  // As in "P1DT2H". Any other text is an error.
  static CalendarDuration FromIso8601(std::string_view iso8601);
  // 0 for a text that is no such number.
  static Count ParseUint(std::string_view text);

  Count Years() const { return years; }
  Count Months() const { return months; }
  Count Weeks() const { return weeks; }
  Count Days() const { return days; }
  Count Hours() const { return hours; }
  Count Minutes() const { return minutes; }
  Count Seconds() const { return seconds; }
  Count Milliseconds() const { return milliseconds; }
  engine::DateTime DateTimeNow() const;

  engine::TimeSpan ToTimeSpan(engine::DateTime start) const;
  engine::TimeSpan ToTimeSpanFromNow() const { return ToTimeSpan(DateTimeNow()); }

  // The highest unit that isn't zero; the millisecond when all are.
  TimeUnit GetHighestTimeUnit() const { return GetHighestTimeUnitAndValue().unit; }
  UnitValue GetHighestTimeUnitAndValue() const;

  // "0y 0m 1w 3d 0h 0m 0s 0ms"
  std::string ToString() const;

  static void Describe(engine::TypeOf<CalendarDuration>& type);

 private:
  static Count CalendarDuration::*FieldOf(TimeUnit unit);

  Count years = 0;
  Count months = 0;
  Count weeks = 0;
  Count days = 0;
  Count hours = 0;
  Count minutes = 0;
  Count seconds = 0;
  Count milliseconds = 0;
  bool useUtc = false;
};

}  // namespace Zorv::Timing
