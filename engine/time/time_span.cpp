/*
 * Builds spans from components, from fractional units and from text, and writes them back. All of
 * it works on one signed tick count, and a result that doesn't fit in 64 bits throws, or gives
 * none in TryParse. Reading and writing lean on TimeReader and WritePattern, which leave the sign
 * of a span aside, so it is handled here.
 */
#include "engine/time/time_span.h"

#include <cmath>

#include "engine/base/errors.h"
#include "engine/time/time_text.h"

namespace engine {
namespace {

[[noreturn]] void ThrowTooLong() { throw Error("The time span is too long."); }

TimeSpan FromUnits(double units, int64_t ticksPerUnit) {
  const double ticks = units * static_cast<double>(ticksPerUnit);
  // Written as a negation so that NaN, for which the comparison is false, throws too. 2 to the
  // 63rd itself is out, being one more than the greatest tick count.
  if (!(std::abs(ticks) < 0x1p63)) ThrowTooLong();
  return TimeSpan::FromTicks(std::llround(ticks));
}

// The 64-bit days carry the whole sum into 64 bits; INT32_MAX days times 24 wouldn't fit in an
// int.
int64_t WholeSeconds(int64_t days, int hours, int minutes, int seconds) {
  return ((days * 24 + hours) * 60 + minutes) * 60 + seconds;
}

}  // namespace

TimeSpan::TimeSpan(int hours, int minutes, int seconds) : TimeSpan(0, hours, minutes, seconds) {}

TimeSpan::TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds) {
  const int64_t total = WholeSeconds(days, hours, minutes, seconds) * 1000 + milliseconds;
  if (__builtin_mul_overflow(total, kTicksPerMillisecond, &ticks)) ThrowTooLong();
}

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return FromUnits(milliseconds, kTicksPerMillisecond); }
TimeSpan TimeSpan::FromSeconds(double seconds) { return FromUnits(seconds, kTicksPerSecond); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return FromUnits(minutes, kTicksPerMinute); }
TimeSpan TimeSpan::FromHours(double hours) { return FromUnits(hours, kTicksPerHour); }
TimeSpan TimeSpan::FromDays(double days) { return FromUnits(days, kTicksPerDay); }

TimeSpan TimeSpan::Parse(std::string_view text) {
  if (const auto span = TryParse(text)) return *span;
  throw Error("\"" + std::string(text) + "\" is not a time span.");
}

std::optional<TimeSpan> TimeSpan::TryParse(std::string_view text) {
  detail::TimeReader reader(text);
  const int sign = reader.Skip('-') ? -1 : 1;
  int days = 0;
  // Days or hours: only the point after it tells. In "12.01:02:03" the 12 moves to the days.
  int hours = reader.Number(1, 8);
  if (reader.Skip('.')) {
    days = hours;
    hours = reader.Number(1, 2);
  }
  reader.Expect(':');
  const int minutes = reader.Number(1, 2);
  reader.Expect(':');
  const int seconds = reader.Number(1, 2);
  const int64_t fraction = reader.Fraction();
  if (!reader.ReadAll() || hours > 23 || minutes > 59 || seconds > 59) return std::nullopt;

  int64_t total = 0;
  // The sign goes onto each part before they are joined, since the lowest tick count has no
  // positive counterpart to negate.
  if (__builtin_mul_overflow(sign * WholeSeconds(days, hours, minutes, seconds), kTicksPerSecond, &total) ||
      __builtin_add_overflow(total, sign * fraction, &total)) {
    return std::nullopt;
  }
  return FromTicks(total);
}

std::string TimeSpan::ToString(std::string_view format) const {
  if (format == "c" || format.empty()) {
    // Taken from the ticks, as -1 tick has no component that shows it.
    std::string text = ticks < 0 ? "-" : "";
    if (Days() != 0) text += ToString("d.");
    return text + ToString(ticks % kTicksPerSecond == 0 ? "hh:mm:ss" : "hh:mm:ss.fffffff");
  }
  return detail::WritePattern(format, ticks, "dhms", [&](char letter, int /*count*/) {
    const int value = letter == 'd' ? Days() : letter == 'h' ? Hours() : letter == 'm' ? Minutes() : Seconds();
    return std::abs(value);
  });
}

TimeSpan TimeSpan::operator+(TimeSpan other) const {
  TimeSpan sum;
  if (__builtin_add_overflow(ticks, other.ticks, &sum.ticks)) ThrowTooLong();
  return sum;
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
  TimeSpan difference;
  if (__builtin_sub_overflow(ticks, other.ticks, &difference.ticks)) ThrowTooLong();
  return difference;
}

}  // namespace engine
