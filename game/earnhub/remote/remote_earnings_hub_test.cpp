// The hub's remote switches: a development build and a release go by different records.
#include "game/earnhub/remote/remote_earnings_hub.h"

#include "engine/platform/app_facts.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::EarningHub::Remote {
namespace {

using enum EarningHubSectionType;
using Hub = RemoteEarningsHub;
using testing::ElementsAre;
using testing::IsEmpty;

// Each test picks the kind of build by calling Open first, and later serves values through remote.
class RemoteHubTest : public GameFixture {
 protected:
  void Open(bool isDevelopment) {
    // The kind of build and the table are in place before Start, so that whatever runs from then
    // on already finds them.
    engine::Platform::Get<engine::AppFacts>().isDevelopment = isDevelopment;
    remote = RemoteTable::Install();
    Start();
    Step();
  }

  std::shared_ptr<RemoteTable> remote;
};

// The first half runs on the defaults alone, the second on one delivery of three keys.
TEST_F(RemoteHubTest, AReleaseIsOffUntilItIsServed) {
  Open(/*isDevelopment=*/false);
  EXPECT_FALSE(Hub::EarningsHubEnabled());
  EXPECT_TRUE(Hub::UseAllowedCountries() && Hub::IsSectionEnabled(Games));
  EXPECT_FALSE(Hub::ShouldOverrideEarningsSectionDisplayOrder() || Hub::IsPlatformEnabledDebug("adjoe"));
  EXPECT_FALSE(Hub::IsGameEnabled("zorv_marrowfen"));
  // The debug record tells whether there is an order, and the production record which.
  EXPECT_TRUE(Hub::HasDisplayOrderOverride(Offerwall));
  // The debug record's default lists four offerwalls, which made the line above true, while the
  // release's own order is empty until served.
  EXPECT_THAT(Hub::OverrideDisplayOrder(Offerwall), IsEmpty());
  // Both are false for different reasons: the gift cards' list is empty, and the close button has
  // no list at all.
  EXPECT_FALSE(Hub::HasDisplayOrderOverride(Giftcard) || Hub::HasDisplayOrderOverride(CloseButton));

  int changes = 0;
  // Subscribed before the delivery, which has to count as a single change.
  Hub::SubToEnabledStateChange([&] { ++changes; });
  remote->Deliver(
      {{"earnings_hub_enabled", "true"},
       {"earnings_hub_games", R"([{"id": "zorv_marrowfen", "enabled": true}])"},
       {"earnings_hub_display_settings",
        R"({"showOfferwallSection": false, "overrideSectionDisplayOrder": ["Games", "Cellar", "Offerwall"]})"}});
  EXPECT_TRUE(Hub::EarningsHubEnabled() && Hub::IsGameEnabled("zorv_marrowfen"));
  EXPECT_EQ(changes, 1);
  EXPECT_FALSE(Hub::IsSectionEnabled(Offerwall));
  EXPECT_TRUE(Hub::IsSectionEnabled(CloseButton));
  // "Cellar" is no section and drops out, and the other two keep their served order.
  EXPECT_THAT(Hub::RemoteOverrideEarningsSectionDisplayOrder(), ElementsAre(Games, Offerwall));
  // Exactly one error is allowed, so the earlier question about "adjoe" must have logged none in a
  // release.
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Cellar")));
}

TEST_F(RemoteHubTest, ADevelopmentBuildGoesByOneRecord) {
  Open(/*isDevelopment=*/true);
  EXPECT_TRUE(Hub::EarningsHubEnabled() && Hub::IsPlatformEnabledDebug("adjoe") &&
              Hub::IsGameEnabled("zorv_quillbrook"));
  EXPECT_THAT(Hub::RemoteOverrideEarningsSectionDisplayOrder(), ElementsAre(Offerwall, Giftcard, Games));
  EXPECT_THAT(Hub::OverrideDisplayOrder(Offerwall), ElementsAre("tapjoy", "maf", "adjoe", "dt_fyber"));
  // The release's key is served as true alongside, to show that a development build pays it no
  // heed.
  remote->Deliver({{"debug_earnings_hub", R"({"useEarningsHub": false, "platformSettings": []})"},
                   {"earnings_hub_enabled", "true"}});
  // The second question is asked only because the first is false. With the list of platforms now
  // empty, it logs the error expected below.
  EXPECT_FALSE(Hub::EarningsHubEnabled() || Hub::IsPlatformEnabledDebug("adjoe"));
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("No id matching adjoe found in data set.")));
}

}  // namespace
}  // namespace Zorv::EarningHub::Remote
