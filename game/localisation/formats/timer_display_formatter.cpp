/*
 * Holds the fixed ways of writing a time span, each a component behind TimerDisplayFormatter. Most
 * are a plain function wrapped by PlainFormatter, which supplies the override and the description;
 * the one with a setting is a class of its own. The types are defined here and registered by
 * static objects, so screens name them in data and other code goes through the base class. No name
 * is spelled out for them, so renaming a type changes what the data must say.
 */
#include "game/localisation/formats/timer_display_formatter.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"

namespace Zorv::Timing {

using engine::Format;
using engine::TimeSpan;

void TimerDisplayFormatter::Describe(engine::TypeOf<TimerDisplayFormatter>& type) { type.Base<engine::Component>(); }

// A way that needs no settings.
template <class Self, std::string (*Write)(TimeSpan)>
struct PlainFormatter : TimerDisplayFormatter {
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override { return Write(span); }
  // Self is the finished type, passed in so that the description belongs to it and not to this
  // template.
  static void Describe(engine::TypeOf<Self>& type) { type.template Base<TimerDisplayFormatter>(); }
};

// "2d 3h", "3h 4m", "4m 5s"
static std::string TwoUnits(TimeSpan span) {
  // Days come first because Hours() holds only what is left of the day: exactly one day has
  // Hours() 0 and would otherwise be written as "0m 0s".
  if (span.Days() >= 1) return Format("{0}d {1}h", span.Days(), span.Hours());
  if (span.Hours() < 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
  return Format("{0}h {1}m", span.Hours(), span.Minutes());
}
struct TimerDisplayFormatterHourMinuteInitials : PlainFormatter<TimerDisplayFormatterHourMinuteInitials, &TwoUnits> {};
static const engine::Registered<TimerDisplayFormatterHourMinuteInitials> hourMinuteInitials;

// "03:04:05", without the days
static std::string FullClock(TimeSpan span) { return span.ToString("hh:mm:ss"); }
struct TimerDisplayFormatterHoursMinutesSeconds : PlainFormatter<TimerDisplayFormatterHoursMinutesSeconds, &FullClock> {
};
static const engine::Registered<TimerDisplayFormatterHoursMinutesSeconds> hoursMinutesSeconds;

// "03:04", and below an hour "04:05"; without the days
static std::string ShortClock(TimeSpan span) { return span.ToString(span.Hours() < 1 ? "mm:ss" : "hh:mm"); }

// "2D 3H", and below a day as above
static std::string DaysOrClock(TimeSpan span) {
  // ShortClock leaves out the days, which loses nothing here, as it gets only spans below one day.
  return span.Days() >= 1 ? Format("{0}D {1}H", span.Days(), span.Hours()) : ShortClock(span);
}
struct TimerDisplayFormatterTwoUnitsWithInitials
    : PlainFormatter<TimerDisplayFormatterTwoUnitsWithInitials, &DaysOrClock> {};
static const engine::Registered<TimerDisplayFormatterTwoUnitsWithInitials> twoUnitsWithInitials;

// "+03:04:05", "+04:05", without the days
static std::string Gain(TimeSpan span) { return "+" + span.ToString(span.TotalHours() >= 1 ? "hh:mm:ss" : "mm:ss"); }
// Gain decides by TotalHours(), which counts the days: 1 day and 4 minutes is "+00:04:00".
// ShortClock decides by Hours() alone.
struct TimerDisplayFormatterPlusTimeWithColons : PlainFormatter<TimerDisplayFormatterPlusTimeWithColons, &Gain> {};
static const engine::Registered<TimerDisplayFormatterPlusTimeWithColons> plusTimeWithColons;

}  // namespace Zorv::Timing

// Those of the events.
namespace Gameplay::Events {

using engine::Format;
using engine::TimeSpan;
using Zorv::Timing::PlainFormatter;

// Shares TwoUnits with the formatter above under a second name for data. The function is static,
// so both have to stay in this file, and a change to it shows in both.
struct TimeFormatterTwoUnitsInitials : PlainFormatter<TimeFormatterTwoUnitsInitials, &Zorv::Timing::TwoUnits> {};
static const engine::Registered<TimeFormatterTwoUnitsInitials> twoUnitsInitials;

// Uses ShortClock directly, so a day and 2 hours reads "02:00".
struct TimeFormatterSimpleColons : PlainFormatter<TimeFormatterSimpleColons, &Zorv::Timing::ShortClock> {};
static const engine::Registered<TimeFormatterSimpleColons> simpleColons;

// "2d 03h 04m", "03h 04m 05s", "04m 05s", "05s"
static std::string ThreeUnits(TimeSpan span) {
  if (span.TotalDays() > 1) return Format("{0}d {1:D2}h {2:D2}m", span.Days(), span.Hours(), span.Minutes());
  // The backslashes make h, m and s plain letters instead of fields, and the raw string keeps them
  // as they are.
  if (span.TotalHours() > 1) return span.ToString(R"(hh\h mm\m ss\s)");
  return span.ToString(span.TotalMinutes() > 1 ? R"(mm\m ss\s)" : R"(ss\s)");
}
struct TimeFormatterDayHourMinSec : PlainFormatter<TimeFormatterDayHourMinSec, &ThreeUnits> {};
static const engine::Registered<TimeFormatterDayHourMinSec> dayHourMinSec;

// "2d 3h", "2d", "3h 4m", "3h", "4m", and never less than "1m"
static std::string WholeUnits(TimeSpan span) {
  const auto withRest = [](int whole, const char* unit, int rest, const char* restUnit) {
    // A rest of zero is left out, and smaller units are not looked at: 2 days and 30 minutes have
    // no hours left and give "2d".
    return rest > 0 ? Format("{0}{1} {2}{3}", whole, unit, rest, restUnit) : Format("{0}{1}", whole, unit);
  };
  if (span.TotalDays() > 1) return withRest(span.Days(), "d", span.Hours(), "h");
  if (span.TotalHours() > 1) return withRest(span.Hours(), "h", span.Minutes(), "m");
  // Minutes are cut, so 90 seconds give "1m"; the fixed 1 covers everything up to one minute, zero
  // included.
  return Format("{0}m", span.TotalMinutes() > 1 ? span.Minutes() : 1);
}
struct TimeFormatterEventHourMin : PlainFormatter<TimeFormatterEventHourMin, &WholeUnits> {};
static const engine::Registered<TimeFormatterEventHourMin> eventHourMin;

// "30:04:05" or "30h 04m 05s", with the days as hours
class TimeFormatterTrueHourMinSecs : public Zorv::Timing::TimerDisplayFormatter {
 public:
  static void Describe(engine::TypeOf<TimeFormatterTrueHourMinSecs>& type) {
    type.Base<TimerDisplayFormatter>().Field("showAsHMS", &TimeFormatterTrueHourMinSecs::showAsHMS);
  }

 private:
  // Private here but public in the base class, through which callers reach it.
  std::string FormatDisplayStringFromTimespan(TimeSpan span) const override {
    // The cast cuts the total: 30 hours and 5 minutes are 30.08 hours, so 30. D2 is a minimum
    // width, so 100 hours keep their three digits.
    return Format(showAsHMS ? "{0:D2}h {1:D2}m {2:D2}s" : "{0:D2}:{1:D2}:{2:D2}", static_cast<int>(span.TotalHours()),
                  span.Minutes(), span.Seconds());
  }

  bool showAsHMS = false;
};
static const engine::Registered<TimeFormatterTrueHourMinSecs> trueHourMinSecs;

}  // namespace Gameplay::Events
