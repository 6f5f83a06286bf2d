// The totals of what goals count.
#include "game/goals/stat_manager.h"
#include "engine/storage/preferences.h"
#include "game/goals/base_goal_handler.h"
#include "testing/game_fixture.h"

namespace Gameplay {
namespace {

using StatManagerTest = GameFixture;

// Raises the increment event directly, without any goal, and follows the totals through the update
// event, the stored text and GetStatValue.
TEST_F(StatManagerTest, StatsAddUpByGoalType) {
  using enum Goals::GoalType;
  Start();
  std::vector<double> totals;
  Stats::StatManager::OnStatUpdated() += [&](Goals::GoalType, double total) { totals.push_back(total); };
  for (const auto& [type, amount] : {std::pair(ServeCustomers, 1.f), {Upgrade, 0.5f}, {ServeCustomers, 1.f}}) {
    Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(type, 0, amount, {});
  }
  // Each raise reports the total of its own type: 1 for ServeCustomers, 0.5 for Upgrade, then 1 +
  // 1 = 2.
  EXPECT_THAT(totals, testing::ElementsAre(1, 0.5, 2));
  CloseAndReopen();
  Start();
  EXPECT_THAT(engine::Preferences::GetString("Stat Values"),
              testing::HasSubstr(R"("ServeCustomers":2.0,"Upgrade":0.5)"));
  EXPECT_EQ(Stats::StatManager::GetStatValue(ServeCustomers), 2);
  // Nothing was raised for Cashout, so this covers the missing entry.
  EXPECT_EQ(Stats::StatManager::GetStatValue(Cashout), 0);
}

}  // namespace
}  // namespace Gameplay
