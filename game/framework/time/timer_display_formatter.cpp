/*
 * Turns a time span into display text in four fixed styles, each a component class that overrides
 * one virtual method, so a screen needs to know only the base. The methods keep no state: they
 * pick a pattern by the size of the span and fill in its parts. Each concrete class names
 * TimerDisplayFormatter as its base in Describe and has a static Registered object, which is how
 * it joins the type registry.
 */
#include "game/framework/time/timer_display_formatter.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"

namespace Zorv::Timing {

using engine::Format;

void TimerDisplayFormatter::Describe(engine::TypeOf<TimerDisplayFormatter>& type) { type.Base<engine::Component>(); }

std::string TimerDisplayFormatterHourMinuteInitials::FormatDisplayStringFromTimespan(engine::TimeSpan span) const {
  // Days are tested first because Hours() leaves them out: 2 days and 5 minutes has 0 hours and
  // would otherwise read "5m 0s".
  if (span.Days() >= 1) return Format("{0}d {1}h", span.Days(), span.Hours());
  if (span.Hours() < 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
  return Format("{0}h {1}m", span.Hours(), span.Minutes());
}

void TimerDisplayFormatterHourMinuteInitials::Describe(engine::TypeOf<TimerDisplayFormatterHourMinuteInitials>& type) {
  type.Base<TimerDisplayFormatter>();
}
static const engine::Registered<TimerDisplayFormatterHourMinuteInitials> registeredHourMinuteInitials;

std::string TimerDisplayFormatterHoursMinutesSeconds::FormatDisplayStringFromTimespan(engine::TimeSpan span) const {
  // The backslashes make the colons literal text in the pattern. 1 day and 2 hours reads
  // "02:00:00".
  return span.ToString(R"(hh\:mm\:ss)");
}

void TimerDisplayFormatterHoursMinutesSeconds::Describe(
    engine::TypeOf<TimerDisplayFormatterHoursMinutesSeconds>& type) {
  type.Base<TimerDisplayFormatter>();
}
static const engine::Registered<TimerDisplayFormatterHoursMinutesSeconds> registeredHoursMinutesSeconds;

std::string TimerDisplayFormatterTwoUnitsWithInitials::FormatDisplayStringFromTimespan(engine::TimeSpan span) const {
  if (span.Days() >= 1) return Format("{0}D {1}H", span.Days(), span.Hours());
  if (span.Hours() >= 1) return Format("{0:D2}:{1:D2}", span.Hours(), span.Minutes());
  return Format("{0:D2}:{1:D2}", span.Minutes(), span.Seconds());
}

void TimerDisplayFormatterTwoUnitsWithInitials::Describe(
    engine::TypeOf<TimerDisplayFormatterTwoUnitsWithInitials>& type) {
  type.Base<TimerDisplayFormatter>();
}
static const engine::Registered<TimerDisplayFormatterTwoUnitsWithInitials> registeredTwoUnitsWithInitials;

std::string TimerDisplayFormatterPlusTimeWithColons::FormatDisplayStringFromTimespan(engine::TimeSpan span) const {
  // TotalHours() counts days as hours, so 1 day and 5 minutes reads "+00:05:00"; a test of Hours()
  // would drop the hour field and give "+05:00".
  if (span.TotalHours() >= 1) return Format("+{0:D2}:{1:D2}:{2:D2}", span.Hours(), span.Minutes(), span.Seconds());
  return Format("+{0:D2}:{1:D2}", span.Minutes(), span.Seconds());
}

void TimerDisplayFormatterPlusTimeWithColons::Describe(engine::TypeOf<TimerDisplayFormatterPlusTimeWithColons>& type) {
  type.Base<TimerDisplayFormatter>();
}
static const engine::Registered<TimerDisplayFormatterPlusTimeWithColons> registeredPlusTimeWithColons;

}  // namespace Zorv::Timing
