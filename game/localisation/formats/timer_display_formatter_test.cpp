// The fixed ways of writing a time span, case by case.
#include "game/localisation/formats/timer_display_formatter.h"
#include "engine/types/registry.h"
#include "testing/engine_fixture.h"

namespace Zorv::Timing {
namespace {

using TimerDisplayFormatterTest = EngineFixture;

// Runs a table of formatter, seconds and expected text. The formatter is given as a piece of scene
// data, so each row also checks that the type is registered under that name, and one row sets
// showAsHMS the same way. Rows longer than a day show which formatters drop the days, as in
// "03:04:05", and which count them as hours, as in "30:05:00".
TEST_F(TimerDisplayFormatterTest, EachWritesASpanInItsWay) {
  // The units build on each other, so a row can be read as a sum: 4 * kMinute + 5 is 245 seconds
  // and reads "4m 5s" or "04:05".
  constexpr double kMinute = 60;
  constexpr double kHour = 60 * kMinute;
  constexpr double kDay = 24 * kHour;
  const struct {
    const char* formatter;
    double seconds;
    const char* text;
  } cases[] = {
      {"TimerDisplayFormatterHourMinuteInitials: {}", 2 * kDay + 3 * kHour, "2d 3h"},
      {"TimerDisplayFormatterHourMinuteInitials: {}", 3 * kHour + 4 * kMinute, "3h 4m"},
      {"TimerDisplayFormatterHourMinuteInitials: {}", 4 * kMinute + 5, "4m 5s"},
      {"TimerDisplayFormatterHoursMinutesSeconds: {}", 2 * kDay + 3 * kHour + 4 * kMinute + 5, "03:04:05"},
      {"TimerDisplayFormatterTwoUnitsWithInitials: {}", 2 * kDay + 3 * kHour, "2D 3H"},
      {"TimerDisplayFormatterTwoUnitsWithInitials: {}", 3 * kHour + 4 * kMinute, "03:04"},
      {"TimerDisplayFormatterTwoUnitsWithInitials: {}", 4 * kMinute + 5, "04:05"},
      {"TimerDisplayFormatterPlusTimeWithColons: {}", 2 * kDay + 3 * kHour + 4 * kMinute + 5, "+03:04:05"},
      {"TimerDisplayFormatterPlusTimeWithColons: {}", 4 * kMinute + 5, "+04:05"},
      {"TimeFormatterDayHourMinSec: {}", 2 * kDay + 3 * kHour + 4 * kMinute, "2d 03h 04m"},
      {"TimeFormatterDayHourMinSec: {}", kDay, "00h 00m 00s"},
      {"TimeFormatterDayHourMinSec: {}", 65, "01m 05s"},
      {"TimeFormatterEventHourMin: {}", 2 * kDay, "2d"},
      {"TimeFormatterEventHourMin: {}", 3 * kHour + 4 * kMinute, "3h 4m"},
      {"TimeFormatterEventHourMin: {}", 0, "1m"},
      {"TimeFormatterSimpleColons: {}", kDay + 2 * kHour, "02:00"},
      {"TimeFormatterTrueHourMinSecs: {}", 30 * kHour + 5 * kMinute, "30:05:00"},
      {"TimeFormatterTrueHourMinSecs: { showAsHMS: true }", 30 * kHour + 5 * kMinute, "30h 05m 00s"},
      {"TimeFormatterTwoUnitsInitials: {}", 65, "1m 5s"},
  };
  for (const auto& [formatter, seconds, text] : cases) {
    // Each row gets a new object whose one listed component is the formatter in question.
    engine::Object& object = Build("{ name: \"Clock\", " + std::string(formatter) + " }");
    // Found by the base class, as the concrete types are not declared in any header.
    const auto& clock = *object.GetBelow<TimerDisplayFormatter>();
    // The name is added to the message because all rows fail on the same line.
    EXPECT_EQ(clock.FormatDisplayStringFromTimespan(engine::TimeSpan::FromSeconds(seconds)), text) << formatter;
  }
}

}  // namespace
}  // namespace Zorv::Timing
