// The frame-time filter, Unix time, and times of day.
#pragma once

#include <cstdint>

#include "engine/time/date_time.h"

namespace Zorv::Timing::TimeHelper {

inline constexpr int TotalFrameDeltaTimeRecoveryFromSceneLoad = 2;

// The frame's seconds. In the three frames after a scene load or a focus change, more than 0.2 count as none.
float GetDeltaTimeButIgnoreIncreasedTimeFromSceneLoad(bool useUnscaledTime);

// Both ends count. The range may wrap past midnight; equal ends cover the whole day.
bool GetIsInBetween(engine::DateTime dateTime, engine::TimeSpan start, engine::TimeSpan end);

inline engine::DateTime UnixEpochDateTime() { return {1970, 1, 1}; }
int GetCurrentUnixTime();
// The date's kind isn't looked at. Dates after January 2038 don't fit and give the largest number.
int ConvertToUnixTime(engine::DateTime date);
engine::DateTime GetDateTimeFromUnixTime(int seconds);
// From 0 to 1; 0 when start and end are the same.
float InverseLerpUnixTime(std::int64_t start, std::int64_t end, std::int64_t current);

}  // namespace Zorv::Timing::TimeHelper
