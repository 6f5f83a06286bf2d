/*
 * Turns tick counts into calendar fields and text and back. The ticks are the only stored reading:
 * year, month and day are worked out from them through std::chrono at each call. Arithmetic ends
 * in FromTicks, which throws outside the calendar, while a change of zone is clamped to its ends.
 * Local time depends on the zone the Clock holds at the moment of the call, so the same date can
 * convert differently after SetZone.
 */
#include "engine/time/date_time.h"

#include <algorithm>
#include <chrono>

#include "engine/base/errors.h"
#include "engine/time/clock.h"
#include "engine/time/time_text.h"

namespace engine {
namespace {

namespace chrono = std::chrono;

constexpr int kLastYear = 9999;
constexpr chrono::sys_days kFirstDay = chrono::year(1) / 1 / 1;

// Counts whole days from 1 January of year 1. The fields aren't checked here, so callers must pass
// a real date.
constexpr int64_t TicksAtMidnight(int year, int month, int day) {
  return (chrono::sys_days(chrono::year(year) / month / day) - kFirstDay).count() * TimeSpan::kTicksPerDay;
}

constexpr int64_t kLastTick = TicksAtMidnight(kLastYear + 1, 1, 1) - 1;

[[noreturn]] void ThrowOutOfRange() { throw Error("The date lies outside the years 1 to 9999."); }

chrono::year_month_day CalendarDay(int64_t ticks) { return kFirstDay + chrono::days(ticks / TimeSpan::kTicksPerDay); }

bool Within(int value, int lowest, int highest) { return value >= lowest && value <= highest; }

// The month is tested before the day, because DaysInMonth throws on a month outside 1 to 12.
bool IsInCalendar(int year, int month, int day, int hour, int minute, int second) {
  return Within(year, 1, kLastYear) && Within(month, 1, 12) && Within(day, 1, DateTime::DaysInMonth(year, month)) &&
         Within(hour, 0, 23) && Within(minute, 0, 59) && Within(second, 0, 59);
}

// A change of zone stops at the calendar's ends, so that "never" and "always" survive it.
DateTime Shifted(DateTime date, TimeSpan offset, DateTimeKind kind) {
  return DateTime::FromTicks(std::clamp<int64_t>(date.Ticks() + offset.Ticks(), 0, kLastTick), kind);
}

// The offset depends on the UTC moment, which itself depends on the offset. Taking off the
// standard offset alone breaks the circle: 14:00 in a zone of +1 asks for the offset at 13:00 UTC.
TimeSpan OffsetOfLocal(DateTime local) {
  return Clock::UtcOffsetAt(Shifted(local, -Clock::Zone().standardOffset, DateTimeKind::Utc));
}

std::string ZoneDesignator(DateTime date) {
  if (date.Kind() == DateTimeKind::Unspecified) return "";
  if (date.Kind() == DateTimeKind::Utc) return "Z";
  const TimeSpan offset = OffsetOfLocal(date);
  // A span's pattern shows no sign, so the sign goes in as a plain character.
  return offset.ToString(offset < TimeSpan::Zero() ? "-hh:mm" : "+hh:mm");
}

std::optional<TimeSpan> ReadZoneOffset(detail::TimeReader& reader) {
  if (reader.Skip('Z')) return TimeSpan::Zero();
  const bool west = reader.Skip('-');
  if (!west && !reader.Skip('+')) return std::nullopt;
  // Read in its own statement, because the order in which arguments are evaluated isn't fixed and
  // the hours must be taken before the colon.
  const int hours = reader.Number(2, 2);
  reader.Skip(':');
  const TimeSpan offset(hours, reader.Number(2, 2), 0);
  return west ? -offset : offset;
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : kind(kind) {
  if (!IsInCalendar(year, month, day, hour, minute, second)) {
    using std::to_string;
    throw Error("The calendar has no " + to_string(year) + "-" + to_string(month) + "-" + to_string(day) + " " +
                to_string(hour) + ":" + to_string(minute) + ":" + to_string(second) + ".");
  }
  ticks = TicksAtMidnight(year, month, day) + TimeSpan(hour, minute, second).Ticks();
}

DateTime DateTime::FromTicks(int64_t ticks, DateTimeKind kind) {
  if (ticks < 0 || ticks > kLastTick) ThrowOutOfRange();
  DateTime date;
  date.ticks = ticks;
  date.kind = kind;
  return date;
}

DateTime DateTime::MaxValue() { return FromTicks(kLastTick); }

DateTime DateTime::UnixEpoch() { return FromTicks(TicksAtMidnight(1970, 1, 1), DateTimeKind::Utc); }

int DateTime::DaysInMonth(int year, int month) {
  if (!Within(month, 1, 12)) throw Error("The calendar has no month " + std::to_string(month) + ".");
  return static_cast<int>(unsigned{(chrono::year(year) / month / chrono::last).day()});
}

DateTime DateTime::Parse(std::string_view text) {
  if (const auto date = TryParse(text)) return *date;
  throw Error("\"" + std::string(text) + "\" is not a date.");
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
  detail::TimeReader reader(text);
  const int year = reader.Number(4, 4);
  reader.Expect('-');
  const int month = reader.Number(2, 2);
  reader.Expect('-');
  const int day = reader.Number(2, 2);
  int hour = 0;
  int minute = 0;
  int second = 0;
  int64_t fraction = 0;
  std::optional<TimeSpan> offset;
  if (reader.Skip('T') || reader.Skip(' ')) {
    hour = reader.Number(2, 2);
    reader.Expect(':');
    minute = reader.Number(2, 2);
    if (reader.Skip(':')) {
      second = reader.Number(2, 2);
      fraction = reader.Fraction();
    }
    // Reached only after a time of day, so "2024-03-05Z" leaves the Z unread and fails.
    offset = ReadZoneOffset(reader);
  }
  // The reader goes on after a failure, so no field counts before this test. It also keeps bad
  // fields from the constructor, which would throw.
  if (!reader.ReadAll() || !IsInCalendar(year, month, day, hour, minute, second)) return std::nullopt;

  const DateTime date = DateTime(year, month, day, hour, minute, second) + TimeSpan::FromTicks(fraction);
  if (!offset) return date;
  if (std::abs(offset->TotalHours()) > 14) return std::nullopt;
  return Shifted(date, -*offset, DateTimeKind::Utc);
}

int DateTime::Year() const { return int{CalendarDay(ticks).year()}; }
int DateTime::Month() const { return static_cast<int>(unsigned{CalendarDay(ticks).month()}); }
int DateTime::Day() const { return static_cast<int>(unsigned{CalendarDay(ticks).day()}); }

// Widened before the multiplication, which could overflow an int.
DateTime DateTime::AddYears(int years) const { return AddMonths(int64_t{years} * 12); }

DateTime DateTime::AddMonths(int64_t months) const {
  // Months counted from year 0: January 2024 is 2024 * 12 = 24288, and dividing by 12 gives year
  // and month back.
  const int now = Year() * 12 + Month() - 1;
  // Compared without adding, so a huge count can't overflow. The lowest month allowed is 12,
  // January of year 1.
  if (months < 12 - now || months >= (kLastYear + 1) * 12 - now) ThrowOutOfRange();
  const int then = now + static_cast<int>(months);
  const int year = then / 12;
  const int month = then % 12 + 1;
  return FromTicks(TicksAtMidnight(year, month, std::min(Day(), DaysInMonth(year, month))), kind) + TimeOfDay();
}

DateTime DateTime::ToUniversalTime() const {
  return kind == DateTimeKind::Utc ? *this : Shifted(*this, -OffsetOfLocal(*this), DateTimeKind::Utc);
}

DateTime DateTime::ToLocalTime() const {
  return kind == DateTimeKind::Local ? *this : Shifted(*this, Clock::UtcOffsetAt(*this), DateTimeKind::Local);
}

std::string DateTime::ToString(std::string_view format) const {
  if (format == "o") return ToString("yyyy-MM-ddTHH:mm:ss.fffffff") + ZoneDesignator(*this);
  return detail::WritePattern(format, ticks, "yMdHms", [&](char letter, int count) {
    switch (letter) {
      case 'y':
        return count <= 2 ? Year() % 100 : Year();
      case 'M':
        return Month();
      case 'd':
        return Day();
      case 'H':
        return Hour();
      case 'm':
        return Minute();
      // Only s is left: WritePattern passes on just the letters named above and handles f itself.
      default:
        return Second();
    }
  });
}

}  // namespace engine
