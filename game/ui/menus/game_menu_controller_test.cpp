// Tests of which menu is open after the player and the game have asked for several.
#include "game/ui/menus/game_menu_controller.h"

#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "engine/ui/ui_rect.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

// Its letters decide everything: without any it refuses to open, which gives the tests a menu that
// exists but can't be shown.
struct MailMenu : GameMenu {
  bool ShouldShowNotificationPip() const override { return letters > 0; }
  int NotificationPipCount() const override { return letters; }
  double GetTimeRemaining() const override { return 90; }
  bool CanOpenMenu() const override { return letters > 0; }
  static void Describe(engine::TypeOf<MailMenu>& type) { type.Base<GameMenu>(); }

  int letters = 0;
};
const engine::Registered<MailMenu> mailMenu;

class GameMenuControllerTest : public GameFixture {
 protected:
  // A and Mail come from the menu template, B slides, Map is fullscreen, and X and Y are overlays.
  // The Post button belongs to Mail. The layer fades, so its opacity can be tested too.
  GameMenuControllerTest() {
    Start(R"([{ name: "Eye", Camera: {} }, { template: "ui/Canvas", children: [
      { template: "ui/MenuLayer", GameMenuController: { FadeMenus: true }, overrides: { Menus: { children: [
        { template: "ui/Menu", name: "A", GameMenu: { menuTypeId: "A" } },
        { name: "B", UiRect: {}, GameMenu: { menuTypeId: "B", TransitionType: "SlideLeftRight" } },
        { name: "Map", GameMenu: { menuTypeId: "Map", OverlayType: "Fullscreen" } },
        { name: "X", GameMenu: { menuTypeId: "X", OverlayType: "Overlay", TransitionType: "Scale" } },
        { name: "Y", GameMenu: { menuTypeId: "Y", OverlayType: "Overlay", TransitionType: "Scale" } },
        { template: "ui/Menu", name: "Mail", MailMenu: { $replaces: "GameMenu", menuTypeId: "Mail" } } ] } } },
      { template: "ui/IconButton", name: "Post", UiRect: { anchor: "Bottom" },
        TimerHudButton: { menu: "Mail", notificationPip: "Pip", notificationText: "Pip", timerText: "Time" },
        children: [{ template: "ui/Text", name: "Pip" }, { template: "ui/Text", name: "Time" }] } ] }])");
    Step();
  }

  static GameMenuController& Menus() { return *GameMenuController::Instance(); }
  static engine::Object& Named(std::string_view name) { return *engine::Scenes::Active().Find(name); }

  // "A" opens, "+A" queues, "-" is the back key and "--" closes all.
  static void Do(const std::string& step) {
    if (step == "-") {
      engine::InputFeed::PressKey(engine::Key::Escape);
    } else if (step == "--") {
      Menus().CloseAllMenus();
    } else if (step.starts_with('+')) {
      Menus().WaitToOpenMenu(step.substr(1));
    } else {
      Menus().OpenMenu(step);
    }
    // Long enough for several transitions in a row, as closing three stacked menus or replacing
    // them takes one close after another.
    Play(1.5);
  }
  // Lists the active menus in this fixed order, not in the order of opening. Map isn't among them.
  static std::string InSight() {
    std::string names;
    for (const char* name : {"A", "B", "X", "Y", "Mail"}) names += Named(name).IsActiveSelf() ? name : "";
    return names;
  }
};

