// How events write the time that is left, case by case.
#include "engine/types/registry.h"
#include "game/framework/time/timer_display_formatter.h"
#include "testing/engine_fixture.h"

namespace Gameplay::Events {
namespace {

using EventTimeFormattersTest = EngineFixture;

// Makes the formatters from text by their class names, so a row also fails if its class isn't
// registered or a field in the braces has another name.
TEST_F(EventTimeFormattersTest, EachWritesASpanInItsWay) {
  constexpr double kMinute = 60;
  constexpr double kHour = 60 * kMinute;
  constexpr double kDay = 24 * kHour;
  // The braces hold the fields of the formatter, which lets two rows try the same class and span
  // with showAsHMS on and off.
  const struct {
    const char* formatter;
    double seconds;
    const char* text;
  } cases[] = {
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
  // The call goes through the base class, since the overrides are private in the formatters. A
  // failed row prints its formatter, and the rows after it still run.
  for (const auto& [formatter, seconds, text] : cases) {
    engine::Object& object = Build("{ name: \"Clock\", " + std::string(formatter) + " }");
    const auto& clock = *object.GetBelow<Zorv::Timing::TimerDisplayFormatter>();
    EXPECT_EQ(clock.FormatDisplayStringFromTimespan(engine::TimeSpan::FromSeconds(seconds)), text) << formatter;
  }
}

}  // namespace
}  // namespace Gameplay::Events
