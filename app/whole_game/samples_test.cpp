// The samples, through the buttons of their scene.
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "services/device/vibrator_stand_in.h"
#include "services/web/local_server.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"
#include "testing/remote_table.h"

namespace Zorv::Samples {
namespace {

// Drives the Samples scene as a player would: a test opens it, clicks buttons found by sample and
// name, and reads that sample's Result label. Open and Press both end in a Step, so what the click
// caused has run before a label is read. The scene has to be opened again after each reopening,
// which is how the tests tell what was saved from what was merely in memory. Tables, remote values
// and web routes are put in place before Open.
class SamplesTest : public GameFixture {
 protected:
  static void Open() {
    engine::Loop::Start({.firstScene = "Samples"});
    Step();
  }

  // The name is sought below the sample, so many samples can each have a "Result". Both must be in
  // the active scene, as the pointers are dereferenced straight away.
  static engine::Object& Find(std::string_view sample, std::string_view name) {
    return *engine::Scenes::Active().Find(sample)->FindBelow(name);
  }
  static void Press(std::string_view sample, std::string_view name) {
    Find(sample, name).Require<engine::Button>().Click();
    Step();
  }
  static std::string Result(std::string_view sample) { return Find(sample, "Result").Require<engine::Label>().Text(); }
  // With no dialog up this gives an empty Overlay, so a test fails on its title instead of
  // following a null pointer.
  static engine::Overlay Dialog() {
    const engine::Overlay* dialog = engine::SystemOverlay::Current();
    return dialog ? *dialog : engine::Overlay();
  }

