// Tests of counting sessions and the time played.
#include "engine/time/time.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "testing/game_fixture.h"

namespace Zorv::PlayerStats {

namespace {

using PlayerStatsTest = GameFixture;

TEST_F(PlayerStatsTest, SessionsAndGameTimeAddUpOverRuns) {
  Start();
  Play(2);
  engine::Time::SetScale(0);
  // Nothing is added at scale 0, so the 3 seconds expected at the end are the first 2 and the 1 of
  // the second run.
  Play(2);
  EXPECT_EQ(PlayerStatTotalSessions::TotalSessions(), 1);

  CloseAndReopen(60);
  Start();
  Play(1);
  // The restart and this absence each begin a session: 1 + 1 + 1 = 3.
  Leave(31 * 60);
  EXPECT_EQ(PlayerStatTotalSessions::TotalSessions(), 3);
  EXPECT_NEAR(PlayerStatTimePlayed::GetTimePlayed().TotalSeconds(), 3, 0.05);
}

}  // namespace

}  // namespace Zorv::PlayerStats
