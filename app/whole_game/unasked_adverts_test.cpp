// Banners and interstitials in the real scenes, and the scene of advert samples.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/loop/loop.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/ui/tap_point.h"
#include "engine/ui/ui_rect.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/interstitial_ad_manager.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/services/undisturbed_show.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using services::RemoteConfigTable;
using testing::Contains;
using testing::Not;
using testing::StartsWith;
using Zorv::Adverts::AdInstanceInfo;
using Zorv::Adverts::AdType;
using Zorv::Adverts::AdvertManager;

// The tests enter the game, start further sessions by loading the boot scene again, and then read
// two things: what is on the screen, and whether an interstitial is due. The constructor puts the
// stage and the delay in place before a test body calls Enter(). Settings a test needs for its
// whole course are set before it enters as well.
class UnaskedAdvertsTest : public PlayingFixture {
 protected:
  UnaskedAdvertsTest() {
    engine::Preferences::SetString("Current Stage", "2");
    RemoteConfigTable::Set("interstitial_delay", "12");
  }

  // The setting comes before Enter() so that the zero seconds already hold in the first session.
  // Enter() counts as that first session, so StartSessions(3) after it makes the fourth, in which
  // interstitials may begin.
  static void EnterAsVeteran() {
    RemoteConfigTable::Set("ads_start_seconds_played", "0");
    Enter();
    SkipTutorial();
    Play(2);
  }

  // As a change of stage does.
  static void StartSessions(int count) {
    for (int session = 0; session < count; ++session) {
      Zorv::Lifecycle::SceneLoader::LoadScene("Boot");
      Play(2);
    }
  }

  // Counts from this call on, so adverts shown earlier don't matter. The comparison adds 1 for an
  // interstitial and 0 for a banner or a rewarded advert.
  void CountInterstitials() {
    AdvertManager::AdDisplayStartAction() +=
        [this](const AdInstanceInfo& advert) { interstitials += advert.AdType == AdType::Interstitial; };
  }

  // A scene such as the map may have no manager at all. That counts as not scheduled, and the
  // check for empty must come before front().
  static bool IsScheduled() {
    const auto running = engine::Scenes::All<InterstitialAdManager>();
    return !running.empty() && running.front()->ShouldDisplayInterstitials();
  }

  // Looks every quarter of a second, at most 100 times, so it gives up after 25 seconds. The text
  // must match whole: "Ad in 4..." isn't found while "Ad in 3..." is shown. The ASSERT ends only
  // this helper, and the calling test goes on after a failure.
  static void PlayUntilSeen(const std::string& text) {
    for (int glance = 0; glance < 100 && std::ranges::count(Look().texts, text) == 0; ++glance) Play(0.25);
    ASSERT_THAT(Look().texts, Contains(text));
  }

  int interstitials = 0;
};

// Five sessions with the one from Enter(), which is more than a veteran needs. The number of
// sessions alone must not bring adverts to someone who is still in the tutorial.
TEST_F(UnaskedAdvertsTest, ANewPlayerIsLeftInPeace) {
  Enter();
  StartSessions(4);
  EXPECT_FALSE(IsScheduled());
  EXPECT_FALSE(CanTap("AdBanner"));
}

TEST_F(UnaskedAdvertsTest, TheBannerCoversNoButton) {
  EnterAsVeteran();
  ASSERT_TRUE(CanTap("AdBanner"));
  // Compares the first corner of each target's rectangle with the height of the banner. Targets
  // without a rectangle can't be compared, and the banner itself would fail, so both are passed
  // over.
  for (engine::Object* target : TapTargets()) {
    const auto* rect = target->Get<engine::UiRect>();
    if (!rect || target->Name() == "AdBanner") continue;
    EXPECT_GE(rect->WorldCorners()[0].y, engine::AdMediation::kBannerHeight) << target->Path();
  }
  Photograph("banner");

  // The height is taken while the banner shows. It must be the same when an open screen has hidden
  // the banner, or the buttons would jump with each screen.
  const engine::Object& button = *engine::Scenes::Active().Find("OpenUnlocks");
  const float lifted = button.Position().y;
  Tap("OpenUnlocks");
  EXPECT_FALSE(AdvertManager::IsDisplayingAd(AdType::Banner));
  EXPECT_EQ(button.Position().y, lifted);
  Tap("Close");
  EXPECT_TRUE(CanTap("AdBanner"));

  Tap("OpenMap");
  Play(1);
  ASSERT_EQ(engine::Scenes::Active().Name(), "MineProgressionMap");
  EXPECT_FALSE(AdvertManager::IsDisplayingAd(AdType::Banner));
}

