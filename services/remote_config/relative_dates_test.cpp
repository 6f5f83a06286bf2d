// Dates that move on with the calendar, case by case.
#include "services/remote_config/relative_dates.h"

#include <gmock/gmock.h>

namespace services {
namespace {

TEST(RelativeDatesTest, EachIsTheLatestOfItsKind) {
  const engine::DateTime wednesday(2026, 12, 30, 7, 30);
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
      {"\"<thursday 08:00: moon | snow@december>\"", thursday.AddDays(-7), "\"snow\""},
      {"\"<thursday 08:00: moon | snow@december>\"", thursday.AddDays(7), "\"moon\""},
      {"\"<thursday 08:00: moon | snow@december>\"", thursday.AddDays(14), "\"moon\""},
      {R"({"startDate":<thursday 08:00>,"state":"<b>"})", thursday,
       R"({"startDate":{"year":2026,"month":12,"day":31,"hour":8,"minute":0,"second":0},"state":"<b>"})"},
  };
  for (const auto& [text, now, date] : cases) EXPECT_EQ(FillInDates(text, now), date) << text;
}

TEST(RelativeDatesTest, AnEventOfSeveralWeeksKeepsItsStart) {
  const engine::DateTime day(2026, 12, 30);
  std::string starts;
  for (int weeks = 0; weeks < 8; ++weeks) {
    const std::string start = FillInDates("\"<thursday/4 08:00>\"", day.AddDays(7 * weeks));
    if (!starts.ends_with(start)) starts += start;
  }
  EXPECT_LE(std::ranges::count(starts, 'Z'), 3);
}

}  // namespace
}  // namespace services
