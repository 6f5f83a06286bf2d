/*
 * Checks dates at the calendar's ends, at month ends and in text, mostly against written-out
 * results. The conversions to local time read the clock's zone, so their test sets it first.
 */
#include "engine/time/date_time.h"

#include "engine/time/clock.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using DateTimeTest = EngineFixture;

TEST_F(DateTimeTest, CountsTicksFromTheYearOne) {
  EXPECT_EQ(DateTime(1, 1, 1).Ticks(), 0);
  EXPECT_EQ(DateTime::UnixEpoch().Ticks(), 621'355'968'000'000'000);
  EXPECT_EQ(DateTime::MaxValue().ToString(), "9999-12-31T23:59:59.9999999");
  // 2 to the 31st seconds, one more than a signed 32-bit count can hold.
  EXPECT_EQ((DateTime(2038, 1, 19, 3, 14, 8) - DateTime::UnixEpoch()).TotalSeconds(), 0x1p31);
}

TEST_F(DateTimeTest, RefusesWhatTheCalendarLacks) {
  EXPECT_THROW(DateTime(2100, 2, 29), Error);
  EXPECT_THROW(DateTime(2024, 13, 1), Error);
  // 257 has 1 in its low byte, so it would pass for the first if it reached chrono's one-byte day
  // unchecked.
  EXPECT_THROW(DateTime(2024, 1, 257), Error);
  EXPECT_THROW(DateTime(2024, 1, 1, 24), Error);
  EXPECT_THROW(DateTime(10000, 1, 1), Error);
  EXPECT_THROW(DateTime::MinValue().AddSeconds(-1), Error);
  EXPECT_THROW(DateTime::MaxValue().AddMonths(1), Error);
  EXPECT_THROW(DateTime(2024, 1, 1).AddYears(INT32_MAX), Error);
}

TEST_F(DateTimeTest, MonthsAndYearsStopAtTheEndOfTheMonth) {
  const DateTime start(2024, 1, 31, 8, 30, 0, DateTimeKind::Utc);
  EXPECT_EQ(start.AddMonths(1).ToString(), "2024-02-29T08:30:00.0000000Z");
  EXPECT_EQ(start.AddMonths(-2), DateTime(2023, 11, 30, 8, 30));
  // The second step starts from 29 February; the 31 of the start is forgotten.
  EXPECT_EQ(start.AddMonths(1).AddYears(1), DateTime(2025, 2, 28, 8, 30));
}

TEST_F(DateTimeTest, WritesItsFormats) {
  // Both components are negative because they add up separately: -3:30, and with the hour of
  // daylight saving -2:30.
  Clock::SetZone({"America/St_Johns", TimeSpan(-3, -30, 0), TimeSpan(1, 0, 0)});
  const DateTime date = DateTime(2024, 3, 5, 14, 7, 9, DateTimeKind::Utc).AddMilliseconds(750);
  EXPECT_EQ(date.ToString("yyyy-MM-dd"), "2024-03-05");
  EXPECT_EQ(date.ToString(DateTime::kBritishGeneralFormat), "05/03/2024 14:07:09");
  EXPECT_EQ(date.ToLocalTime().ToString(), "2024-03-05T11:37:09.7500000-02:30");
  EXPECT_EQ(date.ToLocalTime().ToUniversalTime(), date);
  // Two and a half hours earlier would fall before year 1, so the conversion stops there.
  EXPECT_EQ(DateTime::MinValue().ToLocalTime(), DateTime::MinValue());
}

TEST_F(DateTimeTest, ReadsIsoText) {
  for (const auto& [text, expected] : std::vector<std::pair<std::string, std::string>>{
           {"2024-03-05", "2024-03-05T00:00:00.0000000"},
           {"2024-03-05T14:07", "2024-03-05T14:07:00.0000000"},
           {"2024-03-05T14:07:09.123456789Z", "2024-03-05T14:07:09.1234567Z"},
           {"2024-03-05T00:07:09.5+01:00", "2024-03-04T23:07:09.5000000Z"},
           {"2024-03-05T14:07:09-0230", "2024-03-05T16:37:09.0000000Z"},
       }) {
    EXPECT_EQ(DateTime::Parse(text).ToString(), expected);
  }
  // The last has the right form but an offset beyond 14 hours.
  for (const char* text : {"", "2024-3-5", "2024-02-30", "2024-03-05T25:00", "2024-03-05T14:07:09.", "2024-03-05x",
                           "2024-03-05T14:07+99:00"}) {
    EXPECT_FALSE(DateTime::TryParse(text)) << text;
  }
}

}  // namespace
}  // namespace engine