// Each step plays to its end before the next. "A A" closes A again; "A Mail" keeps A, because the
// refusal comes before any close. In "A +B X -" the back key returns to A and B goes on waiting,
// whereas in "A X B" style requests such as "A X Y B" the new menu clears the whole stack. In "A
// +B +Mail -" Mail is dropped from the queue and B opens instead.
TEST_F(GameMenuControllerTest, MenusReplaceEachOtherAndOverlaysLieOnTop) {
  const struct {
    std::string steps, inSight, current;
  } cases[] = {
      {"A A", "", ""},       {"A B", "B", "B"},          {"A Nothing", "A", "A"},   {"A Mail", "A", "A"},
      {"A X Y", "AXY", "Y"}, {"A X Y -", "AX", "X"},     {"A X -", "A", "A"},       {"A X - X - -", "", ""},
      {"X -", "", ""},       {"X X -", "", ""},          {"X B", "B", "B"},         {"A X Y B", "B", "B"},
      {"A X A", "A", "A"},   {"A +B +X -", "X", "X"},    {"A +B +X - -", "B", "B"}, {"A +B X -", "A", "A"},
      {"A +B B -", "", ""},  {"A +B +Mail -", "B", "B"}, {"A X Y --", "", ""},      {"+A +A -", "", ""},
  };
  for (const auto& [steps, inSight, current] : cases) {
    SCOPED_TRACE(steps);
    for (const std::string& step : engine::Split(steps, ' ')) Do(step);
    EXPECT_EQ(InSight(), inSight);
    EXPECT_EQ(Menus().GetCurrentMenu(), current);
    // The backing and the layer's opacity follow from whether a menu is current, so they are
    // checked in every case.
    EXPECT_EQ(Named("Backing").IsActiveSelf(), !current.empty());
    EXPECT_EQ(Named("Menus").Require<engine::CanvasGroup>().Opacity(), current.empty() ? 0 : 1);
    // Closing all leaves the queue alone, so a menu that waited may open afterwards and need
    // another round before the next case starts.
    for (int tries = 0; tries < 3 && Menus().IsMenuOpen(); ++tries) Do("--");
    ASSERT_FALSE(Menus().IsMenuOpen() || Menus().IsAnimating());
  }
}

TEST_F(GameMenuControllerTest, TheNextMenuSetsOutWhileTheLastIsStillLeaving) {
  const auto place = [](const char* name) { return Named(name).Require<engine::UiRect>().OffsetMin(); };
  Do("A");
  EXPECT_TRUE(Menus().OpenMenu("B"));
  // No time has passed: A has begun to close, but B is not yet active.
  EXPECT_EQ(InSight(), "A");
  // A third of the default 0.3 seconds, past the share of 0.2 at which the next menu sets out, so
  // both are in sight and moving.
  Play(0.1);
  EXPECT_EQ(InSight(), "AB");
  EXPECT_LT(place("A").y, 0);
  EXPECT_LT(place("B").x, 0);
  // Refused even though X is an overlay, since a menu is still moving.
  EXPECT_FALSE(Menus().OpenMenu("X"));
  Play(0.4);
  EXPECT_EQ(place("B").x, 0);
  Do("-");
  // B came in from the left and leaves to the right, so it rests on the far side.
  EXPECT_EQ(place("B").x, 1100);
}

TEST_F(GameMenuControllerTest, TheCameraRestsBehindAFullScreenMenu) {
  Do("Map");
  EXPECT_FALSE(engine::Camera::Main());
  // No time is played after this, which shows that the camera is back when the close starts and
  // not when it ends.
  Menus().CloseCurrentMenu();
  EXPECT_TRUE(engine::Camera::Main());
}

TEST_F(GameMenuControllerTest, AHudButtonShowsWhatItsMenuReportsAndOpensIt) {
  EXPECT_FALSE(Named("Pip").IsActiveSelf());
  // Found by its class, without an id. The letters let the menu open and feed the button's pip,
  // and the 90 seconds it reports appear as "1m 30s".
  Menus().GetMenu<MailMenu>()->letters = 3;
  engine::InputFeed::Tap(engine::FindTapPoint("Post"));
  Play(0.5);
  EXPECT_EQ(InSight(), "Mail");
  EXPECT_TRUE(Named("Pip").IsActiveSelf());
  EXPECT_EQ(Named("Pip").Require<engine::Label>().Text(), "3");
  EXPECT_EQ(Named("Time").Require<engine::Label>().Text(), "1m 30s");
  engine::InputFeed::Tap(engine::FindTapPoint("Close"));
  Play(0.5);
  EXPECT_EQ(InSight(), "");
}

}  // namespace
}  // namespace Game::UI
