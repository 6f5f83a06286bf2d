// How events write the time that is left.
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/framework/time/timer_display_formatter.h"

namespace Gameplay::Events {

using engine::Format;
using engine::TimeSpan;

// The derived class passes itself in as Self, so one Describe gets the right type for it. A class
// with fields of its own declares its own Describe, which hides this one.
template <class Self>
class EventTimeFormatter : public Zorv::Timing::TimerDisplayFormatter {
 public:
  static void Describe(engine::TypeOf<Self>& type) { type.template Base<TimerDisplayFormatter>(); }
};

// "2d 03h 04m", "03h 04m 05s", "04m 05s", "05s"
class TimeFormatterDayHourMinSec : public EventTimeFormatter<TimeFormatterDayHourMinSec> {
  // Totals choose the shape and components fill it: 2 days, 3 hours and 4 minutes are 51 hours in
  // total, but Hours() gives 3. The shape with days drops the seconds.
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    if (span.TotalDays() > 1) return Format("{0}d {1:D2}h {2:D2}m", span.Days(), span.Hours(), span.Minutes());
    if (span.TotalHours() > 1) return Format("{0:D2}h {1:D2}m {2:D2}s", span.Hours(), span.Minutes(), span.Seconds());
    if (span.TotalMinutes() > 1) return Format("{0:D2}m {1:D2}s", span.Minutes(), span.Seconds());
    return Format("{0:D2}s", span.Seconds());
  }
};
// Registers the class under its name, by which the text of a scene object can ask for it.
static const engine::Registered<TimeFormatterDayHourMinSec> dayHourMinSec;

// "2d 3h", "2d", "3h 4m", "3h", "4m", and never less than "1m"
class TimeFormatterEventHourMin : public EventTimeFormatter<TimeFormatterEventHourMin> {
  // Smaller units are cut off, not rounded. The last line gives 1 for whatever doesn't exceed a
  // minute, so 0 and 45 seconds both read "1m".
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    if (span.TotalDays() > 1) return WithRest(span.Days(), "d", span.Hours(), "h");
    if (span.TotalHours() > 1) return WithRest(span.Hours(), "h", span.Minutes(), "m");
    return Format("{0}m", span.TotalMinutes() > 1 ? span.Minutes() : 1);
  }

  // A rest of zero is left out with its unit: 2 and 3 give "2d 3h", 2 and 0 give "2d".
  static std::string WithRest(int whole, const char* unit, int rest, const char* restUnit) {
    return rest > 0 ? Format("{0}{1} {2}{3}", whole, unit, rest, restUnit) : Format("{0}{1}", whole, unit);
  }
};
static const engine::Registered<TimeFormatterEventHourMin> eventHourMin;

// "03:04", and below an hour "04:05"; without the days
class TimeFormatterSimpleColons : public EventTimeFormatter<TimeFormatterSimpleColons> {
  // Hours() is what remains after whole days, so 26 hours give "02:00".
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    return span.Hours() < 1 ? Format("{0:00}:{1:00}", span.Minutes(), span.Seconds())
                            : Format("{0:00}:{1:00}", span.Hours(), span.Minutes());
  }
};
static const engine::Registered<TimeFormatterSimpleColons> simpleColons;

// "30:04:05" or "30h 04m 05s", with the days as hours
class TimeFormatterTrueHourMinSecs : public EventTimeFormatter<TimeFormatterTrueHourMinSecs> {
 public:
  static void Describe(engine::TypeOf<TimeFormatterTrueHourMinSecs>& type) {
    type.Base<TimerDisplayFormatter>().Field("showAsHMS", &TimeFormatterTrueHourMinSecs::showAsHMS);
  }

 private:
  // The cast cuts the fraction off the total, which the minutes and seconds then show: 30 hours
  // and 5 minutes are about 30.08 hours and give 30 and 05.
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    return Format(showAsHMS ? "{0:D2}h {1:D2}m {2:D2}s" : "{0:D2}:{1:D2}:{2:D2}", static_cast<int>(span.TotalHours()),
                  span.Minutes(), span.Seconds());
  }

  bool showAsHMS = false;
};
static const engine::Registered<TimeFormatterTrueHourMinSecs> trueHourMinSecs;

// "2d 3h", "3h 4m", "4m 5s"
class TimeFormatterTwoUnitsInitials : public EventTimeFormatter<TimeFormatterTwoUnitsInitials> {
  // Days have to be tested first, because Hours() starts again with each day: 2 days and 30
  // minutes give "2d 0h", where the test for hours would have chosen minutes and seconds. A zero
  // in the second unit is written out.
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    if (span.Days() >= 1) return Format("{0}d {1}h", span.Days(), span.Hours());
    if (span.Hours() < 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
    return Format("{0}h {1}m", span.Hours(), span.Minutes());
  }
};
static const engine::Registered<TimeFormatterTwoUnitsInitials> twoUnitsInitials;

}  // namespace Gameplay::Events
