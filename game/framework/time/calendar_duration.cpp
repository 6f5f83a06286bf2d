/*
 * Splits a time span into calendar units, joins the units into a span again, and reads them from
 * text. Splitting and joining need the same start date, since months and years differ in length:
 * one month is 31 days from 1 January 2025 but 28 from 1 February. Counts are unsigned, so a
 * negative span is cut to zero before it is split. Code that works by unit reaches the fields
 * through FieldOf.
 */
#include "game/framework/time/calendar_duration.h"

#include <array>
#include <utility>

#include "engine/base/errors.h"
#include "engine/text/format.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Zorv::Timing {
namespace {

using Count = CalendarDuration::Count;

// The digits after the point, with halves rounded to even.
Count MillisecondsOf(std::string fraction) {
  // Pads to at least four digits and never shortens, so that three digits and the rounding digit
  // can be read below. "5" becomes "5000", which is 500 ms, and an empty fraction gives 0.
  fraction.resize(std::max<std::size_t>(fraction.size(), 4), '0');
  const Count whole = CalendarDuration::ParseUint(fraction.substr(0, 3));
  // An exact half is a 5 with nothing but zeros after it. It goes to the even neighbour: 0.0025
  // stays at 2 and 0.0035 becomes 4, while 0.00251 is more than a half and becomes 3.
  const bool isHalf = fraction[3] == '5' && fraction.find_first_not_of('0', 4) == std::string::npos;
  return whole + (isHalf ? whole % 2 : fraction[3] >= '5');
}

// Moves the date on in steps of so many months for as long as it doesn't pass the end, and counts the steps.
Count StepWhileItFits(engine::DateTime& date, int months, engine::DateTime end) {
  Count steps = 0;
  for (; date.AddMonths(months) <= end; ++steps) date = date.AddMonths(months);
  return steps;
}

}  // namespace

CalendarDuration::CalendarDuration(Count years, Count months, Count weeks, Count days, Count hours, Count minutes,
                                   Count seconds, Count milliseconds, bool useUtc)
    : years(years),
      months(months),
      weeks(weeks),
      days(days),
      hours(hours),
      minutes(minutes),
      seconds(seconds),
      milliseconds(milliseconds),
      useUtc(useUtc) {}

CalendarDuration::CalendarDuration(TimeUnit unit, Count value, bool useUtc) : useUtc(useUtc) {
  this->*FieldOf(unit) = value;
}

CalendarDuration CalendarDuration::FromDateAndSpan(engine::DateTime start, engine::TimeSpan span) {
  const engine::DateTime end = start + std::max(span, engine::TimeSpan::Zero());
  // Each call moves start forward, so the months count from where the years ended and the rest
  // from where the months ended. From 1 January 2024, 407 days give one year of 366 days, one
  // month of 31, and 10 days, which are 1 week and 3 days.
  const Count years = StepWhileItFits(start, 12, end);
  const Count months = StepWhileItFits(start, 1, end);
  const engine::TimeSpan rest = end - start;
  return CalendarDuration(years, months, rest.Days() / 7, rest.Days() % 7, rest.Hours(), rest.Minutes(), rest.Seconds(),
                          rest.Milliseconds());
}

CalendarDuration CalendarDuration::FromNowAndSpan(engine::TimeSpan span, bool useUtc) {
  CalendarDuration duration = FromDateAndSpan(useUtc ? engine::Time::UtcNow() : engine::Time::LocalNow(), span);
  duration.useUtc = useUtc;
  return duration;
}