TEST_F(UnaskedAdvertsTest, InterstitialsBeginInTheFourthSessionWithoutARewardedAdvert) {
  EnterAsVeteran();
  StartSessions(2);
  EXPECT_FALSE(IsScheduled());
  // The count of sessions has to outlive a kill. If it began anew, the single session after the
  // return could not be enough.
  KillAndReturn();
  StartSessions(1);
  EXPECT_TRUE(IsScheduled());

  // The rewarded advert is watched in the middle of a countdown, which it has to cancel. It also
  // sets the wait back: two more sessions are too few, the third is enough again.
  PlayUntilSeen("Ad in 4...");
  Tap("OpenBoost");
  WatchAdvert("WatchForBoost");
  Tap("Close");
  EXPECT_THAT(Look().texts, Not(Contains(StartsWith("Ad in"))));
  StartSessions(2);
  EXPECT_FALSE(IsScheduled());
  StartSessions(1);
  EXPECT_TRUE(IsScheduled());

  // A rewarded advert counts wherever it is shown. An interstitial was due before the trip to the
  // map, so the false after the next session comes from this advert.
  Tap("OpenMap");
  Play(1);
  AdvertManager::DisplayAd(AdType::VideoReward, "elsewhere");
  Play(7);
  StartSessions(1);
  EXPECT_FALSE(IsScheduled());
}

TEST_F(UnaskedAdvertsTest, AnInterstitialWaitsForItsCountdownForScreensAndForTheFinger) {
  EnterAsVeteran();
  StartSessions(3);
  CountInterstitials();
  PlayUntilSeen("Ad in 3...");
  Photograph("interstitial_countdown");

  // Ten seconds behind an open screen are more than the three that were left. The countdown
  // therefore stops at 0 and holds the advert back until the screen is closed, and even then the
  // tap on Close doesn't bring it at once.
  Tap("OpenBoost");
  Play(10);
  Tap("Close");
  EXPECT_THAT(Look().texts, Contains("Ad in 0..."));
  EXPECT_EQ(interstitials, 0);
  Play(3);
  EXPECT_EQ(interstitials, 1);
  Play(6);
  EXPECT_THAT(Look().texts, Not(Contains(StartsWith("Ad in"))));

  // The loop steps until the next attempt begins, which shows either in the count or in
  // IsScheduled() turning false. Shortly afterwards it must be true again, or one failure would
  // end the adverts for the session.
  services::Get<services::AdMediationStandIn>().FailWith(-4205);
  while (interstitials < 2 && IsScheduled()) Step();
  Play(0.3);
  EXPECT_TRUE(IsScheduled()) << "A failure ends the pause.";
  EXPECT_THAT(TakeErrors(), Contains(testing::HasSubstr("Ad display failure")));
}

TEST_F(UnaskedAdvertsTest, APackIsNotInterruptedAndNobodyWaitsForWhatWasSwitchedOff) {
  using Gameplay::Castle::GatedContentManager;
  EnterAsVeteran();
  GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  StartSessions(3);
  CountInterstitials();
  // Opened through the handler, without the button. No interstitial may start while the show is
  // on, and the countdown is looked for only after every layer of it has been closed.
  engine::Scenes::Get<Gameplay::Cosmetics::CosmeticPackHandler>()->OpenPack("cosmetic_pack03");
  Play(20);
  EXPECT_EQ(interstitials, 0);
  while (Game::UI::UndisturbedShow::IsShowOn()) PressBack();

  PlayUntilSeen("Ad in 4...");
  // Switched off while the countdown is on the screen. After the player has been away, no number
  // may be left standing for an advert that won't come.
  RemoteConfigTable::Set("interstitials_enabled", "false");
  Leave(100);
  Play(1);
  EXPECT_THAT(Look().texts, Not(Contains(StartsWith("Ad in"))));
}

TEST_F(UnaskedAdvertsTest, TheOfferComesOnceAndBuyingItEndsBothForGood) {
  RemoteConfigTable::Set("interstitials_before_remove_offer", "2");
  EnterAsVeteran();
  StartSessions(3);
  CountInterstitials();
  while (interstitials < 2) Play(1);
  Play(7);
  EXPECT_THAT(Look().texts, Not(Contains("No more ads"))) << "An advert is enough for a minute.";
  StartSessions(1);
  PlayUntilSeen("No more ads");
  Play(1);
  Photograph("remove_ads_offer");

  // The purchase has to take away the timer and the banner at once, and the buttons move back into
  // the place the banner had. The kill below then shows that this was saved.
  Tap("BuyRemoveAds");
  Tap("Pay");
  Play(1);
  Tap("EndCelebration");
  Play(1);
  EXPECT_FALSE(IsScheduled());
  EXPECT_FALSE(CanTap("AdBanner"));
  EXPECT_LT(engine::FindTapPoint("OpenBoost").y, 70) << "The HUD is down again.";

  KillAndReturn();
  EXPECT_FALSE(IsScheduled());
  EXPECT_FALSE(CanTap("AdBanner"));
}

