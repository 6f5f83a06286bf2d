// Waits and days whose phone has a wrong date for a while.
#include "game/save/timers/saved_end.h"

#include "engine/time/time.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using engine::Clock;
using engine::DateTime;
using engine::Time;
using engine::TimeSpan;

const TimeSpan kHour = TimeSpan::FromHours(1);
const TimeSpan kDay = TimeSpan::FromDays(1);

class SavedEndTest : public GameFixture {
 protected:
  SavedEndTest() { Start(); }

  // Moves the date while the game is closed, so the leap is first noticed after the start.
  void RestartDaysLater(int days) {
    CloseAndReopen();
    Clock::SetUtc(Time::TrustedUtcNow().AddDays(days));
    Start();
  }

  // The end is passed by value, so nothing is written back. A test that wants the result to last
  // has to keep it itself. `now` must come from the clock that the end was made with.
  static double HoursLeft(DateTime end, TimeSpan longest, DateTime now = Time::TrustedUtcNow()) {
    return (SavedEnd(end, longest, now) - now).TotalHours();
  }
};

// 120 days stay below the 400 that count as a leap, so they pass as an absence, and the wait ended
// 2879 hours ago. The 60 days forward are as few, but they lead back past the date that was left,
// after a clock more than 30 days behind, and so count as a correction.
TEST_F(SavedEndTest, AWaitOutlivesALeapOfTheDateButNoAbsence) {
  struct Case {
    const char* date;
    std::vector<int> days;
    double hoursLeft;
  };
  const Case cases[] = {
      {"right", {}, 1},
      {"right, after four months' absence", {120}, -120 * 24 + 1},
      {"three years ahead", {1100}, 1},
      {"three years behind", {-1100}, 1},
      {"three years behind, then right", {-1100, 1100}, 1},
      {"two months behind, then right", {-60, 60}, 1},
  };
  for (const auto& [date, days, hoursLeft] : cases) {
    SCOPED_TRACE(date);
    Step(1, 60);
    CloseAndReopen();
    Start();
    // The cases share one game, and each begins at the date where the one before ended.
    DateTime end = Time::TrustedUtcNow() + kHour;
    for (const int leap : days) {
      RestartDaysLater(leap);
      // Keeps each result as a caller would. In the last case the end goes back 60 days with the
      // first leap and forward 60 with the second.
      end = SavedEnd(end, kHour, Time::TrustedUtcNow());
    }
    EXPECT_NEAR(HoursLeft(end, kHour), hoursLeft, 0.1);
  }
}

// The end wasn't moved back with the first leap, so it mustn't move forward with the second. It
// lies 1100 days beyond the date that the second leap began from, far more than an hour, and is
// left alone.
TEST_F(SavedEndTest, WhatWasReadByNobodyMeanwhileKeepsItsOwnDate) {
  const DateTime end = Time::TrustedUtcNow() + kHour;
  RestartDaysLater(-1100);
  Step(1, 60);
  RestartDaysLater(1100);
  EXPECT_NEAR(HoursLeft(end, kHour), 1, 0.1);
}

// Two days back is a leap, but two days forward is not, so the first one stays on record. The new
// end lies about an hour after the date that was left then, like that of a wait that ran at the
// time. Without the check for waits begun since, it would move two days back and be over at once.
TEST_F(SavedEndTest, ADateThatComesAgainEndsNoNewWait) {
  Step(1, 60);
  RestartDaysLater(-2);
  Step();
  RestartDaysLater(2);
  const DateTime end = Time::TrustedUtcNow() + kHour;
  EXPECT_NEAR(HoursLeft(end, kHour), 1, 0.1);
}

// The device's clock leaps without the trusted one when the player sets it.
TEST_F(SavedEndTest, EachClockHasItsOwnLeaps) {
  DateTime byDevice = Time::LocalNow() + kHour;
  const DateTime byTrusted = Time::TrustedLocalNow() + kHour;
  Leave(0);
  Clock::ShiftDeviceClock(TimeSpan::FromDays(1100));
  Step();
  EXPECT_NEAR(HoursLeft(byDevice, kHour, Time::LocalNow()), 1, 0.1);
  // The device's clock is now 1100 days away from this `now`, too far for a time zone, so its leap
  // isn't applied to an end made by the trusted one.
  EXPECT_NEAR(HoursLeft(byTrusted, kHour, Time::TrustedLocalNow()), 1, 0.1);
}

// A start is judged by its end: begun 5 hours ago, the day has 19 left. The end moves with the
// leap, and 24 hours before it is again 5 hours ago. SavedStart writes that back, so the second
// leap sets out from the moved start.
TEST_F(SavedEndTest, ADayThatHasBegunGoesOn) {
  Serialization::SerializableDateTime start(Time::TrustedUtcNow() - TimeSpan::FromHours(5));
  RestartDaysLater(-1100);
  EXPECT_NEAR((Time::TrustedUtcNow() - SavedStart(start, Time::TrustedUtcNow(), kDay)).TotalHours(), 5, 0.1);
  Step(1, 60);
  RestartDaysLater(1100);
  EXPECT_NEAR((Time::TrustedUtcNow() - SavedStart(start, Time::TrustedUtcNow(), kDay)).TotalHours(), 5, 0.1);
}

}  // namespace
}  // namespace Zorv::Timing
