// Tests of screens as a player and the game's code meet them.
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "engine/ui/tap_point.h"
#include "engine/ui/ui_rect.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/localisation/localization_language_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_controller.h"
#include "game/ui/screens/ui_popup.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/screen_open_manager.h"
#include "game/ui/services/ui_block_manager.h"
#include "game/ui/services/ui_focus_handler.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace Zorv::UI {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Adds nothing but a class of its own, for a template to name and for loading by type.
struct LanternScreen : UiScreen {
  static void Describe(engine::TypeOf<LanternScreen>& type) { type.Base<UiScreen>(); }
};
const engine::Registered<LanternScreen> lanternScreen;

class UiScreenTest : public GameFixture {
 protected:
  UiScreenTest() {
    // Written before the scene, whose OnDemand names it and would throw without it. The template
    // takes the common sheet and puts a LanternScreen in the place of its UiScreen.
    WriteAsset("LanternScreen.template", R"({ template: "ui/Sheet", name: "Lanterns",
        LanternScreen: { $replaces: "UiScreen" },
        overrides: { Panel: { children: [{ template: "ui/Card", UiRect: { height: 160 } }, { template: "ui/Button" }] } } })");
    // Plain has no transition and starts switched off; Sure is a popup; Open is wired to Later,
    // which makes its sheet on demand.
    Start(R"([{ template: "ui/Canvas", ScreenOpenManager: {}, children: [
        { template: "ui/Button", name: "Open", UiRect: { anchor: "Top" },
          Button: { onClick: { target: "Later", call: "OnDemand.Display" } } },
        { template: "ui/Confirm", name: "Sure" },
        { name: "Later", OnDemand: "LanternScreen" },
        { name: "Plain", active: false, UiScreen: {} } ] }])");
    Step();
  }

  template <class T = UiScreen>
  static T& Named(std::string_view name) {
    return engine::Scenes::Active().Find(name)->Require<T>();
  }
  static void Tap(engine::Vec2 pixel) {
    engine::InputFeed::Tap(pixel);
    Play(0.6);
  }
  static void Tap(std::string_view name) { Tap(engine::FindTapPoint(name)); }
  static void PressBack() {
    engine::InputFeed::PressKey(engine::Key::Escape);
    Play(0.4);
  }
  // By the three services that watch screens.
  static int SaidToBeOpen() {
    using namespace Game::UI;
    // Adds up three truth values: 3 when all agree that a screen is open, 0 when all agree that
    // none is. A number between shows that they differ.
    return UIBlockManager::ScreenBlocked() + !UIFocusHandler::IsScreenClear() + !ScreenOpenManager::ScreenClear();
  }
};

TEST_F(UiScreenTest, ASheetIsMadeAtTheFirstTapAndClosesInThreeWays) {
  EXPECT_FALSE(Named<OnDemand>("Later").IfMade<UiScreen>());
  // A button, the back key, and a tap on a bare pixel. Each way gets its own opening of the same
  // sheet.
  const std::function<void()> ways[] = {[] { Tap("Close"); }, &PressBack, [] { Tap(engine::Vec2{270, 930}); }};
  for (const auto& close : ways) {
    Tap("Open");
    auto& sheet = Named<OnDemand>("Later").Get<LanternScreen>();
    EXPECT_TRUE(sheet.IsDisplaying() && !sheet.IsTransitioning());
    EXPECT_NEAR(sheet.Owner().FindBelow("Panel")->Require<engine::UiRect>().WorldCorners()[0].y, -36, 0.1);
    EXPECT_EQ(SaidToBeOpen(), 3);
    close();
    EXPECT_FALSE(sheet.Owner().IsActiveSelf());
    EXPECT_EQ(SaidToBeOpen(), 0);
  }
  // Three openings left one child: the sheet was reused, not made again.
  EXPECT_EQ(Named<OnDemand>("Later").Owner().Children().size(), 1);
}

TEST_F(UiScreenTest, ADoubleTapThatClosesAScreenHitsNothingBehindIt) {
  // Noted while nothing covers the button; the later taps go to this pixel whatever lies there.
  const engine::Vec2 opener = engine::FindTapPoint("Open");
  auto& sheet = Named<OnDemand>("Later");
  const auto tapTwice = [&] {
    engine::InputFeed::Tap(opener);
    Play(0.15);
    Tap(opener);
  };
  // The first tap opens the sheet, and the second, 0.15 seconds later, must not close it.
  tapTwice();
  EXPECT_TRUE(sheet.IsDisplaying());
  // Now the first tap closes, and the second must not reach the Open button behind.
  tapTwice();
  EXPECT_FALSE(sheet.IsDisplaying());

  // Shown again while it closes, it answers as ever.
  Tap(opener);
  engine::InputFeed::Tap(opener);
  Play(0.1);
  // False after 0.1 seconds, though the way out is still running: the flag falls when hiding
  // starts.
  EXPECT_FALSE(sheet.IsDisplaying());
  sheet.Display();
  Play(0.4);
  Tap("Close");
  EXPECT_FALSE(sheet.IsDisplaying());
  Tap(opener);
  EXPECT_TRUE(sheet.IsDisplaying());
}

TEST_F(UiScreenTest, AHiddenScreenIsMadeAnewInAnotherLanguage) {
  const auto changeLanguage = [] {
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction().Raise("de-DE");
    Step();
  };
  Tap("Open");
  const engine::Ref<LanternScreen> former = Named<OnDemand>("Later").Get<LanternScreen>();
  changeLanguage();
  // A screen in use is kept; only the change after the hide may destroy it, which empties the Ref.
  EXPECT_TRUE(former && former->IsDisplaying());
  PressBack();
  changeLanguage();
  EXPECT_FALSE(former);
  Tap("Open");
  EXPECT_TRUE(Named<OnDemand>("Later").IsDisplaying());
}

