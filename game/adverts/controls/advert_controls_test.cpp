// The criteria and components through which scenes follow adverts, and the crash key that does.
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/adverts/advert_fixture_test.h"
#include "game/adverts/controls/ad_button.h"
#include "game/framework/conditions/condition_manager.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "testing/remote_table.h"

namespace Zorv::Adverts {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

// Sets up one advert platform and a condition for each advert criterion, so that the tests can
// read the criteria through the condition manager.
class AdvertControlsTest : public AdvertFixture {
 protected:
  // The files are written in the constructor because they have to be there before a test calls
  // Start.
  AdvertControlsTest() {
    WriteSettings(Entry("AppLovinAdvertPlatform"), R"(removeAdvertsSettings: { removeAdvertsRules: [
        { conditionId: "AdvertsRemoved", removeAdConfigurations: ["Banner"] }] })");
    WriteAsset("conditions/tested.asset", R"({ $type: "ConditionsData", conditions: [
        ["Started", "ALL", "CriterionAdvertPlatformsInitialized"],
        ["First", "ALL", { CriterionAdvertSinglePlatformInitialized: "Zorv.Adverts.AppLovinAdvertPlatform" }],
        ["Second", "ALL", { CriterionAdvertSinglePlatformInitialized: "Zorv.Adverts.AdvertPlatformOvaro" }],
        ["Ready", "ALL", { CriterionAdvertTypeReady: "VideoReward" }],
        ["Dear", "ALL", { CriterionAdvertTypeReadyOnHighValuePlatform: "VideoReward" }],
        ["Showing", "ALL", { CriterionAdvertDisplaying: "VideoReward" }],
        ["Wanted", "ALL", { CriterionRemoteBool: ["wanted", true] }]] })");
  }

  // The result keeps the order of this list, not the order in which conditions came on, and
  // ElementsAre below relies on that. "Wanted" is left out, as it hangs on a remote value and not
  // on adverts.
  static std::vector<std::string> ConditionsOn() {
    std::vector<std::string> ids{"Started", "First", "Second", "Ready", "Dear", "Showing"};
    std::erase_if(ids, [](const std::string& id) { return !Conditions::ConditionManager::IsConditionEnabled(id); });
    return ids;
  }
  static bool IsBannerUp() { return AdvertManager::IsDisplayingAd(AdType::Banner); }
};

// Follows one rewarded video through its life. "Second" never appears, because it names a platform
// that the settings do not list.
TEST_F(AdvertControlsTest, CriteriaFollowTheStartTheLoadAndTheDisplay) {
  Start();
  Play(1);
  EXPECT_THAT(ConditionsOn(), IsEmpty());
  // A whole second has passed without any condition coming on: the platform starts only after
  // consent.
  Consent();
  Play(0.5);
  EXPECT_THAT(ConditionsOn(), ElementsAre("Started", "First"));
  // The platform is up half a second after consent, but the video takes longer to load, hence the
  // second wait.
  Play(1.5);
  EXPECT_THAT(ConditionsOn(), ElementsAre("Started", "First", "Ready", "Dear"));

  Ask();
  // "Ready" is still on though the video is already in use, since its criterion refreshes only
  // when the cache reports a change.
  EXPECT_THAT(ConditionsOn(), ElementsAre("Started", "First", "Ready", "Dear", "Showing"));
  Play(5.5);
  // The video is over and used up. "Showing" stays on because the last report came while the
  // advert still counted as active, and nothing has refreshed the criterion since.
  EXPECT_THAT(ConditionsOn(), ElementsAre("Started", "First", "Showing"));
}

// Two separate things can take the banner down: its own condition, and the rule that removes
// banners.
TEST_F(AdvertControlsTest, ABannerFollowsItsConditionAndGoesWhenBannersAreRemoved) {
  const auto remote = RemoteTable::Install();
  StartAndConsent();
  Build(R"({ name: "Banner", BannerDisplayHandler: "Wanted" })");
  Step();
  // Nothing has been delivered yet, so the banner's condition holds from the start.
  EXPECT_TRUE(IsBannerUp());
  remote->Deliver({{"wanted", "false"}});
  EXPECT_FALSE(IsBannerUp());
  remote->Deliver({{"wanted", "true"}});
  EXPECT_TRUE(IsBannerUp());
  // This delivery leaves "wanted" out and changes the removal key, so it tests the rule rather
  // than the banner's own condition.
  remote->Deliver({{"adverts_removed", "true"}});
  EXPECT_FALSE(IsBannerUp());
}

