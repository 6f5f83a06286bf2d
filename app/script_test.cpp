/*
 * Tests the script language by itself, without a game. One test reads a well-formed script and
 * looks at the steps that come out; the other goes through lines that must be refused and checks
 * that the error points at the right one.
 */
#include "app/script.h"

#include <gmock/gmock.h>

#include "engine/base/errors.h"

namespace app {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

// The text mixes line ends, tabs, double blanks and a comment, of which only five steps may
// remain. The name with a comma has to stay an object, and the # within the typed text has to stay
// text.
TEST(ScriptTest, ReadsStepsAmongCommentsAndBlankLines) {
  const Script script = ParseScript(
      "# shopping\r\n\r\n12.5 tap Shop/Row 1, left\r\n  20\ttap 270, 900\n24 drag 270,700  10,300.5\n"
      "24 type No. #1\n30 leave 600");

  ASSERT_EQ(script.size(), 5U);
  EXPECT_EQ(script[0].second, 12.5);
  EXPECT_EQ(script[0].command, Command::TapObject);
  EXPECT_EQ(script[0].text, "Shop/Row 1, left");
  EXPECT_EQ(script[1].command, Command::TapPoint);
  EXPECT_EQ(script[1].point, (engine::Vec2{270, 900}));
  EXPECT_EQ(script[2].dragEnd, (engine::Vec2{10, 300.5}));
  EXPECT_EQ(script[3].text, "No. #1");
  EXPECT_EQ(script[4].seconds, 600);
}

TEST(ScriptTest, NamesTheLineThatItCannotUnderstand) {
  for (const std::string line : {"tap Buy",
                                 "nan kill",
                                 "4 kill",
                                 "6",
                                 "6 jump",
                                 "6 tap",
                                 "6 drag 1,2",
                                 "6 drag 1,2 3,x",
                                 "6 leave",
                                 "6 leave -1",
                                 "6 leave 1e300",
                                 "6 kill now",
                                 "6 picture",
                                 "6 key",
                                 "6 hold Buy",
                                 "6 hold 2",
                                 "6 outside Billing",
                                 "6 outside Billing late",
                                 "6 outside Billing fail x",
                                 "6 outside Billing silent 3",
                                 "6 remote",
                                 "6 link",
                                 "6 look up"}) {
    EXPECT_THAT([&] { ParseScript("5 tap Shop\n\n" + line, "shop.txt"); },
                ThrowsMessage<engine::Error>(HasSubstr("shop.txt:3: \"" + line + "\": ")));
  }
  // The second line is fine by itself; it is refused because a kill must be the last step.
  EXPECT_THROW(ParseScript("1 kill\n2 tap Shop"), engine::Error);
}

}  // namespace
}  // namespace app
