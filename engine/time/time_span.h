// A length of time, counted in steps of 100 ns.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Whatever would leave the range of 64-bit ticks (some 29,000 years either way) is an error.
class TimeSpan {
 public:
  static constexpr int64_t kTicksPerMillisecond = 10'000;
  static constexpr int64_t kTicksPerSecond = 1000 * kTicksPerMillisecond;
  static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;

  constexpr TimeSpan() = default;
  // A component may be negative or beyond its usual range: 90 minutes are fine.
  TimeSpan(int hours, int minutes, int seconds);
  TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0);

  static constexpr TimeSpan Zero() { return {}; }
  static constexpr TimeSpan FromTicks(int64_t ticks) {
    TimeSpan span;
    span.ticks = ticks;
    return span;
  }
  // These round to the nearest tick.
  static TimeSpan FromMilliseconds(double milliseconds);
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMinutes(double minutes);
  static TimeSpan FromHours(double hours);
  static TimeSpan FromDays(double days);

  // Reads the constant form, "[-][d.]hh:mm:ss[.fffffff]". Parse throws where TryParse gives none.
  static TimeSpan Parse(std::string_view text);
  static std::optional<TimeSpan> TryParse(std::string_view text);

  constexpr int64_t Ticks() const { return ticks; }

  // The components; those of a negative span are negative or 0.
  constexpr int Days() const { return static_cast<int>(ticks / kTicksPerDay); }
  constexpr int Hours() const { return static_cast<int>(ticks / kTicksPerHour % 24); }
  constexpr int Minutes() const { return static_cast<int>(ticks / kTicksPerMinute % 60); }
  constexpr int Seconds() const { return static_cast<int>(ticks / kTicksPerSecond % 60); }
  constexpr int Milliseconds() const { return static_cast<int>(ticks / kTicksPerMillisecond % 1000); }

  constexpr double TotalDays() const { return static_cast<double>(ticks) / kTicksPerDay; }
  constexpr double TotalHours() const { return static_cast<double>(ticks) / kTicksPerHour; }
  constexpr double TotalMinutes() const { return static_cast<double>(ticks) / kTicksPerMinute; }
  constexpr double TotalSeconds() const { return static_cast<double>(ticks) / kTicksPerSecond; }
  constexpr double TotalMilliseconds() const { return static_cast<double>(ticks) / kTicksPerMillisecond; }

  // "c" is the constant form. Any other format is a pattern of d, h, m, s and f, as in "hh\:mm\:ss", "ffffff" or
  // "%h"; a pattern shows no sign.
  std::string ToString(std::string_view format = "c") const;

  TimeSpan operator+(TimeSpan other) const;
  TimeSpan operator-(TimeSpan other) const;
  TimeSpan operator-() const { return Zero() - *this; }
  TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  constexpr auto operator<=>(const TimeSpan&) const = default;

 private:
  int64_t ticks = 0;
};

}  // namespace engine
