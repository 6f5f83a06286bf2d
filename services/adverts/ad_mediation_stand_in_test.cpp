#include "services/adverts/ad_mediation_stand_in.h"

#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "services/outside.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using engine::AdFormat;
using engine::MaxAdInfo;
using engine::MaxErrorInfo;
using testing::ElementsAre;

class AdMediationTest : public GameFixture {
 protected:
  AdMediationTest() {
    // The handlers take no arguments, so one kind fits events that pass different ones.
    const auto note = [this](const char* event) { return [this, event] { heard.emplace_back(event); }; };
    // The trailing pack swallows whatever follows the error, so the same handler serves failed
    // loads and failed shows.
    const auto noteCode = [this](const std::string&, const MaxErrorInfo& error, const auto&...) {
      heard.push_back(std::to_string(error.code));
    };
    for (engine::AdEvents* events : {&adverts.interstitial, &adverts.rewarded, &adverts.banner}) {
      events->OnAdLoadedEvent += note("loaded");
      events->OnAdDisplayedEvent += note("shown");
      events->OnAdClickedEvent += note("clicked");
      events->OnAdRevenuePaidEvent += note("paid");
      // A second handler on the same event: the first notes when a payment came, this one how much
      // it was.
      events->OnAdRevenuePaidEvent +=
          [this](const std::string&, const MaxAdInfo& info) { paid.push_back(info.revenue); };
      events->OnAdReceivedRewardEvent += note("rewarded");
      events->OnAdHiddenEvent += note("hidden");
      events->OnAdLoadFailedEvent += noteCode;
      events->OnAdDisplayFailedEvent += noteCode;
    }
  }

  // Play(2) leaves the load time to finish, since Show needs a loaded advert. Play(1) then lets
  // the advert start, and a long one still covers the game on return.
  void LoadAndShow(AdFormat format, const std::string& unit = "unit") {
    adverts.Load(format, unit);
    Play(2);
    adverts.Show(format, unit);
    Play(1);
  }

  AdMediationStandIn& adverts = Get<AdMediationStandIn>();
  const SettingsFile& settings = AdMediationStandIn::kSettings;
  std::vector<std::string> heard;
  std::vector<double> paid;
};

TEST_F(AdMediationTest, AnAdvertCoversTheGameAndRewardsBeforeItIsHidden) {
  LoadAndShow(AdFormat::Rewarded);
  EXPECT_FALSE(engine::Focus::Has());
  // Showing uses the advert up, so the unit needs another load before it can be shown again.
  EXPECT_FALSE(adverts.IsReady(AdFormat::Rewarded, "unit"));
  engine::SystemOverlay::Press("Visit");
  Play(9);
  EXPECT_THAT(heard, ElementsAre("loaded", "shown", "paid", "clicked", "rewarded", "hidden"));
}

TEST_F(AdMediationTest, NoRewardForAnInterstitialOrOneClosedEarly) {
  LoadAndShow(AdFormat::Interstitial);
  Play(5);
  LoadAndShow(AdFormat::Rewarded);
  engine::SystemOverlay::Press("Close");
  settings.Set("closes_early", "true");
  // The setting now does what the button did for the advert before: it ends this one early,
  // without a reward.
  LoadAndShow(AdFormat::Rewarded);
  Play(5);
  EXPECT_THAT(heard, testing::Contains("hidden").Times(3));
  EXPECT_THAT(heard, testing::Not(testing::Contains("rewarded")));
}

TEST_F(AdMediationTest, AUnitsSettingBeatsItsFormatsAndThatTheGeneralOne) {
  settings.Set("price", "1");
  settings.Set("interstitial.price", "2");
  settings.Set("dear.price", "3");
  // Half a second is over within the Play(1) of LoadAndShow, so each advert is gone before the
  // next is shown.
  settings.Set("advert_seconds", "0.5");
  LoadAndShow(AdFormat::Rewarded);
  LoadAndShow(AdFormat::Interstitial);
  LoadAndShow(AdFormat::Interstitial, "dear");
  EXPECT_THAT(paid, ElementsAre(1, 2, 3));
}

TEST_F(AdMediationTest, FailuresComeWithTheirCodes) {
  // Nothing has been loaded yet, which gives the -24 at the head of the list.
  adverts.Show(AdFormat::Rewarded, "unit");
  settings.Set("fill_rate", "0.5");
  // At a rate of 0.5 each unit's first load fails with 204 and its second one fills. The share is
  // kept for each unit and not drawn by chance, so the order of the results is certain.
  for (const char* unit : {"a", "a", "b", "b"}) adverts.Load(AdFormat::Rewarded, unit);
  // The four loads before it have begun and keep their own results; only the load of "c" ends with
  // -1009.
  adverts.FailWith(-1009);
  adverts.Load(AdFormat::Rewarded, "c");
  Play(2);
  adverts.AnswerNormally();
  adverts.Show(AdFormat::Rewarded, "a");
  // "b" is loaded, but the advert of "a" still covers the game, so this show fails with -23.
  adverts.Show(AdFormat::Rewarded, "b");
  Step();
  EXPECT_THAT(heard, ElementsAre("-24", "204", "loaded", "204", "loaded", "-1009", "shown", "paid", "-23"));
}

TEST_F(AdMediationTest, ALoadWaitsForAConnection) {
  Outside::SetOnline(false);
  adverts.Load(AdFormat::Rewarded, "unit");
  Play(10);
  EXPECT_THAT(heard, testing::IsEmpty());
  Outside::SetOnline(true);
  Play(4);
  EXPECT_THAT(heard, ElementsAre("loaded"));
}

TEST_F(AdMediationTest, ABannerEarnsOnlyWhileItIsShown) {
  settings.Set("banner.advert_seconds", "4");
  adverts.CreateBanner("unit", engine::MaxBannerPosition::BottomCenter);
  Play(3);
  EXPECT_THAT(paid, testing::IsEmpty());
  adverts.ShowBanner("unit");
  Play(6);
  // With 4 seconds to an advert, six seconds have room for two payments, at about 0 and 4; a third
  // would be due at 8.
  EXPECT_THAT(paid, testing::SizeIs(2));
  adverts.HideBanner("unit");
  // Long enough for further payments, had hiding not stopped them.
  Play(12);
  EXPECT_THAT(paid, testing::SizeIs(2));
}

}  // namespace
}  // namespace services
