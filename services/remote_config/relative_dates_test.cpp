// Dates that move on with the calendar, case by case.
#include "services/remote_config/relative_dates.h"

#include "engine/text/strings.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

// Each case has a text, a moment and what the text becomes at that moment. The moments lie on both
// sides of a change at 08:00.
TEST(RelativeDatesTest, EachIsTheLatestOfItsKind) {
  // Half an hour before 08:00, so "today" still means the 29th and "wednesday" the 23rd.
  const engine::DateTime wednesday(2026, 12, 30, 7, 30);
  // One minute before the change, so the latest Thursday is the 24th. With 6 days and 23 hours
  // added, that gives the 31st at 07:00.
  const engine::DateTime thursdayBefore(2026, 12, 31, 7, 59);
  const engine::DateTime thursday(2026, 12, 31, 8);
  const struct {
    const char* text;
    engine::DateTime now;
    const char* date;
  } cases[] = {
      {"\"<thursday 08:00>\"", wednesday, "\"2026-12-24T08:00:00Z\""},
      {"\"<thursday 08:00>\"", thursdayBefore, "\"2026-12-24T08:00:00Z\""},
      {"\"<thursday 08:00>\"", thursday, "\"2026-12-31T08:00:00Z\""},
      {"\"<thursday 08:00 + 6.23:00:00>\"", thursdayBefore, "\"2026-12-31T07:00:00Z\""},
      {"\"<wednesday 08:00>\"", wednesday, "\"2026-12-23T08:00:00Z\""},
      {"\"<today 08:00>\"", wednesday, "\"2026-12-29T08:00:00Z\""},
      {"\"<thursday 08:00: moon | sun>\"", thursdayBefore, "\"sun\""},
      {"\"<thursday 08:00: moon | sun>\"", thursday, "\"moon\""},
      {"\"<thursday 08:00: moon | sun>\"", thursday.AddDays(7), "\"sun\""},
      {"\"<thursday 08:00: moon | snow@december>\"", thursday, "\"snow\""},
      {"\"<thursday 08:00: moon | snow@december>\"", thursday.AddDays(7), "\"moon\""},
      {R"({"startDate":<thursday 08:00>,"state":"<b>"})", thursday,
       R"({"startDate":{"year":2026,"month":12,"day":31,"hour":8,"minute":0,"second":0},"state":"<b>"})"},
  };
  // The last case also shows that "<b>", which is no pattern, stays as it is.
  for (const auto& [text, now, date] : cases) EXPECT_EQ(FillInDates(text, now), date) << text;
}

// The first and the last look are 49 days apart. Starts that lie 28 days apart can change at most
// twice in that time, which makes three different ones, each with one "Z".
TEST(RelativeDatesTest, AnEventOfSeveralWeeksKeepsItsStart) {
  const engine::DateTime day(2026, 12, 30);
  std::string starts;
  for (int weeks = 0; weeks < 8; ++weeks) {
    const std::string start = FillInDates("\"<thursday/4 08:00>\"", day.AddDays(7 * weeks));
    // Adds a start only when it differs from the one before, so the count is that of the changes
    // and not of the weeks.
    if (!starts.ends_with(start)) starts += start;
  }
  EXPECT_LE(std::ranges::count(starts, 'Z'), 3);
}

using SeasonDatesTest = GameFixture;

// Takes the table's own value of cosmetic_season through fifteen years, since the weekday of a
// feast shifts from year to year.
TEST_F(SeasonDatesTest, EachFeastIsInItsOwnWeekEveryYear) {
  const std::string season = RemoteConfigTable::Read().at("cosmetic_season");
  const auto isOn = [&season](const char* set, engine::DateTime day) {
    // The quotes keep a name from being found inside a longer one.
    return engine::Contains(FillInDates(season, day), "\"" + std::string(set) + "\"");
  };
  const struct {
    const char* set;
    int month;
    std::vector<int> days;
  } feasts[] = {{"valentines", 2, {14}}, {"halloween", 10, {30, 31}}, {"christmas", 12, {24, 25, 26, 31}}};
  for (int year = 2025; year < 2040; ++year) {
    for (const auto& [set, month, days] : feasts) {
      for (const int day : days) {
        EXPECT_TRUE(isOn(set, {year, month, day, 8})) << set << " " << year << "-" << month << "-" << day;
        EXPECT_TRUE(isOn(set, {year, month, day, 23, 59})) << set << " " << year << "-" << month << "-" << day;
      }
      // Nobody wears it for a month.
      int daysOn = 0;
      // One look a day at 08:00, from 1 January on. 24 and 31 December are seven days apart and so
      // lie in two different weeks, which is why 14 days are allowed.
      for (int day = 0; day < 365; ++day) daysOn += isOn(set, engine::DateTime(year, 1, 8).AddDays(day)) ? 1 : 0;
      EXPECT_LE(daysOn, 14) << set << " " << year;
    }
  }
}

}  // namespace
}  // namespace services
