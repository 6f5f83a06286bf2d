// The settings of adverts, and the records that they and the platforms are made of.
#include "game/adverts/advert_settings.h"

#include "game/adverts/ad_instance_info.h"
#include "game/adverts/impression_level_revenue_data.h"
#include "game/adverts/platforms/app_lovin_advert_platform.h"
#include "testing/engine_fixture.h"

namespace Zorv::Adverts {
namespace {

using enum engine::RuntimePlatform;
using AdvertSettingsTest = EngineFixture;

// The fixture's device counts as Android. The iPhone entries stand first among the app ids and
// last among the units, so a lookup that ignored the platform would give "other" or early and
// fail.
TEST_F(AdvertSettingsTest, ForThisDeviceTheFirstAppIdAndTheLastUnitsHold) {
  const AdInfo early(AdType::Banner, "early");
  const AdInfo late(AdType::Banner, "late");
  AdvertSettings settings;
  settings.AddPlatformSettings({DropdownAdvertPlatform("Zorv.Adverts.AppLovinAdvertPlatform"),
                                {{IPhone, "other"}, {Android, "first"}, {Android, "second"}},
                                {{Android, {early}}, {Android, {late}}, {IPhone, {early}}}});
  // A second entry for the same class, without app ids. It shows that the lookup returns the
  // first, and that Of yields the same text as the literal above.
  settings.AddPlatformSettings({DropdownAdvertPlatform::Of(typeid(AppLovinAdvertPlatform))});

  const PlatformSettings* entry = settings.TryGetPlatformSettings(typeid(AppLovinAdvertPlatform));
  ASSERT_TRUE(entry);
  EXPECT_EQ(entry->AppIdForCurrentPlatform(), "first");
  EXPECT_THAT(entry->AdInfosForCurrentPlatform(), testing::ElementsAre(late));
  EXPECT_EQ(settings.allPlatformSettings.back().AppIdForCurrentPlatform(), std::nullopt);

  // One call has to remove both entries, or the lookup below would find the second.
  settings.RemovePlatformSettings("Zorv.Adverts.AppLovinAdvertPlatform");
  EXPECT_FALSE(settings.TryGetPlatformSettings(typeid(AppLovinAdvertPlatform)));
}

TEST_F(AdvertSettingsTest, RecordsWriteOnlyWhatIsKnown) {
  // An empty placement id makes the record one that needs none.
  EXPECT_EQ(AdInfo(AdType::Banner, "").ToString(), "AdType: Banner, Placement ID: No Placement ID needed");

  AdInstanceInfo advert{AdType::Interstitial, "unit", "sdk", "net", 0.5, 2};
  EXPECT_THAT(advert.ToString(), testing::EndsWith("Revenue: 0.5, Request Time: 2"));
  // False is set on purpose: the line must show that a value was set, not that it is true.
  advert.SetRewardedToInterstitialValueFallback(false);
  EXPECT_THAT(advert.ToString(), testing::EndsWith(", Rewarded To Interstitial Fallback: False"));

  EXPECT_EQ(ImpressionLevelRevenueData::Of({.revenue = -1, .currency = "USD"}).currency, "");
  // This lies 0.00000001 away from -1, so the comparison has to be finer than that.
  EXPECT_EQ(ImpressionLevelRevenueData::Of({.revenue = -0.99999999, .currency = "USD"}).currency, "USD");
}

}  // namespace
}  // namespace Zorv::Adverts
