// Two platforms on one mediation service: one loads "inter" and "video", the other what the ad-revenue service names.
#include "game/adverts/platforms/advert_platform_ovaro.h"

#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "game/adverts/advert_fixture_test.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "services/adverts/ad_revenue_stand_in.h"
#include "services/device/consent_platform_stand_in.h"
#include "testing/remote_table.h"

namespace Zorv::Adverts {
namespace {

using services::AdRevenueStandIn;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class AdvertPlatformOvaroTest : public AdvertFixture {
 protected:
  AdvertPlatformOvaroTest() {
    WriteSettings(Entry("AppLovinAdvertPlatform") + kOvaro);
    WriteAsset("outside/ad_revenue.txt", "interstitial.own_inter = enabled\nrewarded.own_video = enabled");
    Set("video.price", "0.25");
    Set("own_video.price", "0.5");
  }

  // Plays on long enough for the advert to end and its ad unit to be free again before the next
  // call.
  void Watch(AdType adType = AdType::VideoReward) {
    Ask(adType);
    Play(8);
  }

  // That field of each event of that name at the ad-revenue service.
  static std::vector<std::string> Posted(std::string_view name, std::string_view field) {
    std::vector<std::string> values;
    for (const engine::Json& event : AdRevenueStandIn::Events(name)) values.push_back(event.Find(field)->ToText());
    return values;
  }

  static auto Loads(const std::string& unit) { return std::ranges::count(Service().Told(), "Load " + unit); }
  // Relies on the Ovaro entry coming after the AppLovinAdvertPlatform entry in the settings.
  static AdvertPlatform& Second() { return *AdvertManager::GetInitializedPlatforms().at(1); }

  static constexpr char kOvaro[] = R"({ advertPlatformType: "Zorv.Adverts.AdvertPlatformOvaro" },)";
};

TEST_F(AdvertPlatformOvaroTest, TheDearerAdvertIsShownAndEachPartyHearsOfItOnce) {
  AdRevenueStandIn::kSettings.Set("verbose_logging", "true");
  Set("own_inter.price", "0.125");
  std::vector<std::string> precisions;
  AdvertManager::AdImpressionAction() +=
      [&](const ImpressionLevelRevenueData& data) { precisions.push_back(data.precision); };
  StartAndConsent();
  // "own_video" was already loaded at 0.5, so the first Watch still shows it. Its replacement is
  // loaded at 0.0625, less than the 0.25 of "video", which therefore wins the second Watch.
  Set("own_video.price", "0.0625");
  Watch();
  Watch();
  Watch(AdType::Interstitial);

  EXPECT_THAT(outcomes, ElementsAre("watched", "watched", "watched"));
  EXPECT_THAT(Reported("advert_completed", "ad_instance_id"), ElementsAre("own_video", "video", "own_inter"));
  EXPECT_THAT(Reported("custom_ad_impression", "ad_platform"), ElementsAre("ovaro", "applovin_max_sdk", "ovaro"));
  // The Ovaro platform clears the precision, so only the middle impression, which came from the
  // other platform, has one.
  EXPECT_THAT(precisions, ElementsAre("", "exact", ""));
  const auto revenues = ElementsAre("0.5", "0.25", "0.125");
  EXPECT_THAT(Reported("ad_impression", "value"), revenues);
  EXPECT_THAT(Posted("ad_displayed", "revenue"), revenues);
  EXPECT_THAT(Posted("ad_revenue_paid", "revenue"), revenues);
}

TEST_F(AdvertPlatformOvaroTest, ARefusalTakesTheAdvertisingIdOutOfTheNextReport) {
  // The region has to be set before Start, so that the consent question is asked at all.
  services::ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  Start();
  Play(1);
  engine::SystemOverlay::Press("Consent");
  Consent();
  Play(2);
  Watch();
  Privacy::PrivacyConsent::PrivacyConsentManager::RepeatRequestConsent();
  Play(1);
  // The refusal reaches the config that Ovaro already holds. The second advert is then reported
  // under the device's id without the ads being initialized again.
  engine::SystemOverlay::Press("Refuse");
  Play(1);
  Watch();
  const std::vector<std::string> ids = Posted("ad_displayed", "user_id");
  ASSERT_EQ(ids.size(), 2);
  EXPECT_NE(ids[0], ids[1]);
  EXPECT_EQ(ids[1], engine::Platform::Get<engine::AppFacts>().deviceId);
}

TEST_F(AdvertPlatformOvaroTest, AskedTwiceWithTwoAdvertsLoadedItPaysOnce) {
  StartAndConsent();
  // No time passes after this Ask, so the one inside Watch arrives while the first advert is
  // showing. It is turned down at once, which is why its message comes first, although "video" is
  // loaded too.
  Ask();
  Watch();
  EXPECT_THAT(outcomes, ElementsAre("Another advert is showing.", "watched"));
  EXPECT_THAT(Reported("ad_impression", "value"), ElementsAre("0.5"));
  EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
}

TEST_F(AdvertPlatformOvaroTest, TheAnswerToAnEventChangesAndDisablesAUnit) {
  StartAndConsent();
  // The new floor travels in the answer to an event of the advert watched next, not by a separate
  // fetch.
  AdRevenueStandIn::kSettings.Set("rewarded.own_video.floor", "3");
  Watch();
  EXPECT_THAT(Service().Told(), Contains("SetExtraParameter own_video floor=3"));

  AdRevenueStandIn::kSettings.Set("rewarded.own_video", "disabled");
  // The interstitial's events bring the news that "own_video" is disabled. The copy loaded after
  // the first Watch is still shown, but not replaced, so the last Watch gets "video". That makes
  // two loads of "own_video": one at the start and one after the first Watch.
  Watch(AdType::Interstitial);
  Watch();
  Watch();
  EXPECT_THAT(Reported("advert_completed", "ad_instance_id"), ElementsAre("own_video", "inter", "own_video", "video"));
  EXPECT_EQ(Loads("own_video"), 2);
}

TEST_F(AdvertPlatformOvaroTest, FailedLoadsBackOffWhileTheOtherPlatformServes) {
  Set("own_video.fill_rate", "0");
  // Loads fail without delay, so the gaps between them are the waits alone.
  Set("load_seconds", "0");
  StartAndConsent();
  Play(1);
  // The waits double. After the second load nothing may happen for 2 of the 4 seconds, and by the
  // end of them the third load is there; then come 8 and 16. The end of the last wait is not
  // checked.
  for (const auto& [loads, wait] : {std::pair{2, 4}, {3, 8}, {4, 16}}) {
    EXPECT_EQ(Loads("own_video"), loads);
    Play(wait - 2);
    EXPECT_EQ(Loads("own_video"), loads);
    Play(2);
  }
  Watch();
  EXPECT_THAT(Reported("advert_completed", "sdk_name"), ElementsAre("applovin_max_sdk"));
  EXPECT_THAT(TakeErrors(), testing::Each(testing::HasSubstr("own_video")));
}

TEST_F(AdvertPlatformOvaroTest, WithoutTheServiceItSharesTheOtherPlatformsUnits) {
  services::Get<services::LocalServer>().Route(services::kAdRevenueConfigAddress, {.body = "<html>"});
  StartAndConsent();
  // Each platform loads "video" once: the first because it is its own unit, the other because the
  // answer is no usable config and the fallback ids apply.
  EXPECT_EQ(Loads("video"), 2);
  EXPECT_EQ(Loads("own_video"), 0);
  Watch();
  Watch();
  EXPECT_THAT(outcomes, ElementsAre("watched", "watched"));
  EXPECT_THAT(Reported("ad_impression", "value"), ElementsAre("0.25", "0.25"));
}

TEST_F(AdvertPlatformOvaroTest, ARemovedTypeIsNoLongerLoadedOrHeardUntilItIsBack) {
  const auto remote = RemoteTable::Install();
  WriteSettings(Entry("AppLovinAdvertPlatform") + kOvaro, R"(removeAdvertsSettings: { removeAdvertsRules: [
      { conditionId: "AdvertsRemoved", removeAdConfigurations: ["Interstitial"] }] })");
  StartAndConsent();
  remote->Deliver({{"adverts_removed", "true"}});
  Step(2);
  // Raised by hand for a type that is no longer allowed. A load handler left over from the old
  // config id would report the failure as an error.
  Service().interstitial.OnAdHiddenEvent.Raise("own_inter", {});
  Service().interstitial.OnAdLoadFailedEvent.Raise("own_inter", {});
  Watch();
  EXPECT_THAT(TakeErrors(), IsEmpty());
  EXPECT_EQ(Loads("own_inter"), 1);
  EXPECT_THAT(Posted("ad_displayed", "config_id"), ElementsAre("rewarded"));

