// Calendar durations from spans and from ISO 8601 texts.
#include "game/framework/time/calendar_duration.h"

#include "engine/text/culture.h"
#include "testing/engine_fixture.h"

namespace Zorv::Timing {
namespace {

using engine::DateTime;
using engine::TimeSpan;
using CalendarDurationTest = EngineFixture;

TEST_F(CalendarDurationTest, ReadsIso8601AlikeInEveryCulture) {
  // German writes a decimal comma, so a parser that followed the culture could misread the point
  // in "PT1.5S".
  engine::Culture::SetCurrent("de-DE");
  // The years in "P4294967297Y1M" don't fit a Count and read as 0, but the month after them must
  // still be read.
  const std::pair<const char*, const char*> cases[] = {
      {"P1DT2H", "0y 0m 0w 1d 2h 0m 0s 0ms"},           {"PT1.5S", "0y 0m 0w 0d 0h 0m 1s 500ms"},
      {"P1y2m3w4dt5h6m7s", "1y 2m 3w 4d 5h 6m 7s 0ms"}, {"PT0.0025S", "0y 0m 0w 0d 0h 0m 0s 2ms"},
      {"PT0.0035S", "0y 0m 0w 0d 0h 0m 0s 4ms"},        {"PT0.00251S", "0y 0m 0w 0d 0h 0m 0s 3ms"},
      {"P4294967297Y1M", "0y 1m 0w 0d 0h 0m 0s 0ms"},   {"P", "0y 0m 0w 0d 0h 0m 0s 0ms"},
  };
  for (const auto& [text, read] : cases) EXPECT_EQ(CalendarDuration::FromIso8601(text).ToString(), read) << text;
}

TEST_F(CalendarDurationTest, RefusesOtherTexts) {
  // The second word tells which check refuses the text: "string" is the one for a leading capital
  // P, "format" the pattern.
  const std::pair<std::string, std::string> cases[] = {
      {"", "string"}, {"p1d", "string"}, {"P1X", "format"}, {"PT1,5S", "format"}};
  for (const auto& [text, flaw] : cases) {
    EXPECT_THAT(
        [&] { CalendarDuration::FromIso8601(text); },
        testing::ThrowsMessage<engine::Error>(testing::StrEq("Invalid ISO 8601 duration " + flaw + ": " + text)));
  }
}

TEST_F(CalendarDurationTest, SplitsASpanByTheCalendarAndJoinsItAgain) {
  // The same 31 days are exactly January in the first case, but February's 28 days and 3 more in
  // the second. The third crosses a leap year, so its first year takes 366 days.
  const std::tuple<DateTime, TimeSpan, const char*> cases[] = {
      {{2025, 1, 1}, TimeSpan::FromDays(31), "0y 1m 0w 0d 0h 0m 0s 0ms"},
      {{2025, 2, 1}, TimeSpan::FromDays(31), "0y 1m 0w 3d 0h 0m 0s 0ms"},
      {{2024, 1, 1}, TimeSpan(366 + 31 + 10, 1, 2, 3, 4), "1y 1m 1w 3d 1h 2m 3s 4ms"},
  };
  for (const auto& [start, span, text] : cases) {
    const CalendarDuration duration = CalendarDuration::FromDateAndSpan(start, span);
    EXPECT_EQ(duration.ToString(), text);
    EXPECT_EQ(duration.ToTimeSpan(start), span) << text;
  }
  EXPECT_EQ(CalendarDuration::FromNowAndSpan(TimeSpan::FromDays(-40)).ToTimeSpanFromNow(), TimeSpan::Zero());
}

TEST_F(CalendarDurationTest, KnowsItsHighestUnit) {
  // 17 days are 2 weeks and 3 days. They are shorter than any month, so the result doesn't depend
  // on the day on which the test runs.
  const auto [unit, value] = CalendarDuration::FromNowAndSpan(TimeSpan::FromDays(17)).GetHighestTimeUnitAndValue();
  EXPECT_EQ(unit, TimeUnit::Week);
  EXPECT_EQ(value, 2);
  EXPECT_EQ(CalendarDuration(TimeUnit::Month, 3).Months(), 3);
  // Naming a unit isn't enough: with a count of 0 the year is passed over like the others.
  EXPECT_EQ(CalendarDuration(TimeUnit::Year, 0).GetHighestTimeUnit(), TimeUnit::Millisecond);
}

}  // namespace
}  // namespace Zorv::Timing
