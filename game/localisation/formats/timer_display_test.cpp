// Time spans as text: the templates and the display.
#include "game/localisation/formats/timer_display.h"

#include "engine/scene/object.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using enum TimerFormatDisplayTemplate;
using TimerDisplayFormatHelper::FormatDisplayTime;
using TimerTexts = GameFixture;

// Writes no asset of its own, so the texts depend on the game's template data, and a change there
// can call for new texts here.
TEST_F(TimerTexts, TheGamesTemplates) {
  Start();
  constexpr double kDay = 86400;
  struct Case {
    TimerFormatDisplayTemplate look;
    double seconds;
    const char* text;
  };
  // The calendar rows hold on any date: 40 days are a month of 28 to 31 days and 9 to 12 more, so
  // one week; 400 days are a year and 34 or 35 days, so one month. Fractions are cut, not rounded:
  // 59.56 gives "59.5".
  for (const Case& c : {
           Case{Two_Units_With_Initials_Lowest_Second, 3725, "1h 2m"},
           {Two_Units_With_Initials_Lowest_Second, 59.5, "0m 59s"},
           {Two_Units_With_Initials_Lowest_Second, 0, "0m 0s"},
           {Two_Units_With_Initials_Lowest_Second, 10 * kDay, "1w 3d"},
           {Two_Units_With_Initials_Lowest_Second, 40 * kDay, "1mo 1w"},
           {Two_Units_With_Initials_Lowest_Second, 400 * kDay, "1y 1mo"},
           {Two_Units_With_Initials_Until_Seconds_Displays_MS_Decimal, 65, "1m 5s"},
           {Two_Units_With_Initials_Until_Seconds_Displays_MS_Decimal, 59.56, "59.5"},
           {Colon_Separated_2_Units_Lowest_Second, 303, "05:03"},
           {Colon_Separated_2_Units_Lowest_Second, 3900, "1h 05m"},
           {Colon_Separated_2_Units_Lowest_Second, 7 * kDay, "1w 0d"},
           {Colon_Separated_2_Units_Lowest_Millisecond, 3.5, "03:50"},
           {Colon_Separated_3_Units_Lowest_Second, 3725, "01:02:05"},
           {Colon_Separated_3_Units_Lowest_Second, 5, "00:00:05"},
           {Colon_Separated_3_Units_Lowest_Millisecond, 303.07, "05:03:07"},
       }) {
    EXPECT_EQ(FormatDisplayTime(c.seconds, c.look), c.text);
  }
}

TEST_F(TimerTexts, UnusualOptions) {
  // Lists three of the six templates and only some of their fields; the rest keep the defaults of
  // the structs, such as the space between values and the initials.
  WriteAsset("Zorv/TimerFormatDisplayTemplateData.asset",
             R"({ $type: "TimerFormatDisplayTemplateData", templateLookup: {
      Two_Units_With_Initials_Lowest_Second: { options: { totalUnitsToDisplay: 3 } },
      Colon_Separated_2_Units_Lowest_Second: { options: { unitIndividualOptions: { Second: { zeroPad: true } } } },
      Colon_Separated_2_Units_Lowest_Millisecond: { options: { overrideDefaultUnitStringLength: true, unitStringLength: 7 } },
  } })");
  Start();
  // The second alone cannot fill three slots, so the text begins at the minute.
  EXPECT_EQ(FormatDisplayTime(59.5), "0m 59s 5ms");
  // The second's own options pad it to "05" and, with appendUnitInitial left at false, drop its
  // "s".
  EXPECT_EQ(FormatDisplayTime(65, Colon_Separated_2_Units_Lowest_Second), "1m 05");
  // Length 7 fills the second up on the left and the fraction on the right.
  EXPECT_EQ(FormatDisplayTime(1.25, Colon_Separated_2_Units_Lowest_Millisecond), "0000001s 2500000ms");
  // This template is not in the asset written above.
  EXPECT_THROW(FormatDisplayTime(1, Colon_Separated_3_Units_Lowest_Second), engine::Error);
}

TEST_F(TimerTexts, ADisplayFollowsATimerAndNeverShowsLessThanZero) {
  Start();
  auto& display = Build(R"({ name: "Clock",
      TimerDisplay: { overrideDefaultTemplate: true, template: "Colon_Separated_2_Units_Lowest_Second" },
      SetTimer: { timerDuration: 61, activateTimerOnStart: true, secondsRemainingUpdatedEvent: { call: "TimerDisplay.UpdateDisplay" } } })")
                      .Require<TimerDisplay>();
  std::vector<std::string> shown;
  // Attached before Play, so that the timer's first text is caught as well.
  display.timeReadableUpdatedEvent += [&](const std::string& text) { shown.push_back(text); };
  Play(1.5);
  display.RefreshDisplay();
  display.UpdateDisplay(-5);
  display.RefreshDisplay();
  // The timer gives 61 and then 60 seconds, the first refresh repeats "01:00", and -5 shows as
  // zero. The second refresh adds nothing, as the last span is zero by then.
  EXPECT_THAT(shown, testing::ElementsAre("01:01", "01:00", "01:00", "00:00"));
}

}  // namespace
}  // namespace Zorv::Timing
