// The boost for an advert, as a player meets it.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/income/tip_manager.h"
#include "game/economy/place/stage_manager.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/analytics/attribution_stand_in.h"
#include "services/journal.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using testing::Contains;

// Drives the mine through the boost popup by taps and played time, and reads the outcome from the
// global speed modifier, from what the screen shows and from the journal. Prices, fill rates and
// the removal of adverts are set before the mine is entered, while a failing advert is ordered
// just before the tap that shows it. A pace of 1 is the mine without a boost, 2 the mine with one.
class AdBoostTest : public PlayingFixture {
 protected:
  static void Enter() { EnterPastTheBasics(); }
  static void Tap(const std::string& name) {
    // Qualified, since the fixture's Play, which takes seconds, hides the one that takes a script.
    app::Play(ParseScript("0 tap " + name));
    Play(0.4);
  }
  // Also finds what is switched off, as the tests on FreeBoost need; the name has to exist, since
  // the result is dereferenced.
  static engine::Object& Named(const char* name) { return *engine::Scenes::ByName("UI_Mine").Find(name); }
  static float Pace() { return GlobalSpeedModifierController::GlobalSpeedModifier(); }
  static void Photograph(const std::string& name) { PlayingFixture::Photograph("boost_" + name); }
};

TEST_F(AdBoostTest, WhatAnAdvertEarnedReachesTheMeasurementPartner) {
  services::AdMediationStandIn::kSettings.Set("price", "0.25");
  Enter();
  Tap("OpenBoost");
  Tap("WatchForBoost");
  Play(7);
  const auto reports = services::Journal::Find(services::AttributionStandIn::File(), "call", "TrackAdRevenue");
  // Stops here unless there is exactly one report, because the next line reads the first.
  ASSERT_THAT(reports, testing::SizeIs(1));
  EXPECT_EQ(reports[0].Find("revenue")->AsNumber(), 0.25);
}

TEST_F(AdBoostTest, OnlyAWatchedAdvertDoublesThePace) {
  Enter();
  EXPECT_GT(Tips::TipManager::TipChance(), 0);
  Photograph("idle");
  Tap("OpenBoost");
  Tap("WatchForBoost");
  // Closes the advert before its end, so the pace has to stay at 1.
  engine::SystemOverlay::Press("Close");
  Play(2);
  EXPECT_EQ(Pace(), 1);

  Tap("WatchForBoost");
  Play(7);
  EXPECT_EQ(Pace(), 2);
  Photograph("screen");

  // So large an amount, given past the button, brings the boost to where the button takes no more.
  Named("AdBoost").Require<TimedBoostHandler>().ActivateBoost(100000);
  EXPECT_THAT(Look().disabled, Contains("WatchForBoost"));
  Tap("AdBoostPopup/Panel/Close");
  Named("IncomeBoost_x5").Require<TimedBoostHandler>().ActivateBoost();
  Step();
  EXPECT_THAT(Look().texts, Contains("x5"));
  Photograph("running");
}

TEST_F(AdBoostTest, AnAdvertThatDoesntStartIsTold) {
  Enter();
  Tap("OpenBoost");
  services::Get<services::AdMediationStandIn>().FailWith(-4205);
  Tap("WatchForBoost");
  EXPECT_THAT(Look().texts, Contains("That ad didn't start"));
  Tap("OK");
  EXPECT_EQ(engine::SystemOverlay::Current(), nullptr);
  EXPECT_EQ(Pace(), 1);
  EXPECT_THAT(TakeErrors(), Contains(testing::HasSubstr("Ad display failure")));
}

TEST_F(AdBoostTest, TheButtonWaitsForAnAdvertAndSaysSo) {
  const auto& settings = services::AdMediationStandIn::kSettings;
  settings.Set("fill_rate", "0");
  Enter();
  Tap("OpenBoost");
  EXPECT_THAT(Look().disabled, Contains("WatchForBoost"));
  EXPECT_THAT(Look().texts, Contains(testing::StartsWith("No ad is ready")));
  Photograph("no_advert");

  settings.Set("fill_rate", "1");
  // The popup stays open: its button has to wake by itself once a later request is filled.
  Play(6);
  EXPECT_THAT(Look().tappable, Contains("WatchForBoost"));
  EXPECT_THAT(TakeErrors(), Contains(testing::HasSubstr("NoFill")));
}

TEST_F(AdBoostTest, WhileAdvertsAreRemovedItComesWithoutOne) {
  services::RemoteConfigTable::Set("adverts_removed", "true");
  Enter();
  Tap("OpenBoost");
  EXPECT_FALSE(CanTap("WatchForBoost"));
  Tap("TakeBoost");
  // No advert has to play, so the pace is 2 right after the tap.
  EXPECT_EQ(Pace(), 2);
  Photograph("without_advert");

  Named("AdBoost").Require<TimedBoostHandler>().ActivateBoost(100000);
  EXPECT_THAT(Look().disabled, Contains("TakeBoost"));
}

TEST_F(AdBoostTest, NobodyIsGivenABoostBeforeItIsKnown) {
  PlayingFixture::Enter();
  // 90000 seconds are 25 hours, so the absence alone would be long enough for the gift.
  CloseAndReopen(90000);
  Boot();
  Play(3);
  EXPECT_FALSE(Named("FreeBoost").IsActiveSelf());
}

TEST_F(AdBoostTest, WhoeverStayedAwayForADayGetsOneFree) {
  Enter();
  EXPECT_FALSE(Named("FreeBoost").IsActiveSelf());
  CloseAndReopen(90000);
  Boot();
  Play(3);
  Tap("CollectEarnings");
  Photograph("free");

  Tap("FreeBoost");
  EXPECT_EQ(Pace(), 2);
  // Loads the stage anew, to show that a gift once taken doesn't come back with it.
  Gameplay::Stages::StageManager::LoadCurrentStage();
  Play(4);
  EXPECT_FALSE(Named("FreeBoost").IsActiveSelf());
}

}  // namespace
}  // namespace app
