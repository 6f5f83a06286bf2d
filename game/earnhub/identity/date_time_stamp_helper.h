// Moments as whole seconds since 1970, as the hub stores them.
#pragma once

#include <cstdint>

#include "engine/time/date_time.h"

namespace Zorv::EarningHub::DateTimeStampHelper {

// All cut towards zero.
inline std::int64_t TimeSpanToUnixEpoch(engine::TimeSpan span) {
  return static_cast<std::int64_t>(span.Ticks() / engine::TimeSpan::kTicksPerSecond);
}
inline std::int64_t AddTimeSpan(std::int64_t timeStamp, engine::TimeSpan span) {
  return timeStamp + TimeSpanToUnixEpoch(span);
}
inline std::int64_t SubtractTimeSpan(std::int64_t timeStamp, engine::TimeSpan span) {
  return timeStamp - TimeSpanToUnixEpoch(span);
}
inline std::int64_t ToUnixEpoch(const engine::DateTime& dateTime) {
  return TimeSpanToUnixEpoch(dateTime.ToUniversalTime() - engine::DateTime::UnixEpoch());
}
// In UTC.
inline engine::DateTime ParseUnixTimestampUtc(std::int64_t timeStamp) {
  return engine::DateTime::UnixEpoch().AddSeconds(static_cast<double>(timeStamp));
}

}  // namespace Zorv::EarningHub::DateTimeStampHelper
