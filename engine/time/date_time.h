// A date and time of day, counted in steps of 100 ns from the year 1.
#pragma once

#include "engine/time/time_span.h"

namespace engine {

enum class DateTimeKind : uint8_t { Unspecified, Utc, Local };

// Whatever would leave the years 1 to 9999 is an error. Comparing and subtracting don't look at the kind.
class DateTime {
 public:
  constexpr DateTime() = default;
  // What the calendar doesn't have (31 February, hour 24) is an error.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           DateTimeKind kind = DateTimeKind::Unspecified);

  static DateTime FromTicks(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
  static constexpr DateTime MinValue() { return {}; }
  static DateTime MaxValue();
  static DateTime UnixEpoch();
  static int DaysInMonth(int year, int month);

  // Reads ISO 8601: "2024-03-05", then optionally "T14:07", ":09", ".75" and a zone. With a zone ("Z", "+01:00") the
  // result is that moment in UTC, without one it is of unspecified kind. Parse throws where TryParse gives none.
  static DateTime Parse(std::string_view text);
  static std::optional<DateTime> TryParse(std::string_view text);

  constexpr int64_t Ticks() const { return ticks; }
  constexpr DateTimeKind Kind() const { return kind; }
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int Millisecond() const { return TimeOfDay().Milliseconds(); }
  TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(ticks % TimeSpan::kTicksPerDay); }
  // The midnight at which this day began.
  DateTime Date() const { return *this - TimeOfDay(); }

  // A day that the new month lacks becomes its last.
  DateTime AddYears(int years) const;
  DateTime AddMonths(int64_t months) const;
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMilliseconds(double milliseconds) const { return *this + TimeSpan::FromMilliseconds(milliseconds); }

  // The same reading under another kind.
  DateTime WithKind(DateTimeKind newKind) const { return FromTicks(ticks, newKind); }
  // The same moment, by the clock's zone. A date of unspecified kind is taken to be of the other kind.
  DateTime ToUniversalTime() const;
  DateTime ToLocalTime() const;

  // "o" is ISO 8601 with seven decimals and the kind's zone. Any other format is a pattern of y, M, d, H, m, s and f,
  // as in "yyyy-MM-dd".
  std::string ToString(std::string_view format = "o") const;
  static constexpr std::string_view kBritishGeneralFormat = "dd/MM/yyyy HH:mm:ss";

  DateTime operator+(TimeSpan span) const { return FromTicks((TimeSpan::FromTicks(ticks) + span).Ticks(), kind); }
  DateTime operator-(TimeSpan span) const { return *this + -span; }
  DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
  constexpr TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(ticks - other.ticks); }
  constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
  constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

 private:
  int64_t ticks = 0;
  DateTimeKind kind = DateTimeKind::Unspecified;
};

}  // namespace engine
