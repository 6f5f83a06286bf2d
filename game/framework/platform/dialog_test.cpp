// The queue of the system's dialogs.
#include "game/framework/platform/dialog.h"

#include "engine/platform/system_overlay.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "services/device/alert_dialog_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::NativeDialog {
namespace {

using engine::SystemOverlay;
using testing::ElementsAre;

class Dialogs : public GameFixture {
 protected:
  Dialogs() {
    Start();
    // Notes the state at the moment of each event, so a test sees how often it changed as well as
    // which way.
    Dialog::DisplayStateChangeAction() += [this] { changes.push_back(Dialog::IsDisplaying()); };
  }

  // Steps the game first, as the next dialog may come up only after the press that closed the last
  // one. With none up it gives an empty title.
  static std::string Showing() {
    Step(3);
    return SystemOverlay::Current() ? SystemOverlay::Current()->title : "";
  }

  std::vector<bool> changes;
};

TEST_F(Dialogs, OpenOneAfterAnother) {
  // "Third" is asked for by an answer to "First", when "Second" already waits, so it must come
  // last. The empty negative text leaves two buttons.
  Dialog::OpenDialog("First", "", "Yes", {}, "", {}, "Later", [] { Dialog::OpenDialog("Third", "", "OK"); });
  Dialog::OpenDialog("Second", "", "OK");
  ASSERT_EQ(Showing(), "First");
  EXPECT_EQ(SystemOverlay::Current()->buttons.size(), 2u);
  EXPECT_EQ(Lifecycle::AppFocusMethodBroadcaster::LastMethodSet().value().triggerMethod, "native_dialog_First");
  SystemOverlay::Press("Later");
  for (const char* title : {"Second", "Third"}) {
    ASSERT_EQ(Showing(), title);
    SystemOverlay::Press("OK");
  }
  EXPECT_EQ(Showing(), "");
  // Three dialogs make only two changes, because the state must not drop while one still waits.
  EXPECT_THAT(changes, ElementsAre(true, false));
}

TEST_F(Dialogs, AFailureDoesNotHoldUpTheNext) {
  auto& system = services::Get<services::AlertDialogStandIn>();
  system.FailWith(1);
  Dialog::OpenDialog("Lost", "", "OK");
  // Only "Lost" meets the failure, which ends before the other two are asked for.
  system.AnswerNormally();
  Dialog::OpenDialog("Broken", "", "OK", [] { throw engine::Error("broken"); });
  Dialog::OpenDialog("Last", "", "OK");
  ASSERT_EQ(Showing(), "Broken");
  SystemOverlay::Press("OK");
  EXPECT_EQ(Showing(), "Last");
  // One error for "Lost", which could not be shown, and one for the action of "Broken".
  EXPECT_EQ(TakeErrors().size(), 2u);
}

}  // namespace
}  // namespace Zorv::NativeDialog