  remote->Deliver({{"adverts_removed", "false"}});
  Step(2);
  EXPECT_EQ(Loads("own_inter"), 2);
  // One fetch at the start, one when the type is removed and one when it returns.
  EXPECT_EQ(services::Get<services::LocalServer>().TimesAsked(services::kAdRevenueConfigAddress), 3);
}

TEST_F(AdvertPlatformOvaroTest, ARefusedShowFailsAndLeavesNoHandlerToPayLater) {
  StartAndConsent();
  const auto display = [&](const AdInstanceInfo& advert) {
    // Goes straight to the platform, so no advert of the other one can step in for the refused
    // show.
    Second().DisplayAd(
        advert, [&] { outcomes.emplace_back("paid"); }, [&] { outcomes.emplace_back("cancelled"); },
        [&](const AdProcessFailInfo& failure) { outcomes.push_back(failure.ErrorMessage); });
  };
  Service().ExpireLoadedAdverts();
  display({AdType::VideoReward, "own_video"});
  display({AdType::Banner, "banner"});
  // Loads the refused unit again so that it can be watched. If the failed display had left its
  // handlers behind, this second showing would add "paid" to the outcomes.
  Service().Load(engine::AdFormat::Rewarded, "own_video");
  Play(2);
  Watch();
  EXPECT_THAT(outcomes, ElementsAre("The advert was refused", "Type of ad Banner not supported by ovaro", "watched"));
}

TEST_F(AdvertPlatformOvaroTest, AloneItNeverStarts) {
  // Only the AppLovinAdvertPlatform starts the mediation service. Without its entry the wait in
  // ProcessInitialize does not end, so the manager is never initialized.
  WriteSettings(kOvaro);
  StartAndConsent();
  EXPECT_FALSE(AdvertManager::IsInitialized());
  EXPECT_THAT(Service().Told(), IsEmpty());
}

}  // namespace
}  // namespace Zorv::Adverts
