// Tells the whole game how long the player was away, on a clock that the player can't set.
#pragma once

#include "engine/base/event.h"
#include "engine/time/time.h"

namespace Zorv::Timing {

class IdleTimeManager {
 public:
  // With the whole seconds of every absence: on each return, and in a run's first frame.
  static inline engine::StaticEvent<int> RecoverFromIdleAppStartOrPauseAction;

  // For handlers that ask for the default. Without an override or a settings asset it is an error.
  static int MinIdleTime();
  static void EnableOverrideMinIdleTime(int seconds);
  static void DisableOverrideMinIdleTime();

  static engine::DateTime GetTrustedDateTimeNow() { return engine::Time::TrustedLocalNow(); }
  // Whoever saves a date of this clock saves the offset too, and compares it with the clock of that offset: otherwise a
  // flight to the west makes a wait longer, and whoever sets the phone's zone ends it.
  static int UtcOffsetNow();
  static engine::DateTime GetTrustedDateTimeNow(int utcOffset) {
    return engine::Time::TrustedUtcNow().AddSeconds(utcOffset);
  }
};

// An absence that somebody keeps for later.
class IdleTimeInfo {
 public:
  IdleTimeInfo() = default;
  explicit IdleTimeInfo(int timeAwayInSeconds) : timeAwayInSeconds(timeAwayInSeconds) {}

  engine::DateTime ProcessedAtTime() const { return processedAtTime; }
  int TimeAwayInSeconds() const { return timeAwayInSeconds; }
  int TimeSinceProcessedInSeconds() const;
  // The midnights within that many seconds before now.
  int CalendarDaysAway() const;

  void ResetTimeAway() { *this = IdleTimeInfo(); }
  void IncrementTimeAway(int seconds) { timeAwayInSeconds += seconds; }

 private:
  engine::DateTime processedAtTime = IdleTimeManager::GetTrustedDateTimeNow();
  int timeAwayInSeconds = 0;
};

}  // namespace Zorv::Timing