TEST_F(UnaskedAdvertsTest, TheOfferAsksAgainWhenItsDayHadNoTurnLeft) {
  RemoteConfigTable::Set("interstitials_before_remove_offer", "1");
  // The stored day says that the one dialog of that date has been used, so the offer stays away
  // although an interstitial was enough for it. A zone 14 hours ahead turns the local date to the
  // next day without waiting.
  engine::Preferences::SetString("LastDialogThatCouldWait", R"({"year":2025,"month":1,"day":6})");
  EnterAsVeteran();
  StartSessions(3);
  Play(30);
  EXPECT_THAT(Look().texts, Not(Contains("No more ads")));
  engine::Clock::SetZone({.id = "Tomorrow", .standardOffset = engine::TimeSpan::FromHours(14)});
  CountInterstitials();
  StartSessions(1);
  PlayUntilSeen("No more ads");
  EXPECT_EQ(interstitials, 0) << "The day's dialog is gone by the first of them.";
}

TEST_F(UnaskedAdvertsTest, TheOfferWaitsForTheLine) {
  engine::Preferences::SetString("InterstitialsViewed", "3");
  engine::Preferences::SetString("LastDialogThatCouldWait", R"({"year":2025,"month":1,"day":6})");
  EnterAsVeteran();
  services::Outside::SetOnline(false);
  // With three views stored and a new local day, nothing but the missing connection can hold the
  // offer back. Going online must then bring it without a new session.
  engine::Clock::SetZone({.id = "Tomorrow", .standardOffset = engine::TimeSpan::FromHours(14)});
  Play(30);
  EXPECT_THAT(Look().texts, Not(Contains("No more ads"))) << "Nobody can buy it offline.";
  services::Outside::SetOnline(true);
  PlayUntilSeen("No more ads");
}

TEST_F(UnaskedAdvertsTest, TheKeenPlayerLivesWithBoth) {
  // Its rewarded adverts are served by interstitials then, and don't rest the timer.
  services::AdMediationStandIn::kSettings.Set("interstitial.price", "5");
  RemoteConfigTable::Set("interstitials_only_when_inactive", "false");
  EnterAsVeteran();
  StartSessions(3);
  CountInterstitials();
  Keen::PlayUntil([&] { return interstitials >= 6; }, 240);
  Keen::PlayUntil([] { return AdvertManager::IsDisplayingAd(AdType::Banner); }, 30);
}

TEST_F(UnaskedAdvertsTest, TheKeenPlayerAnswersWhatThePhoneAsksOverAnAdvert) {
  EnterAsVeteran();
  AdvertManager::DisplayAd(AdType::VideoReward, "boost");
  bool isAnswered = false;
  // The flag is set only by the button's own callback, so it proves that the player pressed Allow
  // and didn't just wait until the overlay was gone.
  engine::SystemOverlay::Show({.title = "Reminders", .buttons = {{"Allow", [&] { isAnswered = true; }}}});
  Keen::PlayUntil([&] { return isAnswered; }, 60);
}

TEST_F(UnaskedAdvertsTest, TheSamplesShowEachType) {
  engine::Loop::Start({.firstScene = "AdvertSamples"});
  Play(1);
  Tap("AcceptTerms");
  Play(2);
  WatchAdvert("Rewarded/Buttons/Display");
  WatchAdvert("Trigger");
  Tap("Banner/Buttons/Display");
  EXPECT_TRUE(CanTap("AdBanner"));
  EXPECT_THAT(Look().texts, Contains("Ad Fully Watched"));
  EXPECT_THAT(Look().texts, Contains("Rewarded").Times(2));
  Photograph("advert_samples");

  // The same button shows and hides the banner, so the second tap takes it away.
  Tap("Banner/Buttons/Display");
  EXPECT_FALSE(CanTap("AdBanner"));
  WatchAdvert("Play");
  EXPECT_THAT(Look().texts, Contains("Played"));
}

}  // namespace
}  // namespace app
