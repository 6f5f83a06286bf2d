// The real scenes, from the splash to the stage, as a player meets them.
#include "app/newcomer.h"
#include "app/player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/slider.h"
#include "engine/ui/tap_point.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/save/timers/idle_time_handler.h"
#include "game/startup/loading_screen_helper.h"
#include "testing/pictures.h"

namespace app {
namespace {

using engine::Scenes;
using testing::ElementsAre;
using testing::HasSubstr;
using namespace Zorv::Lifecycle;

// Starts the program at its splash and follows a player through consent, age and loading into the
// open mine, and later through kills, absences and a reset. ExpectOpenMine states the goal: the
// interface and the stage are loaded and no cover is left over them. The order of the lifecycle's
// hooks is read back from the log, so a test that judges a later stretch clears the log first.
// ShuffledBootTest takes the same way in with the hooks in an order drawn from a seed.
class BootTest : public PlayingFixture {
 protected:
  BootTest() { engine::Platform::Get<engine::AppFacts>().isDevelopment = true; }

  static std::vector<std::string> LoadedScenes() {
    std::vector<std::string> names;
    for (const engine::Scene& scene : Scenes::Loaded()) names.push_back(scene.Name());
    return names;
  }
  static bool Shows(std::string_view name) {
    // An object that doesn't exist counts as not shown, but UI_Mine itself has to be loaded.
    const engine::Object* object = Scenes::ByName("UI_Mine").Find(name);
    return object && object->IsActiveInHierarchy();
  }
  static void ExpectOpenMine() {
    // ElementsAre also holds the order, and fails if the Boot scene is still loaded.
    EXPECT_THAT(LoadedScenes(), ElementsAre("UI_Mine", "Stage_01"));
    for (const char* cover : {"FirstLoading", "AcceptTerms", "AgeCheck"}) EXPECT_FALSE(Shows(cover)) << cover;
    EXPECT_FALSE(Zorv::UI::LoadingScreenController::IsDisplaying());
  }

  // Leaves a picture for each shape of window.
  static void Photograph(const std::string& name) {
    // The upright 540 by 960 comes last, so the test goes on in that window after its pictures.
    for (const auto& [suffix, width, height] :
         {std::tuple{"_wide", 1280, 720}, std::tuple{"_small", 270, 600}, std::tuple{"", 540, 960}}) {
      engine::InputFeed::Resize(width, height);
      // One frame lets the layout take the new size before it is drawn.
      Step();
      SavePicture(engine::Renderer::DrawFrame(), "boot_" + name + suffix);
    }
  }

