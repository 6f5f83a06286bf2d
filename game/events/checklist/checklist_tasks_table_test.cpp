// Tests of the checklist's rows.
#include "game/events/checklist/checklist_tasks_table.h"

#include "testing/game_fixture.h"

namespace Gameplay::Events {
namespace {

using ChecklistRowTest = GameFixture;

TEST_F(ChecklistRowTest, ARewardThatNamesNothingIsLeftOut) {
  Start();
  // The values follow the order of the fields: order, isActive, taskID, taskAmount, then the two
  // pairs of reward and amount.
  const DataMiniEventTask task{1, true, "login", 7, "no_such_reward", 3, "reward_hc", 5};
  EXPECT_THAT(task.CompileRewards(),
              testing::ElementsAre(Castle::CastleReward(Castle::CastleRewardType::reward_hc, 5)));
  // This relies on the multiplier: at 1, the 7 stays 7.
  EXPECT_EQ(task.TaskAmount(), 7);
}

}  // namespace
}  // namespace Gameplay::Events
