// Tests of the first week's tables.
#include "game/events/starter/starter_event_tables.h"

#include "game/data/store/rows_of.h"
#include "game/rewards/tasks/task_manager.h"
#include "testing/game_fixture.h"

namespace Game::StarterEvent {
namespace {

using namespace Data;
using Zorv::Data::RowsOf;
using StarterEventTablesTest = GameFixture;

// Writes no table of its own, so it judges the tables that the fixture's game loads.
TEST_F(StarterEventTablesTest, EveryTaskCountsAndTheirPointsReachTheLastRung) {
  Start();
  double points = 0;
  // Taken by value, because RewardInfos builds its list inside the row and can't be called on a
  // const one.
  for (DataStarterEventTask task : RowsOf<DataAssetStarterEventTasks>()) {
    EXPECT_TRUE(Zorv::TaskSystem::TaskManager::GetProgressListener(task.taskType)) << task.taskId;
    ASSERT_EQ(task.RewardInfos().size(), 2);
    // Points are looked for in the first reward only, and only the variant "7Day" counts.
    if (task.RewardInfos()[0].Variant() == "7Day") points += task.RewardInfos()[0].RewardAmount();
  }
  // Takes the last row for the highest rung. More points than it needs are fine.
  EXPECT_GE(points, RowsOf<DataAssetStarterEventRewardsLadder>().back().requiredTaskPointTotal);
}

TEST_F(StarterEventTablesTest, EachDaysOffersExist) {
  Start();
  for (const DataStarterEventOfferWaterfall& day : RowsOf<DataAssetStarterEventOfferWaterfall>()) {
    for (const std::string& id : day.dailyOfferWaterfall) {
      // None would mean that the day names an offer that doesn't exist, and two that its id is
      // ambiguous.
      EXPECT_EQ(std::ranges::count(RowsOf<DataAssetStarterEventOffer>(), id, &DataStarterEventOffer::offerId), 1) << id;
    }
  }
}

}  // namespace
}  // namespace Game::StarterEvent