  // The lifecycle's lines that have this in them, since the log was last cleared.
  std::vector<std::string> Tiers(std::string_view having = "") const {
    std::vector<std::string> tiers;
    for (const std::string& line : Logged(engine::LogLevel::Info)) {
      // An empty filter is found in any line and so keeps all the lifecycle's lines.
      if (!line.starts_with("LifecycleLogs") || line.find(having) == std::string::npos) continue;
      // Cuts the prefix up to the first colon and space, so that "LifecycleLogs: SceneStartAction"
      // would give "SceneStartAction".
      tiers.push_back(line.substr(line.find(": ") + 2));
    }
    return tiers;
  }
};

TEST_F(BootTest, ANewPlayerAcceptsTheTermsGivesAnAgeAndSeesTheStage) {
  Boot();
  Play(0.5);
  EXPECT_THAT(LoadedScenes(), ElementsAre("Boot"));
  Photograph("splash");

  Play(5);
  EXPECT_TRUE(Shows("FirstLoading"));
  EXPECT_FALSE(Shows("AgeCheck"));
  Photograph("consent");

  Follow("0 tap AcceptTerms");
  // Consent alone doesn't open the mine; the cover stays until an age is confirmed.
  EXPECT_TRUE(Shows("FirstLoading"));
  Photograph("age_unset");
  Follow("0 tap AgeSlider");
  EXPECT_EQ(TextOf("AgeCheck/Age"), "50");
  Photograph("age");

  Follow("0 tap ConfirmAge");
  ExpectOpenMine();
  EXPECT_EQ(TextOf("StageName"), "Stage 1");
  Photograph("stage");
}

TEST_F(BootTest, ReadingTheTermsIsNotAcceptingThem) {
  Boot();
  // Plays to just after the tap at second 2, and then three frames more, so that the message is
  // met as it comes up.
  app::Play(ParseScript("2 tap ViewTerms"), 2.02);
  Step(3);
  ASSERT_TRUE(engine::SystemOverlay::Current());
  EXPECT_THAT(engine::SystemOverlay::Current()->message, HasSubstr("privacy"));
  Play(5);
  EXPECT_TRUE(Shows("AcceptTerms"));
}

TEST_F(BootTest, AnAgeBelowEighteenCannotBeConfirmed) {
  Boot();
  Follow("2 tap AcceptTerms");
  auto& slider = engine::FindTapTarget("AgeSlider").Require<engine::Slider>();
  slider.SetValue(17);
  // The button can't be tapped at 17, and a tap without a target throws; 18 is the lowest age that
  // passes.
  EXPECT_ANY_THROW(Follow("0 tap ConfirmAge"));
  slider.SetValue(18);
  Follow("0 tap ConfirmAge");
  ExpectOpenMine();
}

TEST_F(BootTest, NobodyIsAskedTwiceEvenAfterAKill) {
  Boot();
  Follow("2 tap AcceptTerms");
  // Killed between the two questions: the accepted terms must already be kept, and the next start
  // goes straight to the age.
  KillAndReopen();
  Boot();
  Follow("2.5 tap AgeSlider\n3 tap ConfirmAge");
  KillAndReopen();
  Boot();
  // The cover is still there after 1.4 seconds and gone after 2.5, with nothing asked.
  Play(1.4);
  EXPECT_TRUE(Shows("FirstLoading"));
  Photograph("loading");
  Play(1.1);
  ExpectOpenMine();
}

TEST_F(BootTest, TheHudFollowsTheWallets) {
  using namespace Gameplay::Economy;
  EnterPastTheBasics();
  // Emptied first, so that the amounts are exactly 120 and 7 whatever entering the mine has given.
  CurrencyWallet::Coins().ClearWallet();
  CurrencyWallet::Gems().ClearWallet();
  CurrencyWallet::Coins().AddCurrency(120);
  CurrencyWallet::Gems().AddCurrency(7);
  EXPECT_EQ(TextOf("Coins/Amount"), "120");
  EXPECT_EQ(TextOf("Gems/Amount"), "7");
}

TEST_F(BootTest, TheLogShowsEveryTierOnceAndInOrder) {
  BootAndAnswer();
  std::vector<std::string> expected;
  const auto add = [&](std::initializer_list<std::string> tiers, const std::string& ending = "") {
    for (const std::string& tier : tiers) expected.push_back(tier + ending);
  };
  const auto addLoadOf = [&](const std::string& scene) {
    // One scene gives four lines, the first for Boot being "EarlyLoadedSceneAction (Boot)".
    add({"EarlyLoadedSceneAction", "LoadedSceneAction", "LateLoadedSceneAction", "SceneLoadCompleteAction"},
        " (" + scene + ")");
  };
  // The empty rank in the middle stands for the plain tier between Early and Late; the loop gives
  // six lines, all before Boot's own.
  for (const std::string rank : {"Early", "", "Late"}) {
    add({rank + "LoadedFirstValidSceneAction", rank + "LoadedFirstValidSceneOrResetGameCompleteAction"});
  }
  addLoadOf("Boot");
  add({"FirstSceneStartAction", "SceneStartAction", "FirstFrameAfterSceneStartAction"});
  add({"PreUnloadSceneAction (Boot)", "SceneLoadStartAction (from Boot)"});
  addLoadOf("UI_Mine");
  addLoadOf("Stage_01");
  // Two scenes start together, so their start tier comes twice, but the frame after them is told
  // once.
  add({"SceneStartAction", "SceneStartAction", "FirstFrameAfterSceneStartAction"});
  EXPECT_EQ(Tiers("Scene"), expected);
}

TEST_F(BootTest, AnHourAwayShowsTheFocusTiersAndTheSeconds) {
  BootAndAnswer();
  // Drops the lines of the boot, so that those of the absence stand alone.
  log.clear();
  Follow("0 leave 3600");
  EXPECT_THAT(Tiers("Focus"), ElementsAre("ApplicationFocusEarlyAction (lost)", "ApplicationFocusAction (lost)",
                                          "ApplicationFocusLateAction (lost)", "ApplicationFocusEarlyAction (gained)",
                                          "ApplicationFocusAction (gained)", "ApplicationFocusLateAction (gained)",
                                          "ApplicationGainFocusAction (3600 s away)"));
  EXPECT_NEAR(Zorv::Timing::IdleTimeHandler::LastCalculatedIdleTime(), 3600, 1);
}

TEST_F(BootTest, AResetGoesThroughTheBootSceneWithOnlyTheResetTiersAndAsksNothing) {
  BootAndAnswer();
  log.clear();
  // The message covers the first half second: it is read at 0.3, and by 0.8 the Boot scene stands
  // alone.
  ResetGameHandler::ResetGame(ResetGameOptions(0.5f, "Resetting..."));
  Play(0.3);
  EXPECT_EQ(TextOf("Message"), "Resetting...");
  Photograph("reset");
  Play(0.5);
  EXPECT_THAT(LoadedScenes(), ElementsAre("Boot"));

  Play(1.4);  // Too short for the first loading screen's timer.
  ExpectOpenMine();
  EXPECT_THAT(Tiers("First"), testing::Not(testing::Contains("FirstSceneStartAction")));
  // The filter would also catch the tiers for the first valid scene alone, so this list shows that
  // a reset doesn't raise them.
  EXPECT_THAT(Tiers("FirstValidScene"), ElementsAre("EarlyLoadedFirstValidSceneOrResetGameCompleteAction",
                                                    "LoadedFirstValidSceneOrResetGameCompleteAction",
                                                    "LateLoadedFirstValidSceneOrResetGameCompleteAction"));
}

class ShuffledBootTest : public BootTest, public testing::WithParamInterface<std::uint32_t> {};

TEST_P(ShuffledBootTest, TheNewcomerGetsInWhateverTheOrderOfTheHooks) {
  engine::Loop::Start({.hookShuffleSeed = GetParam()});
  SendInNewcomer();
  // An empty script: five seconds pass without a touch.
  app::Play({}, 5);
  ExpectOpenMine();
  EXPECT_TRUE(Zorv::AgeCheck::AgeCheckHandler::HasAssignedAge());

  CloseAndReopen(600);
  // The reopened program starts a new loop, which needs the seed again to keep the same order.
  engine::Loop::Start({.hookShuffleSeed = GetParam()});
  Play(3);
  ExpectOpenMine();
}
// The end of the range is left out, so the seeds are 1 to 6.
INSTANTIATE_TEST_SUITE_P(Seeds, ShuffledBootTest, testing::Range(1u, 7u));

}  // namespace
}  // namespace app
