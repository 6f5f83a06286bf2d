// Tests of who counts as a viewer of adverts.
#include "game/adverts/advert_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Analytics {
namespace {

using services::AnalyticsStandIn;
using AdViewerPropertyTest = GameFixture;

TEST_F(AdViewerPropertyTest, OnlyARewardedAdvertMakesAViewer) {
  Start();
  // The listener is added only once the first valid scene has loaded, so an advert raised before
  // that would go unheard.
  Play(1);
  const auto watch = [](Adverts::AdType type) {
    Adverts::AdInstanceInfo advert;
    advert.AdType = type;
    Adverts::AdvertManager::AdDisplayEndAction().Raise(advert);
  };
  // The interstitial goes first, while no value is held yet. After a rewarded advert, a wrongly
  // set property could hide behind the one that is due.
  watch(Adverts::AdType::Interstitial);
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("is_ad_viewer"), testing::IsEmpty());
  watch(Adverts::AdType::VideoReward);
  watch(Adverts::AdType::VideoReward);
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("is_ad_viewer"), testing::ElementsAre("True"));
}

}  // namespace
}  // namespace Zorv::Analytics
