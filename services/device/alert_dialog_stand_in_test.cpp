/*
 * Checks that dialogs take the focus until the last one is answered, that an answer comes in a
 * later frame than its press, and that a dialog which throws leaves no overlay behind.
 */
#include "services/device/alert_dialog_stand_in.h"

#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "engine/time/time.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using engine::Focus;
using engine::SystemOverlay;

class AlertDialogTest : public GameFixture {
 protected:
  void Ask(std::string_view title) {
    // The letters show both which buttons were pressed and in what order.
    dialogs.Show(title, "Really?", {{"Yes", [this] { answers += 'y'; }}, {"No", [this] { answers += 'n'; }}});
  }

  AlertDialogStandIn& dialogs = Get<AlertDialogStandIn>();
  std::string answers;
};

TEST_F(AlertDialogTest, HoldsTheFocusUntilAButtonAndAnswersInTheNextFrame) {
  Ask("Reset");
  EXPECT_TRUE(Focus::Has());
  Play(60);
  Leave(5);
  EXPECT_FALSE(Focus::Has());
  // The game stands still without the focus: despite Play(60) just one frame has counted.
  EXPECT_EQ(engine::Time::FrameCount(), 1);
  EXPECT_THROW(SystemOverlay::Press(2), engine::Error);

  SystemOverlay::Press("No");
  EXPECT_TRUE(Focus::Has());
  EXPECT_EQ(answers, "");
  Step(3);
  EXPECT_EQ(answers, "n");
}

TEST_F(AlertDialogTest, TheFocusComesBackWithTheLastOfSeveral) {
  Ask("First");
  Ask("Second");
  Step();
  SystemOverlay::Press(0);
  EXPECT_FALSE(Focus::Has());
  // The later dialog lies on top, so the first press answered "Second" and the next answers
  // "First": "y", then "n".
  EXPECT_EQ(SystemOverlay::Current()->title, "First");
  SystemOverlay::Press(1);
  Step();
  EXPECT_EQ(answers, "yn");
}

TEST_F(AlertDialogTest, OneThatCannotBeAnsweredIsNotShown) {
  EXPECT_THROW(dialogs.Show("Trap", "", {}), engine::Error);
  dialogs.FailWith(1);
  EXPECT_THROW(Ask("Reset"), engine::Error);
  EXPECT_EQ(SystemOverlay::Current(), nullptr);
}

}  // namespace
}  // namespace services
