// Tests of the values that are attached to the player.
#include "game/analytics/analytics_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Analytics {
namespace {

using services::AnalyticsStandIn;
using testing::ElementsAre;

using UserPropertiesTest = GameFixture;

TEST_F(UserPropertiesTest, OneThatIsSetOnceIsSkippedInLaterRunsAndAnnouncesNothing) {
  for (const int run : {1, 2}) {
    Start();
    Play(1);
    int announced = 0;
    AnalyticsManager::UserPropertiesSetThatCouldImmediatelyChangeUserSegmentAction() += [&] { ++announced; };
    // The two properties that are set once share a single announcement in the first run, hence 1
    // and not 2. In the second run both are skipped, and "mood" alone is sent, which announces
    // nothing.
    AnalyticsManager::SetUserProperties({{"born", run, true, true}, {"named", run, true, true}, {"mood", run}});
    EXPECT_EQ(announced, run == 1 ? 1 : 0);
    CloseAndReopen();
  }
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("born"), ElementsAre("1"));
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("mood"), ElementsAre("1", "2"));
}

TEST_F(UserPropertiesTest, ThePlayersAgeCountsWholeDaysFromTheFirstPlay) {
  // The second run starts 245 hours after the first, which is 10 days and 5 hours, and the third
  // about an hour later, so the ages are 0, 10 and 10. The repeated 10 isn't sent again, while the
  // session total changes with each start and is reported three times.
  for (const int hoursAway : {245, 1, 0}) {
    Start();
    Play(1);
    CloseAndReopen(hoursAway * 3600);
  }
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("user_age"), ElementsAre("0", "10"));
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("custom_total_sessions"), ElementsAre("1", "2", "3"));
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("first_session_date"), ElementsAre("1736121600"));  // 2025-01-06 00:00
}

}  // namespace
}  // namespace Zorv::Analytics
