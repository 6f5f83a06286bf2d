// Platforms that compete. These have no SDK: a test says what they have loaded.
#include <cmath>

#include "engine/types/describe.h"
#include "game/adverts/advert_fixture_test.h"
#include "game/adverts/platforms/advert_platform.h"
#include "game/adverts/platforms/mediated_adverts.h"
#include "game/framework/lifecycle/loading_screen_controller.h"

namespace Zorv::Adverts {

// Checks how platforms are chosen, skipped and waited for, by way of AdvertManager and with
// puppets in place of SDKs. Each puppet takes its name from the app id in its settings entry, so a
// test gets several by writing several entries. A test then gives them adverts with Hold and reads
// back outcomes, reports and errors. Showing runs through MediatedAdverts::Display, with the
// puppet raising the events itself.
class PuppetPlatform : public AdvertPlatform {
 public:
  std::string SdkName() const override { return name; }
  bool IsHighValuePlatform() const override { return false; }
  void OnGrantedDataCollectionConsent(bool) override {}

  void Hold(AdType adType, const std::string& unit, double revenue) { OnAdLoaded({adType, unit, name, "", revenue}); }
  void FailToLoad() { OnAdRequestFail({.Sdk = name}); }

  static void Describe(engine::TypeOf<PuppetPlatform>& type) { type.Base<AdvertPlatform>(); }

 private:
  bool PlatformHandlesWhenToRequestAds() const override { return true; }
  void ProcessInitialize(const std::optional<std::string>& appId, const engine::Action<ImpressionLevelRevenueData>&,
                         const engine::Action<>& onComplete) override {
    name = appId.value();
    // A puppet called "mute" never reports back, which stands for an SDK that doesn't start.
    if (name != "mute") onComplete();
  }
  void ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) override {
    MediatedAdverts::Display(advert, events, outcomes, [&] { return advert.PlacementId != "refused"; });
    // Reward first, then hidden, so the advert ends as fully watched within this call. For the
    // unit "refused" Display has already failed and dropped its handlers, and these events change
    // nothing.
    events.OnAdReceivedRewardEvent.Raise(advert.PlacementId, {}, {});
    events.OnAdHiddenEvent.Raise(advert.PlacementId, {});
  }
  void ProcessOnCanRequestAdsStateChange(bool) override {}
  void ProcessRequestAd(const AdInfo&, const AdRequestTimeCalculator&, const engine::Action<AdInstanceInfo>&,
                        const engine::Action<AdProcessFailInfo>&) override {
    ADD_FAILURE() << "It loads by itself.";
  }
  void DestroyLoadedAd(const AdInstanceInfo&) override {}
  void ProcessHideBannerAd(const std::string&) override {}
  void UpdateBannerPosition(Adverts::BannerPosition) override {}
  void ProcessCloseBannerAd(const std::string&) override {}

  std::string name;
  engine::AdEvents events;
};
// Lets the settings create the puppet by its type name, as they do with real platforms.
static const engine::Registered<PuppetPlatform> registered;

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PlatformManagerTest : public AdvertFixture {
 protected:
  static std::string Puppet(const std::string& name) {
    return Entry("PuppetPlatform", "appIds: [{ appId: \"" + name + "\" }]");
  }
  static PuppetPlatform& Platform(int index) {
    // Counts only initialised platforms, in the order of the settings, and throws if there are too
    // few.
    return dynamic_cast<PuppetPlatform&>(*AdvertManager::GetInitializedPlatforms().at(index));
  }
  void StartWith(const std::string& entries) {
    WriteSettings(entries);
    StartAndConsent();
  }
};

TEST_F(PlatformManagerTest, AdvertsAreShownDearestFirst) {
  StartWith(Puppet("a") + Puppet("b"));
  // Neither the revenue that is not a number nor the second "first" at 9 may be used: at 9 it
  // would be shown before the fallback at 0.03. A difference of 1e-11 counts as equal on one
  // platform, so "first" stays ahead of "a hair dearer".
  Platform(0).Hold(AdType::VideoReward, "not a number", std::nan(""));
  Platform(0).Hold(AdType::VideoReward, "first", 0.02);
  Platform(0).Hold(AdType::VideoReward, "first", 9);
  Platform(0).Hold(AdType::VideoReward, "a hair dearer", 0.02 + 1e-11);
  Platform(1).Hold(AdType::VideoReward, "as dear, on the later platform", 0.02);
  Platform(1).Hold(AdType::Interstitial, "fallback", 0.03);
  for (int i = 0; i < 4; ++i) {
    Ask();
    Play(1);
  }
  EXPECT_THAT(Reported("advert_completed", "ad_instance_id"),
              ElementsAre("fallback", "first", "a hair dearer", "as dear, on the later platform"));
  EXPECT_EQ(AdvertManager::GetLastSdkToPlayAdType(AdType::Interstitial), "b");
  EXPECT_FALSE(AdvertManager::IsHighValuePlatformAdLoaded(AdType::VideoReward));

  Ask();
  EXPECT_EQ(outcomes.back(), "No ad loaded in engine");
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
  EXPECT_THAT(Reported("advert_failedtoshow", "error_code"), ElementsAre("-100"));
  EXPECT_THAT(TakeErrors(), testing::SizeIs(3));
}

TEST_F(PlatformManagerTest, ARefusedShowFailsAndPaysNothing) {
  StartWith(Puppet("a"));
  Platform(0).Hold(AdType::VideoReward, "refused", 1);
  Ask();
  // Goes past the 10 of kPatienceSeconds, so a second outcome from the timer would show up in the
  // list below.
  Play(12);
  EXPECT_THAT(outcomes, ElementsAre("The advert was refused"));
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Ad display failure")));
}

TEST_F(PlatformManagerTest, APlatformThatIsUnknownIsSkipped) {
  StartWith(Entry("Misspelt") + Puppet("a"));
  // The entry that can't be made never joins the list of platforms, so the start doesn't wait for
  // it.
  EXPECT_TRUE(AdvertManager::IsInitialized());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to create advert platform: Zorv.Adverts.Misspelt")));
}

TEST_F(PlatformManagerTest, APlatformThatNeverStartsBlocksAll) {
  StartWith(Puppet("a") + Puppet("mute"));
  Platform(0).Hold(AdType::VideoReward, "video", 1);
  // The first platform is initialised and holds a video, but the manager answers no as long as the
  // other is silent.
  EXPECT_FALSE(AdvertManager::IsAdLoaded(AdType::VideoReward));
}

TEST_F(PlatformManagerTest, OvarosFailedLoadsAreNotPassedOn) {
  std::vector<std::string> failed;
  // Subscribed before the start, so no failure can slip by. Each puppet then fails once, and only
  // the name tells the two apart.
  AdvertManager::AdRequestFailAction() += [&](const AdProcessFailInfo& failure) { failed.push_back(failure.Sdk); };
  StartWith(Puppet("a") + Puppet("ovaro"));
  Platform(0).FailToLoad();
  Platform(1).FailToLoad();
  Play(4);
  EXPECT_THAT(failed, ElementsAre("a"));
  EXPECT_THAT(TakeErrors(), testing::SizeIs(4));
}

}  // namespace
}  // namespace Zorv::Adverts
