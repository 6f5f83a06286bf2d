// The manager of adverts, with the platform that asks the mediation service directly.
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/platform/run_figures.h"
#include "engine/platform/system_overlay.h"
#include "game/adverts/advert_fixture_test.h"
#include "game/adverts/platforms/app_lovin_initializer.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "testing/pictures.h"
#include "testing/remote_table.h"

namespace Zorv::Adverts {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using UI::LoadingScreenController;

// Each test begins with settings for a single platform; one that needs more fields writes the
// asset again before it starts the game.
class AdvertManagerTest : public AdvertFixture {
 protected:
  AdvertManagerTest() { WriteSettings(Entry(kPlatform)); }

  static constexpr char kPlatform[] = "AppLovinAdvertPlatform";
};

TEST_F(AdvertManagerTest, NothingStartsBeforeTheConsent) {
  Start();
  Play(3);
  Ask(AdType::Interstitial);
  // The refusal is immediate, because nothing has been loaded without consent.
  EXPECT_THAT(outcomes, ElementsAre("No ad cached: Interstitial"));
  EXPECT_THAT(Service().Told(), IsEmpty());

  Consent();
  Play(2);
  // The order is part of the expectation: the consent is passed on before the service is
  // initialized, and the loads come only afterwards.
  EXPECT_THAT(Service().Told(), ElementsAre("SetUserConsent True", "DeliverEventsOnMainThread True", "Initialize",
                                            "Load inter", "Load video", "CreateBanner banner BottomCenter"));
  for (const AdType adType : kAdTypes) EXPECT_TRUE(AdvertManager::IsAdLoaded(adType));
}

TEST_F(AdvertManagerTest, TheStartCanWaitForAConditionAndTheRequestsForRemoteOptions) {
  const auto remote = RemoteTable::Install();
  WriteSettings(
      Entry(kPlatform, R"(requestOptions: { useRemote: true, remoteRequestAdTypeOptions: { key: "types" } })"),
      R"(useInitializeCondition: true, initializeConditionId: "AdvertsRemoved")");
  StartAndConsent();
  // Consent alone isn't enough here, as the condition is still off.
  EXPECT_THAT(Service().Told(), IsEmpty());

  // One delivery does two things: it turns the condition on, which lets the start go ahead, and it
  // forbids key 0, the interstitial, while key 1 stays allowed.
  remote->Deliver({{"adverts_removed", "true"}, {"types", R"([{"Key":0,"Value":false},{"Key":1,"Value":true}])"}});
  Play(2);
  EXPECT_FALSE(AdvertManager::IsAdLoaded(AdType::Interstitial));
  EXPECT_TRUE(AdvertManager::IsAdLoaded(AdType::VideoReward));
  EXPECT_TRUE(AdvertManager::IsAdLoaded(AdType::Banner)) << "A type that the table lacks is allowed.";

  // An empty table forbids nothing, so the interstitial that was held back is now requested and
  // loads.
  remote->Deliver({{"types", "[]"}});
  Play(2);
  EXPECT_TRUE(AdvertManager::IsAdLoaded(AdType::Interstitial));
}

TEST_F(AdvertManagerTest, TheServiceStartsOnceForAllWhoAsk) {
  std::string told;
  AppLovinInitializer::Initialize([&] { told += "first "; });
  AppLovinInitializer::Initialize([&] { told += "second "; });
  // Neither callback runs inside its own call; both wait until the service is up.
  EXPECT_EQ(told, "");
  Step(2);
  // The service is ready by now, so this callback runs at once, without another step.
  AppLovinInitializer::Initialize([&] { told += "third"; });
  EXPECT_EQ(told, "first second third");
  EXPECT_THAT(Service().Told(), Contains("Initialize").Times(1));
}

TEST_F(AdvertManagerTest, AskedTwiceItShowsPaysAndReportsOnce) {
  Set("price", "0.25");
  StartAndConsent();
  // Raises the service's signal a second time. If that started anything twice, the single-element
  // expectations below would find doubled reports.
  Service().initialized.Raise();
  Ask();
  EXPECT_TRUE(LoadingScreenController::IsDisplaying());
  Ask();
  Play(8);
  // The second request is refused at once, as the only video is already on show, so its outcome
  // precedes that of the first.
  EXPECT_THAT(outcomes, ElementsAre("No ad cached: VideoReward", "watched"));
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
  EXPECT_TRUE(AdvertManager::IsAdLoaded(AdType::VideoReward));

  EXPECT_THAT(Reported("advert_starttoview", "placement"), ElementsAre("test_button"));
  // The duration is cut to whole seconds, and only its beginning is compared.
  EXPECT_THAT(Reported("advert_completed", "duration"), ElementsAre(testing::StartsWith("5")));
  EXPECT_THAT(Reported("ad_impression", "value"), ElementsAre("0.25"));
  EXPECT_THAT(Reported("custom_ad_impression", "ad_platform"), ElementsAre("applovin_max_sdk"));
  engine::Json figures = engine::Json::Object();
  engine::RunFigures::Collecting().Raise(figures);
  // Only the watched advert counts; the refused request adds nothing.
  EXPECT_EQ(figures.Find("adverts")->AsNumber(), 1);
}

TEST_F(AdvertManagerTest, ARewardThatThrowsStillGivesTheGameBack) {
  StartAndConsent();
  // The placement is empty and the other two actions are left out, so only the reward runs.
  AdvertManager::DisplayAd(AdType::VideoReward, "", [] { throw engine::Error("No wallet."); });
  Play(6);
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
  // The exception ends up as a single logged error instead of leaving the handler.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("No wallet.")));
}

TEST_F(AdvertManagerTest, ADearerInterstitialServesARewardedRequestEvenWhenClosed) {
  // This price lifts the interstitial above the video, so the rewarded request is served by it.
  Set("interstitial.price", "5");
  StartAndConsent();
  Ask();
  Play(1);
  engine::SystemOverlay::Press("Close");
  Play(1);
  // Closing an interstitial counts as watching it, so the caller's reward is still due.
  EXPECT_THAT(outcomes, ElementsAre("watched"));
  EXPECT_THAT(Reported("advert_completed", "ad_instance_id"), ElementsAre("inter"));
  // The unit is that of the interstitial, but the type is the one that was asked for.
  EXPECT_THAT(Reported("advert_completed", "ad_type"), ElementsAre("VideoReward"));
  // Stays empty because no advert of the rewarded type itself was played.
  EXPECT_EQ(AdvertManager::GetLastSdkToPlayAdType(AdType::VideoReward), "");
}

TEST_F(AdvertManagerTest, AFailedLoadIsTriedAgainEveryThreeSecondsAndCounted) {
  std::vector<std::string> failures;
  AdvertManager::AdRequestFailAction() +=
      [&](const AdProcessFailInfo& failure) { failures.push_back(failure.PlacementId + " " + failure.ErrorMessage); };
  // At this rate the first two requests for the video fail and the third is filled.
  Set("video.fill_rate", "0.34");
  StartAndConsent();
  Play(6);
  EXPECT_THAT(failures, ElementsAre("video NoFill", "video NoFill"));
  EXPECT_FALSE(AdvertManager::IsAdLoaded(AdType::VideoReward));
  Play(2);
  // The interstitial and the banner load without a failure and lack the field, which reads as
  // empty text. The video follows after two failures and reports 2.
  EXPECT_THAT(Reported("advert_loaded", "failed_load_attempts"), ElementsAre("", "", "2"));
  EXPECT_THAT(TakeErrors(), testing::Each(HasSubstr("NoFill")));
}

TEST_F(AdvertManagerTest, ExpiredAdvertsAreSweptAwayWithinTenSeconds) {
  StartAndConsent();
  Service().ExpireLoadedAdverts();
  // An expired advert stops counting as loaded at once; its report waits for the sweep.
  EXPECT_FALSE(AdvertManager::IsAdLoaded(AdType::VideoReward));
  Play(10);
  // The banner isn't swept, so only two reports appear.
  EXPECT_THAT(Reported("advert_expired", "ad_instance_id"), ElementsAre("inter", "video"));
  EXPECT_TRUE(AdvertManager::CanRequestAd(AdType::VideoReward));
}

TEST_F(AdvertManagerTest, ARemovedTypeIsRefusedThoughLoaded) {
  const auto remote = RemoteTable::Install();
  WriteSettings(Entry(kPlatform), R"(removeAdvertsSettings: { removeAdvertsRules: [
      { conditionId: "AdvertsRemoved", removeAdConfigurations: ["VideoReward"] }] })");
  StartAndConsent();
  // The rule takes effect only after the adverts have loaded, which gives the case of a type that
  // is both loaded and removed.
  remote->Deliver({{"adverts_removed", "true"}});
  ASSERT_TRUE(AdvertManager::IsAdLoaded(AdType::VideoReward));
  Ask();
  EXPECT_THAT(outcomes, ElementsAre("Ad type removed"));
  // The refusal comes before the loading screen would be shown.
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
}

