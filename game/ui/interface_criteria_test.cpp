// Tests of the criteria on menus, screens and the tutorial.
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/ui/menus/game_menu_controller.h"
#include "game/ui/services/notify_screen_close_behaviour.h"
#include "game/ui/services/ui_focus_handler.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "testing/criterion_fixture.h"

namespace Zorv::Conditions {

namespace {

using Game::UI::GameMenuController;
using Game::UI::UIFocusHandler;
using Gameplay::Tutorial::TutorialManager;

constexpr std::string_view kMenus = R"([{ template: "ui/MenuLayer", overrides: { Menus: { children: [
    { name: "Store", GameMenu: "Store" }, { name: "Options", GameMenu: "Options" } ] } } }])";
// The first two entries pair a step with the one that follows it, and the last stands alone: Dig
// leads to Sell, Sell to OpenShop, and after OpenShop the tutorial is over.
constexpr std::string_view kTutorial =
    R"([{ name: "Tutorial", TutorialManager: { tutorialSteps: [["Dig", "Sell"], ["Sell", "OpenShop"], "OpenShop"] } }])";

// Drives the criteria from outside: menus and tutorial steps go through their real controllers,
// while screens are imitated by raising the events that the criteria listen to.
class InterfaceCriteriaTest : public CriterionFixture {
 protected:
  static void OpenMenu(const std::string& id) {
    GameMenuController::Instance()->OpenMenu(id);
    // Half a second outlasts the controller's default transition of 0.3 seconds, so the next call
    // isn't refused as one made in mid-move.
    Play(0.5);
  }
  static void CloseCurrentMenu() {
    GameMenuController::Instance()->CloseCurrentMenu();
    Play(0.5);
  }
  static void OpenScreen() { UIFocusHandler::OnSetHasFocus().Raise(true); }
  // A close is two events, first the lost focus and then the id of the screen. A criterion that
  // needs the id can't hold before the second.
  static void CloseLastScreen(const std::string& id) {
    UIFocusHandler::OnSetHasFocus().Raise(false);
    UIFocusHandler::OnNotifyScreenCleared().Raise(id);
  }
  static void Complete(const std::string& step) { TutorialManager::Instance()->TryComplete(step); }
};

// The criterion follows the menu that opened last, not whether it is still open: it holds on after
// Store has closed and ends when Options opens. The lower-case id shows that case doesn't count.
TEST_F(InterfaceCriteriaTest, AMenuShowsUntilAnotherOpens) {
  StartWith(R"({ CriterionMenuShowing: "store" })", kMenus);
  EXPECT_FALSE(Holds());
  OpenMenu("Store");
  EXPECT_TRUE(Holds());
  CloseCurrentMenu();
  EXPECT_TRUE(Holds());
  OpenMenu("Options");
  EXPECT_FALSE(Holds());
}

// Opening Options closes Store, which makes Store the last one closed. Closing Options then takes
// that place from it.
TEST_F(InterfaceCriteriaTest, TheMenuThatClosedLastCountsInAnyCase) {
  StartWith(R"({ CriterionOnMenuClosed: "store" })", kMenus);
  OpenMenu("Store");
  EXPECT_FALSE(Holds());
  OpenMenu("Options");
  EXPECT_TRUE(Holds());
  CloseCurrentMenu();
  EXPECT_FALSE(Holds());
}

TEST_F(InterfaceCriteriaTest, ATransitionIsOnlySeenWhenAnotherCriterionReports) {
  StartWith(R"("CriterionMenuFinishedTransition", { not: { CriterionMenuShowing: "Store" } })");
  EXPECT_TRUE(Holds());
  LoadScene(kMenus);
  OpenMenu("Options");
  EXPECT_FALSE(Holds());
  // The one report comes with the opening, when the controller is already in transition. The end
  // of the transition brings no other, so the result stays false although the menu has long
  // stopped moving.
  EXPECT_EQ(TakeReports(), 1);
}