CalendarDuration CalendarDuration::FromIso8601(std::string_view iso8601) {
  if (!iso8601.starts_with('P')) throw engine::Error("Invalid ISO 8601 duration string: " + std::string(iso8601));
  // Every part may be absent, so a bare "P" is the zero duration. An M before the T means months
  // and one after it minutes, and only seconds take a fraction. The test for the P above comes
  // before the upper-casing, so a small p is refused while small unit letters pass.
  static const engine::Regex kPattern(R"(^P(?:([0-9]+)Y)?(?:([0-9]+)M)?(?:([0-9]+)W)?(?:([0-9]+)D)?)"
                                      R"((?:T(?:([0-9]+)H)?(?:([0-9]+)M)?(?:([0-9]+)(?:\.([0-9]+))?S)?)?\z)");
  const auto match = kPattern.FirstMatch(engine::ToUpper(iso8601));
  if (!match) throw engine::Error("Invalid ISO 8601 duration format: " + std::string(iso8601));

  // Group 0 is the first pair of capturing brackets, the years, and not the whole match.
  const auto count = [&](std::size_t group) { return ParseUint(match->groups.at(group)); };
  return {count(0), count(1), count(2), count(3), count(4), count(5), count(6), MillisecondsOf(match->groups.at(7))};
}

Count CalendarDuration::ParseUint(std::string_view text) {
  const std::int64_t number = engine::ParseInt64(text).value_or(0);
  // A number outside the range of Count becomes 0 instead of wrapping: 4294967297 would otherwise
  // turn into 1.
  return std::in_range<Count>(number) ? static_cast<Count>(number) : 0;
}

engine::DateTime CalendarDuration::DateTimeNow() const {
  return useUtc ? engine::Time::UtcNow() : engine::Time::LocalNow();
}

engine::TimeSpan CalendarDuration::ToTimeSpan(engine::DateTime start) const {
  // The largest units go first, since the length of a month depends on the date reached so far.
  // The 64-bit 12 and the floating-point 7.0 keep large counts of years and weeks from wrapping in
  // 32 bits.
  const engine::DateTime end = start.AddMonths(std::int64_t{12} * years)
                                   .AddMonths(months)
                                   .AddDays(days + 7.0 * weeks)
                                   .AddHours(hours)
                                   .AddMinutes(minutes)
                                   .AddSeconds(seconds)
                                   .AddMilliseconds(milliseconds);
  return end - start;
}

CalendarDuration::UnitValue CalendarDuration::GetHighestTimeUnitAndValue() const {
  using enum TimeUnit;
  for (const TimeUnit unit : {Year, Month, Week, Day, Hour, Minute, Second}) {
    if (const Count value = this->*FieldOf(unit); value != 0) return {unit, value};
  }
  return {Millisecond, milliseconds};
}

std::string CalendarDuration::ToString() const {
  return engine::FormatInvariant("{0}y {1}m {2}w {3}d {4}h {5}m {6}s {7}ms", years, months, weeks, days, hours, minutes,
                                 seconds, milliseconds);
}

Count CalendarDuration::* CalendarDuration::FieldOf(TimeUnit unit) {
  // The numeric value of the unit is the index, so this order must match that of TimeUnit, from
  // the millisecond up to the year. A value past the end makes at() throw.
  static constexpr std::array kFields = {&CalendarDuration::milliseconds, &CalendarDuration::seconds,
                                         &CalendarDuration::minutes,      &CalendarDuration::hours,
                                         &CalendarDuration::days,         &CalendarDuration::weeks,
                                         &CalendarDuration::months,       &CalendarDuration::years};
  return kFields.at(static_cast<std::size_t>(unit));
}

void CalendarDuration::Describe(engine::TypeOf<CalendarDuration>& type) {
  type.Field("years", &CalendarDuration::years)
      .Field("months", &CalendarDuration::months)
      .Field("weeks", &CalendarDuration::weeks)
      .Field("days", &CalendarDuration::days)
      .Field("hours", &CalendarDuration::hours)
      .Field("minutes", &CalendarDuration::minutes)
      .Field("seconds", &CalendarDuration::seconds)
      .Field("milliseconds", &CalendarDuration::milliseconds)
      .Field("useUtc", &CalendarDuration::useUtc);
}

}  // namespace Zorv::Timing
