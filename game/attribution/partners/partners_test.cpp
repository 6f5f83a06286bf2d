// Tests of what the measurement partners are told, and when.
#include "game/adverts/advert_manager.h"
#include "game/attribution/partners/mobile_measurement_partners_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/analytics/app_events_stand_in.h"
#include "services/analytics/attribution_stand_in.h"
#include "services/journal.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/consenting_fixture.h"

namespace Zorv::Analytics::MobileMeasurementPartners {
namespace {

using Adverts::AdType;
using Adverts::AdvertManager;
using engine::Json;
using services::AppEventsStandIn;
using services::AttributionStandIn;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class PartnersTest : public ConsentingFixture {
 protected:
  static std::vector<Json> AtAdjust(std::string_view call) {
    return services::Journal::Find(AttributionStandIn::File(), "call", call);
  }
  static std::vector<Json> AtFacebook(std::string_view event) {
    return services::Journal::Find(AppEventsStandIn::File(), "event", event);
  }
  static std::vector<double> Numbers(const std::vector<Json>& lines, std::string_view member) {
    std::vector<double> numbers;
    // Each line must have the member, since the result of Find is used without a test.
    for (const Json& line : lines) numbers.push_back(line.Find(member)->AsNumber());
    return numbers;
  }
  static void Pay(double revenue) {
    AdvertManager::AdImpressionAction().Raise({.adPlatform = "ovaro", .revenue = revenue, .currency = "USD"});
  }
  // Raises only the end of the display. Revenue is an action of its own, raised by Pay, so
  // watching earns nothing here.
  static void Watch(int adverts, AdType type) {
    for (int count = 0; count < adverts; ++count) AdvertManager::AdDisplayEndAction().Raise({type});
  }
};

// The count must outlast a restart and take in rewarded adverts only. Nine rewarded and three
// interstitial ones are twelve adverts, yet no milestone. After the restart the first of two more
// is the tenth, and the second must not add another event.
TEST_F(PartnersTest, TheTenthRewardedAdvertOfAllRunsIsAMilestone) {
  StartAndConsent();
  Watch(9, AdType::VideoReward);
  Watch(3, AdType::Interstitial);
  CloseAndReopen();
  StartAndConsent();
  EXPECT_THAT(AtAdjust("TrackEvent"), IsEmpty());

  Watch(2, AdType::VideoReward);
  ASSERT_THAT(AtAdjust("TrackEvent"), SizeIs(1));
  // Facebook's event is named after the Adjust token with "AdWatches" behind it, so the token is
  // read from the Adjust line.
  EXPECT_THAT(AtFacebook(AtAdjust("TrackEvent")[0].Find("token")->AsText() + "AdWatches"), SizeIs(1));
  EXPECT_THAT(services::AnalyticsStandIn::Events("AdWatches10"), SizeIs(1));
}

// A negative revenue counts as 0. The first run adds up to 0.25 + 0 + 0.125 = 0.375, below the
// target of 0.5. The next 0.25 makes 0.625 and one purchase; the last 0.25 begins a new sum and
// stays below.
TEST_F(PartnersTest, RevenueAddsUpOverRunsAndAnUnknownOneIsNothing) {
  StartAndConsent();
  for (const double revenue : {0.25, -1.0, 0.125}) Pay(revenue);
  CloseAndReopen();
  StartAndConsent();
  EXPECT_THAT(AtFacebook("Purchase"), IsEmpty());

  for (const double revenue : {0.25, 0.25}) Pay(revenue);
  // These fractions are exact in binary, so the sums can be compared without a tolerance.
  EXPECT_THAT(Numbers(AtFacebook("Purchase"), "sum"), ElementsAre(0.625));
  // Adjust hears of each payment by itself, the unknown one as 0, and the lines of both runs are
  // in the journal.
  EXPECT_THAT(Numbers(AtAdjust("TrackAdRevenue"), "revenue"), ElementsAre(0.25, 0, 0.125, 0.25, 0.25));
  EXPECT_EQ(AtAdjust("TrackAdRevenue")[0].Find("source")->AsText(), "applovin_max_sdk");
  EXPECT_THAT(AtFacebook("AdImpression"), SizeIs(10));
  for (const char* name : {"ad_impression", "custom_ad_impression"}) {
    EXPECT_THAT(Numbers(services::AnalyticsStandIn::Events(name), "value"), ElementsAre(0.25, 0, 0.125, 0.25, 0.25));
  }
}

TEST_F(PartnersTest, NothingIsCollectedBeforeConsentAndMilestonesWaitForIt) {
  Start();
  MobileMeasurementPartnersManager::SendEvent("abc123");
  Play(2);
  EXPECT_THAT(services::Get<AttributionStandIn>().Told(), IsEmpty());
  EXPECT_FALSE(services::Get<AppEventsStandIn>().PrivacyInForce().collectsAdvertiserId);

  Consent();
  Play(1);
  // One event was sent before consent and one arrives after it: it was held back, not dropped.
  EXPECT_THAT(AtAdjust("TrackEvent"), SizeIs(1));
  EXPECT_TRUE(services::Get<AppEventsStandIn>().PrivacyInForce().collectsAdvertiserId);
}

TEST_F(PartnersTest, RemoteValuesRenameAndBlockEventsAndPartners) {
  using services::RemoteConfigTable;
  // The table is filled before the start, so that the values are there when the game fetches them.
  RemoteConfigTable::Set("mmp_token_to_readable_events", R"([{"Key": "abc123", "Value": "Renamed"}])");
  RemoteConfigTable::Set("mmp_block_events_settings",
                         R"({"blockEnabled": true, "blockedEventInfos": [{"eventName": "xyz789"}]})");
  RemoteConfigTable::Set("mmp_blocked_partners", "Adjust");
  StartAndConsent();

  MobileMeasurementPartnersManager::SendEvent("abc123", "Given");
  MobileMeasurementPartnersManager::SendEvent("xyz789");
  Pay(0.1);
  // The remote name replaces "Given", the name that came with the call.
  EXPECT_THAT(AtFacebook("Renamed"), SizeIs(1));
  EXPECT_THAT(AtFacebook("xyz789"), IsEmpty());
  EXPECT_THAT(AtAdjust("TrackEvent"), IsEmpty());
  // Blocking a partner stops its events but not its advert revenue, which the manager passes on
  // without asking the settings.
  EXPECT_THAT(AtAdjust("TrackAdRevenue"), SizeIs(1));
}

}  // namespace
}  // namespace Zorv::Analytics::MobileMeasurementPartners