TEST_F(AdvertControlsTest, ABannersRevenueAndClickAreReportedOnce) {
  StartAndConsent();
  Ask(AdType::Banner);
  Step(2);
  engine::InputFeed::Tap(engine::FindTapPoint("AdBanner"));
  // The wait gives a doubled report time to turn up. ElementsAre with one element fails on a
  // second report as well as on a missing one.
  Play(5);
  EXPECT_THAT(Reported("banner_revenue", "ad_id"), ElementsAre("banner"));
  EXPECT_THAT(Reported("banner_clicked", "network"), ElementsAre("Stand-in"));
}

// The handler may bring back a banner that is active but hidden; it must not start one that nobody
// asked for.
TEST_F(AdvertControlsTest, DisplayOnReadyOnlyBringsBackWhatIsActive) {
  StartAndConsent();
  engine::Object& handler = Build(R"({ name: "Handler", AdvertReadyHandler: {
          monitoringAdType: "Banner", displayAdOnReady: true, delayDisplayAdOnReady: 1 } })");
  // Two seconds exceed the handler's delay of 1, so the banner is absent by rule and not merely
  // late.
  Play(2);
  EXPECT_FALSE(IsBannerUp());

  Ask(AdType::Banner);
  // Hiding takes the banner off the screen but leaves it active, which is the state the handler
  // looks for.
  AdvertManager::HideBannerAd();
  // Switching the handler off and on starts its delay anew: at 0.8 seconds the banner is still
  // hidden, at 1.2 it is back.
  handler.SetActive(false);
  handler.SetActive(true);
  Play(0.8);
  EXPECT_FALSE(IsBannerUp());
  Play(0.4);
  EXPECT_TRUE(IsBannerUp());
}

TEST_F(AdvertControlsTest, AButtonThatIsSwitchedOffIsGreyThoughAnAdvertIsReady) {
  StartAndConsent();
  auto& button =
      Build(R"({ template: "ui/AdButton", AdButton: { greyscaleButton: true } })").Require<Gameplay::Ads::AdButton>();
  Step();
  // The button looks on at first, which proves that an advert is ready. The grey that follows can
  // then come only from SetInteractable.
  EXPECT_FALSE(button.Button().LooksOff());
  EXPECT_FALSE(button.Button().Image()->Material());
  button.SetInteractable(false);
  EXPECT_TRUE(button.Button().LooksOff());
  EXPECT_TRUE(button.Button().Image()->Material());
}

TEST_F(AdvertControlsTest, ACrashReportTellsWhatAdvertsDidLast) {
  const auto& reports = services::Get<services::CrashReportsStandIn>();
  StartAndConsent();
  Ask();
  Play(1);
  // Closing the video early counts as a cancellation, and the key must name that as the last
  // state.
  engine::SystemOverlay::Press("Close");
  Play(0.2);
  EXPECT_EQ(reports.Keys().at("adverts_state"), "VideoReward Stand-in display_cancelled");

  // The next display is made to fail with this code, which has to turn up again in the log line
  // about the display error.
  Service().FailWith(-4205);
  Ask(AdType::Interstitial);
  Play(0.2);
  // Other lines may lie among these, so only their presence is checked, not their order. The test
  // never asks for a banner, so its line shows that loading is logged too.
  EXPECT_THAT(reports.Told(), IsSupersetOf({"Log requesting_ad: Banner banner",
                                            "Log ad_display_start: applovin_max_sdk Stand-in VideoReward video",
                                            "Log adverts_state: Interstitial Stand-in display_fail",
                                            "Log ad_display_fail: Interstitial Stand-in applovin_max_sdk inter",
                                            "Log ad display error: The advert could not be shown. -4205 -1"}));
  // The failure must also be logged as an error, and exactly once.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Ad display failure")));
}

}  // namespace
}  // namespace Zorv::Adverts