TEST_F(AdvertManagerTest, ABannerIsShownMovedTappedHiddenAndClosed) {
  int changes = 0;
  int clicks = 0;
  AdvertManager::BannerDisplayStateChangeAction() += [&] { ++changes; };
  Service().banner.OnAdClickedEvent += [&] { ++clicks; };
  StartAndConsent();
  // Nothing is on show yet, but this already raises the first of the six changes counted at the
  // end.
  AdvertManager::HideBannerAd();
  AdvertManager::DisplayAd(AdType::Banner, "");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
  Step(2);
  // The middle of a banner at the bottom edge: 270 across and half the banner's height up from 0.
  EXPECT_LT(Distance(engine::FindTapPoint("AdBanner"), {270, engine::AdMediation::kBannerHeight / 2}), 1);
  EXPECT_THAT(Reported("ad_impression", "ad_format"), ElementsAre("Banner"));
  SavePicture(engine::Renderer::DrawFrame(), "advert_banner");

  AdvertManager::UpdateBannerPosition(BannerPosition::Center);
  Step(2);
  EXPECT_LT(Distance(engine::FindTapPoint("AdBanner"), {270, 480}), 1);
  // Taps the new place, so the click also proves that the banner's touch area has moved with it.
  engine::InputFeed::Tap({270, 480});
  Play(5);
  EXPECT_EQ(clicks, 1);

  AdvertManager::HideBannerAd();
  AdvertManager::CloseBannerAd();
  EXPECT_THROW(engine::FindTapPoint("AdBanner"), engine::Error);
  EXPECT_TRUE(AdvertManager::IsAdActive(AdType::Banner)) << "Closing passes a hidden banner by.";

  AdvertManager::DisplayAd(AdType::Banner, "");
  // This time the banner is on show, so closing it takes effect and it no longer counts as loaded.
  AdvertManager::CloseBannerAd();
  Step(2);
  EXPECT_THROW(engine::FindTapPoint("AdBanner"), engine::Error);
  EXPECT_FALSE(AdvertManager::IsAdLoaded(AdType::Banner));
  // Hide, display, hide, close, display and close make six; the change of position adds none.
  EXPECT_EQ(changes, 6);
}

}  // namespace
}  // namespace Zorv::Adverts
