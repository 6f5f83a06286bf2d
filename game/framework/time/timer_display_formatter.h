// Fixed ways of writing a time span, as components that a screen refers to.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/time/time_span.h"

namespace Zorv::Timing {

class TimerDisplayFormatter : public engine::Component {
 public:
  virtual std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const = 0;

  static void Describe(engine::TypeOf<TimerDisplayFormatter>& type);
};

// "2d 3h", "3h 4m", "4m 5s"
class TimerDisplayFormatterHourMinuteInitials : public TimerDisplayFormatter {
 public:
  std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const override;
  static void Describe(engine::TypeOf<TimerDisplayFormatterHourMinuteInitials>& type);
};

// "03:04:05", without the days
class TimerDisplayFormatterHoursMinutesSeconds : public TimerDisplayFormatter {
 public:
  std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const override;
  static void Describe(engine::TypeOf<TimerDisplayFormatterHoursMinutesSeconds>& type);
};

// "2D 3H", "03:04", and below an hour "04:05"
class TimerDisplayFormatterTwoUnitsWithInitials : public TimerDisplayFormatter {
 public:
  std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const override;
  static void Describe(engine::TypeOf<TimerDisplayFormatterTwoUnitsWithInitials>& type);
};

// "+03:04:05", "+04:05", without the days
class TimerDisplayFormatterPlusTimeWithColons : public TimerDisplayFormatter {
 public:
  std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const override;
  static void Describe(engine::TypeOf<TimerDisplayFormatterPlusTimeWithColons>& type);
};

}  // namespace Zorv::Timing