TEST_F(UiScreenTest, TheLastScreenOpenedLiesInFrontAndStaysForItsAnswer) {
  auto& popup = Named<UiPopup>("Sure");
  std::string answers;
  popup.onPositiveAction += [&] { answers += "yes "; };
  popup.onNegativeAction += [&] { answers += "no "; };
  Tap("Open");
  SavePicture(engine::Renderer::DrawFrame(), "sheet");
  popup.Display("Lanterns", "Light them all?", "Yes", "No");
  Play(0.4);
  SavePicture(engine::Renderer::DrawFrame(), "popup");
  // Both buttons get pressed in one showing, which works only because a press doesn't hide the
  // popup.
  Tap("Negative");
  Tap("Positive");
  EXPECT_EQ(answers, "no yes ");
  PressBack();
  EXPECT_FALSE(popup.IsDisplaying());
  EXPECT_TRUE(Named<OnDemand>("Later").IsDisplaying());
}

TEST_F(UiScreenTest, TheBackKeyPassesNeitherAScreenThatRefusesItNorTheWaitingOverlay) {
  Tap("Open");
  // Lies above the sheet and refuses the back key by default, so both screens stay open: 2.
  Named("Plain").Display(false);
  PressBack();
  EXPECT_EQ(UiScreenManager::AmountOfScreensOpen(), 2);
  Named("Plain").Hide(false);
  // The sheet alone is left. It would close on the back key, but the overlay uses the press up, so
  // the count stays 1.
  LoadingScreenController::Display(true, "test");
  PressBack();
  EXPECT_EQ(UiScreenManager::AmountOfScreensOpen(), 1);
}

TEST_F(UiScreenTest, EveryShowingLeavesTheRegisterWithAHideOrWithTheScreen) {
  int ended = 0;
  UiScreenManager::ScreenEndDisplayAction() += [&] { ++ended; };
  Named("Plain").Display(true);
  Named("Sure").Display(true);
  Named("Plain").Display(true);
  EXPECT_EQ(UiScreenManager::AmountOfScreensOpen(), 3);
  // The register holds Plain, Sure, Plain. Closing Plain runs two removals and closing Sure one,
  // which makes 3 ends from two hides.
  UiScreenManager::CloseAllUiScreens();
  EXPECT_EQ(ended, 3);

  Named("Plain").Display(true);
  // Destroyed while showing, with no hide: onDestroyAction ends the entry, once, so 3 becomes 4.
  Named("Plain").Owner().Destroy();
  Step();
  EXPECT_EQ(ended, 4);
  EXPECT_FALSE(UiScreenManager::IsDisplayingScreen());
  EXPECT_EQ(SaidToBeOpen(), 0);
}

TEST_F(UiScreenTest, AScreenThatIsHiddenAsItBeginsToShowLeavesNothingOpen) {
  UiScreen& screen = Named("Sure");
  // Hides from inside the start of the showing, when the entry is already in the register.
  screen.beginDisplayAction += {&screen, &UiScreen::HideEventFriendly};
  screen.Display([] { ADD_FAILURE() << "It was overtaken."; }, false);
  Play(0.4);
  EXPECT_FALSE(screen.Owner().IsActiveSelf());
  EXPECT_EQ(SaidToBeOpen(), 0);
}

TEST_F(UiScreenTest, AScreenLoadedByClassOutlastsScenesUntilItHides) {
  WriteAsset("scenes/Cellar.scene", "[]");
  const engine::Ref<LanternScreen> screen = UiScreenManager::DisplayScreen<LanternScreen>(/*unloadOnHide=*/true);
  engine::Scenes::Load("Cellar");
  Play(0.4);
  // The same object after the change of scene, since its canvas is persisted and the map still
  // holds it.
  EXPECT_EQ(screen, &UiScreenManager::LoadUiScreen<LanternScreen>());
  Tap("Close");
  EXPECT_FALSE(screen);
  EXPECT_FALSE(UiScreenManager::IsScreenLoaded<LanternScreen>());
  // UiPopup has no template at the root of the assets, so loading it throws.
  EXPECT_THROW(UiScreenManager::LoadUiScreen<UiPopup>(), engine::Error);
}

TEST_F(UiScreenTest, ACanvasIsMadeOnceByItsClass) {
  struct Unknown : UiCanvas {};
  WriteAsset("Zorv/UiCanvas.template", R"({ template: "ui/Canvas", UiCanvas: {} })");
  UiCanvas& canvas = UiController::GetUiCanvas<UiCanvas>();
  EXPECT_EQ(&canvas, &UiController::GetUiCanvas<UiCanvas>());
  EXPECT_EQ(canvas.Owner().GetScene(), engine::Scenes::Persistent());
  EXPECT_THAT([] { UiController::GetUiCanvas<Unknown>(); },
              testing::ThrowsMessage<engine::Error>(HasSubstr("UI object not found: Unknown.")));
}

TEST_F(UiScreenTest, AMisspeltTemplateIsFoundBeforeAnybodyAsks) {
  // Building the object is enough to throw; nobody calls Display.
  EXPECT_THROW(Build(R"({ name: "Later", OnDemand: "Lantren" })"), engine::Error);
}

}  // namespace
}  // namespace Zorv::UI
