/*
 * Turns the clock by hand and reads it back through Time, so that the expected values follow from
 * the seconds passed in; only the last test brings in the machine's clock.
 */
#include "engine/time/clock.h"

#include <ctime>

#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using ClockTest = EngineFixture;

TEST_F(ClockTest, AnAbsenceIsWholeInUnscaledTimeAndCutInGameTime) {
  Time::SetScale(0.5f);
  Clock::Pass(600);
  EXPECT_EQ(Time::RealSinceStart(), 600);
  EXPECT_EQ(Time::UnscaledNow(), 0);

  Clock::BeginFrame();
  EXPECT_EQ(Time::UnscaledDelta(), 600);
  // The cut comes before the scale: 600 seconds become 1/3, and half of that is 1/6. Scaling first
  // would leave 300 to cut and give 1/3.
  EXPECT_FLOAT_EQ(Time::Delta(), 1.0f / 6);

  Clock::Pass(0.25);
  Clock::BeginFrame();
  EXPECT_EQ(Time::UnscaledNow(), 600.25f);
  EXPECT_FLOAT_EQ(Time::Now(), 1.0f / 6 + 0.125f);
  EXPECT_EQ(Time::FrameCount(), 2);
}

TEST_F(ClockTest, TheTrustedClockIgnoresWhatThePlayerSets) {
  Clock::Pass(5);
  Clock::SetUtc(DateTime(2030, 6, 1));
  Clock::SetZone({"Europe/Berlin", TimeSpan(1, 0, 0), TimeSpan(1, 0, 0)});
  Clock::ShiftDeviceClock(TimeSpan::FromDays(2));
  Clock::Pass(10);

  EXPECT_EQ(Time::UtcNow().ToString(), "2030-06-03T00:00:10.0000000Z");
  EXPECT_EQ(Time::LocalNow(), DateTime(2030, 6, 3, 2, 0, 10));
  EXPECT_EQ(Time::TrustedUtcNow(), DateTime(2030, 6, 1, 0, 0, 10));
  EXPECT_EQ(Time::TrustedLocalNow(), DateTime(2030, 6, 1, 2, 0, 10));
  EXPECT_EQ(Time::StandardUtcOffset(), TimeSpan(1, 0, 0));

  // Setting the time also drops the two-day shift, so both clocks agree again.
  Clock::SetUtc(DateTime(2031, 1, 1));
  EXPECT_EQ(Time::UtcNow(), Time::TrustedUtcNow());
}

TEST_F(ClockTest, FollowsTheMachineAndStillSkipsAhead) {
  Clock::Pass(7200);
  Clock::FollowMachine();
  Clock::Pass(3600);

  const DateTime expected = DateTime::UnixEpoch().AddSeconds(static_cast<double>(std::time(nullptr)) + 3600);
  EXPECT_NEAR((Time::UtcNow() - expected).TotalMinutes(), 0, 10);
  EXPECT_NEAR((Time::TrustedUtcNow() - expected).TotalMinutes(), 0, 10);
  // Greater, since the machine's own seconds add to the 7200 and 3600.
  EXPECT_GT(Clock::RealSeconds(), 10800);
}

}  // namespace
}  // namespace engine