  // The data goes in as raw text, so a caller can add sibling fields after it: "{},
  // excludeFromDataStore: true" closes data at {} and sets a second field beside it.
  void WriteEventTable(const std::string& type, const std::string& data) const {
    WriteAsset("data/events/LimitedTimeEvent.asset", "{ $type: \"" + type + "\", data: " + data + "}");
  }
};

TEST_F(SamplesTest, PlaysAndEachPlayersScoreAreRemembered) {
  Open();
  EXPECT_EQ(Result("Plays"), "1");
  Press("Player1", "Score");
  Press("Player2", "Score");
  Press("Player2", "Score");
  SavePicture(engine::Renderer::DrawFrame(), "samples");

  CloseAndReopen();
  Open();
  EXPECT_EQ(Result("Plays"), "2");
  EXPECT_EQ(Result("Player1"), "1");
  EXPECT_EQ(Result("Player2"), "2");
}

TEST_F(SamplesTest, TheTimerGoesOnWhileThePlayerIsAwayAndThatTimeIsShown) {
  // Joins the names of the active panels, so equality with one name also proves that the other two
  // are hidden.
  const auto panels = [] {
    std::string shown;
    for (const char* name : {"NoTimer", "Running", "Completed"})
      shown += Find("Timer", name).IsActiveSelf() ? name : "";
    return shown;
  };
  Open();
  EXPECT_EQ(panels(), "NoTimer");
  Press("Timer", "NoTimer");
  EXPECT_EQ(Result("Timer"), "60");
  // 60 seconds less 20 away leaves 40.
  Leave(20);
  EXPECT_EQ(Result("Timer"), "40");
  EXPECT_EQ(Result("Idle"), "20");

  // Another 30 seconds pass while the game is closed: 40 - 30 = 10 remain. Idle tells of the
  // latest absence alone, so it is 30 and not 50.
  CloseAndReopen(30);
  Open();
  Step();
  EXPECT_EQ(panels(), "Running");
  EXPECT_EQ(Result("Timer"), "10");
  EXPECT_EQ(Result("Idle"), "30");
  Play(10);
  EXPECT_EQ(panels(), "Completed");
  Press("Timer", "Completed");
  EXPECT_EQ(panels(), "NoTimer");
}

TEST_F(SamplesTest, HapticTypesWrapRoundBothWays) {
  Open();
  EXPECT_EQ(Result("Haptic"), "Selection");
  Press("Haptic", "Previous");
  EXPECT_EQ(Result("Haptic"), "Soft");
  Press("Haptic", "Next");
  EXPECT_EQ(Result("Haptic"), "Selection");
}

TEST_F(SamplesTest, ASceneSwitchesHapticsAndPlaysOneWithoutCode) {
  Open();
  // A reference, so it grows with the presses below; the size taken first discounts whatever was
  // told before them.
  const auto& told = services::Get<services::VibratorStandIn>().Told();
  const std::size_t before = told.size();
  EXPECT_EQ(Result("HapticSwitch"), "On");
  // The first Thud comes while haptics are on, the second after Switch has turned them off, so one
  // entry is added and not two.
  for (const char* button : {"Thud", "Switch", "Thud"}) Press("HapticSwitch", button);
  EXPECT_EQ(Result("HapticSwitch"), "Off");
  ASSERT_EQ(told.size(), before + 1);
  EXPECT_EQ(told.back(), "Predefined 3");
}

TEST_F(SamplesTest, TheOfferWallShowsOnePanelAtATime) {
  Open();
  EXPECT_FALSE(Find("OfferWall", "RewardInfo").IsActiveSelf());
  Press("OfferWall", "Landing");
  EXPECT_TRUE(Find("OfferWall", "RewardInfo").IsActiveSelf());
  EXPECT_FALSE(Find("OfferWall", "Landing").IsActiveSelf());
}

TEST_F(SamplesTest, RemoteValuesAreFetchedAndShown) {
  const auto remote = RemoteTable::Install();
  Open();
  // Two values are delivered; the texts expected below for String and Float don't come from this
  // delivery.
  remote->Deliver({{"example_int", "42"}, {"example_bool", "false"}});
  EXPECT_EQ(Result("Refresh"), "Fetched Values At 2025-01-06 12:00:00");
  for (const auto& [button, text] :
       {std::pair{"String", "Hello"}, {"Int", "42"}, {"Float", "1.5"}, {"Bool", "False"}}) {
    Press("Values", button);
    EXPECT_EQ(Result("Values"), text);
  }

  Press("Refresh", "Fetch");
  remote->Fail();
  EXPECT_EQ(Result("Refresh"), "Failed to fetch values");
}

TEST_F(SamplesTest, APushedOfferIsShownAndBought) {
  Open();
  engine::InputFeed::PressKey(engine::Key::Space);
  Step();
  EXPECT_EQ(Find("Offer", "Contents").Require<engine::Label>().Text(), "GOLD : 500\nGEMS : 20");
  SavePicture(engine::Renderer::DrawFrame(), "samples_offer");

  // Goes through the input feed at the button's place on the screen, whereas Press clicks the
  // object itself.
  engine::InputFeed::Tap(engine::FindTapPoint("Buy"));
  Step(2);
  EXPECT_EQ(Dialog().title, "Example Purchase");
  EXPECT_EQ(Dialog().message, "gold_sack purchased!");
}

TEST_F(SamplesTest, AnEventStartsOnlyFromItsData) {
  WriteEventTable("DataAssetLimitedTimeEvent", "{}, excludeFromDataStore: true");
  Open();
  Press("Event", "Start");
  EXPECT_THAT(Dialog().title, testing::StartsWith("DataAssetLimitedTimeEvent not found!"));

  KillAndReopen();
  // Written before Open, so the new run finds this table. Null data gives another message than an
  // excluded asset, and an empty object is enough to start the event.
  WriteEventTable("DataAssetLimitedTimeEvent", "null");
  Open();
  Press("Event", "Start");
  EXPECT_THAT(Dialog().title, testing::StartsWith("Event data not found."));
  EXPECT_EQ(Result("Event"), "");

  KillAndReopen();
  WriteEventTable("DataAssetLimitedTimeEvent", "{}");
  Open();
  Press("Event", "Start");
  EXPECT_EQ(Result("Event"), "Started");
}

TEST_F(SamplesTest, AWebPageOpensOverTheGameAndItsToolbarClosesIt) {
  services::Get<services::LocalServer>().Route("https://pages.mine.example/hub", {.body = "<p id='page'>Hello</p>"});
  Open();
  Press("WebPage", "Open");
  Play(1);
  // FindTapTarget throws when there is no such target, so it serves here as the test for whether
  // the page is up.
  EXPECT_NO_THROW(engine::FindTapTarget("page"));
  engine::InputFeed::Tap(engine::FindTapPoint("WebPageDone"));
  Step(3);
  EXPECT_THROW(engine::FindTapTarget("page"), engine::Error);
}

}  // namespace
}  // namespace Zorv::Samples