// With no settings it is enough that no screen is open. A required id must equal the closed one,
// or be a part of it when the full match is off: "Pack" is found in "PackScreen", but "pack"
// isn't, as case counts here.
TEST_F(InterfaceCriteriaTest, ScreensAreClosedAfterTheRequiredOne) {
  const struct {
    std::string settings;
    bool holdsAtFirst;
    bool holdsAfterClose;
    int reportsOfClose;
  } cases[] = {
      {"", true, true, 1},
      {R"(requireSpecificLastScreenId: true, requiredScreenId: "PackScreen")", false, true, 2},
      {R"(requireSpecificLastScreenId: true, requiredScreenId: "Pack")", false, false, 2},
      {R"(requireSpecificLastScreenId: true, requiredScreenId: "Pack", requireFullMatch: false)", false, true, 2},
      {R"(requireSpecificLastScreenId: true, requiredScreenId: "pack", requireFullMatch: false)", false, false, 2},
  };
  for (const auto& [settings, holdsAtFirst, holdsAfterClose, reportsOfClose] : cases) {
    SCOPED_TRACE(settings);
    StartWith("{ CriterionUIScreensClosed: {" + settings + "} }");
    EXPECT_EQ(Holds(), holdsAtFirst);
    CloseLastScreen("PackScreen");
    EXPECT_EQ(Holds(), holdsAfterClose);
    // Without a required id only the focus event reports; with one, the event that brings the id
    // reports too.
    EXPECT_EQ(TakeReports(), reportsOfClose);
    OpenScreen();
    EXPECT_FALSE(Holds());
    UIFocusHandler::OnSetHasFocus().Raise(false);
    // Focus is lost again but no id follows. The result is back to that of the start, so opening a
    // screen has made the criterion forget which one closed last.
    EXPECT_EQ(Holds(), holdsAtFirst);
    KillAndReopen();
  }
}

// Each letter is a look before the next close of Shop. With index 0 in a cycle of 3 it holds after
// 0, 3 and 6 closes; with index 2 and no cycle it holds after 2 and never again in the seven
// looks. The closes of Options in between don't count.
TEST_F(InterfaceCriteriaTest, AScreensClosesAreCountedRoundTheCycle) {
  for (const auto& [settings, expected] :
       {std::pair<std::string, std::string>{"targetIndex: 0, totalCycleCount: 3", "x..x..x"},
        {"targetIndex: 2", "..x...."}}) {
    StartWith(R"({ CriterionScreenCycleStep: { targetId: "Shop", )" + settings + "} }");
    std::string seen;
    while (seen.size() < expected.size()) {
      seen += Holds() ? 'x' : '.';
      Game::UI::NotifyScreenCloseBehaviour::OnScreenClosed().Raise("Shop");
      Game::UI::NotifyScreenCloseBehaviour::OnScreenClosed().Raise("Options");
    }
    EXPECT_EQ(seen, expected);
    KillAndReopen();
  }
}

TEST_F(InterfaceCriteriaTest, TheWelcomeBackFlowCountsUntilTheViewIsNextClear) {
  StartWith(R"("CriterionCompletedWelcomeBackFlow")");
  EXPECT_FALSE(Holds());
  Gameplay::Economy::OfflineEarningsProcessor::OnFinalPostCloseActionCompleted().Raise();
  // An open screen doesn't end the flow; the close below, which clears the view, does.
  OpenScreen();
  EXPECT_TRUE(Holds());
  EXPECT_EQ(TakeReports(), 2);
  CloseLastScreen("Shop");
  EXPECT_FALSE(Holds());
}

TEST_F(InterfaceCriteriaTest, TheTutorialCriteriaFollowAManagerThatALaterSceneBrings) {
  // Without a manager, at its start, and after each of the three steps.
  for (const auto& [term, expected] : {std::pair{R"("CriterionTutorialActive")", ".xxx."},
                                       {R"({ CriterionTutorialStepActive: "Sell" })", "..x.."},
                                       {R"({ CriterionTutorialStepComplete: "Sell" })", "...xx"},
                                       {R"({ CriterionTutorialStepComplete: "OpenShop" })", "....x"},
                                       {R"({ CriterionTutorialStepComplete: "Juggle" })", "....."}}) {
    StartWith(term);
    // The first letter is taken before the scene with the manager is loaded, so the criteria have
    // to find it later.
    std::string seen(1, Holds() ? 'x' : '.');
    LoadScene(kTutorial);
    // The empty id completes nothing, so its letter shows the tutorial at its start.
    for (const char* step : {"", "Dig", "Sell", "OpenShop"}) {
      Complete(step);
      seen += Holds() ? 'x' : '.';
    }
    EXPECT_EQ(seen, expected) << term;
    // Complete steps outlive a kill, so only a wipe gives the next term a fresh tutorial.
    WipePhone();
  }
}

TEST_F(InterfaceCriteriaTest, ACompleteStepIsNoLongerWatchedAndStaysCompleteAfterAKill) {
  StartWith(R"({ CriterionTutorialStepComplete: "Dig" })", kTutorial);
  Complete("Dig");
  EXPECT_EQ(TakeReports(), 1);
  Complete("Sell");
  EXPECT_EQ(TakeReports(), 0);
  Step();

  KillAndReopen();
  StartWith(R"({ CriterionTutorialStepComplete: "Dig" })", kTutorial);
  EXPECT_TRUE(Holds());
  EXPECT_EQ(TutorialManager::Instance()->CurrentStep(), "OpenShop");
}

}  // namespace

}  // namespace Zorv::Conditions
