// Tests of the day's tasks as a player meets them.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/time/clock.h"
#include "engine/ui/tap_point.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/save/save_manager.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using Gameplay::DailyTasks::DailyTasksManager;
using Gameplay::Economy::CurrentLevelPropertiesAccessor;
using Gameplay::Economy::UnlockManager;
using enum Gameplay::DailyTasks::DailyTaskState;

// Plays a day's tasks through taps and passing time, then asks DailyTasksManager how far each has
// come. EnterWithTasks drops the seconds that must be played before tasks begin, and only then
// enters a stage. Tests that need one known task write the task asset before they enter, so index
// 0 is the task they ask about.
class DailyTasksPlayTest : public PlayingFixture {
 protected:
  static void EnterWithTasks(int stage) {
    services::RemoteConfigTable::Set("daily_tasks_start_seconds_played", "0");
    EnterAt(stage);
  }
  static int TasksClaimed() {
    int claimed = 0;
    for (int task = 0; task < std::ssize(DailyTasksManager::ActiveTasks()); ++task) {
      claimed += DailyTasksManager::GetTaskState(task) == Claimed;
    }
    return claimed;
  }
};

TEST_F(DailyTasksPlayTest, AnEagerPlayerHasADaysTasksInFortyMinutes) {
  EnterWithTasks(2);
  // The limit is 40 * 60 = 2400 seconds; the check after it tells a fourth claimed task from time
  // that ran out.
  Keen::PlayUntil([] { return TasksClaimed() == 4; }, 40 * 60);
  EXPECT_EQ(TasksClaimed(), 4);
}

TEST_F(DailyTasksPlayTest, ARowLeadsToWhereItsTaskIsDone) {
  EnterWithTasks(2);
  Tap("OpenTasks");
  for (const auto& task : DailyTasksManager::ActiveTasks()) {
    if (task.TaskId() == "login") continue;
    // Going back may end in the list or in the mine, so the list is opened only when the row is
    // out of reach.
    if (!CanTap(task.TaskId())) Tap("OpenTasks");
    Tap(task.TaskId());
    EXPECT_FALSE(CanTap(task.TaskId())) << "The list gives way.";
    PressBack();
    Play(6);
  }
}

TEST_F(DailyTasksPlayTest, ARowStaysUnderTheFingerUntilTheListIsOpenedAnew) {
  EnterWithTasks(2);
  Tap("OpenTasks");
  const auto place = [] { return engine::FindTapTarget("login").Position().y; };
  const float top = place();
  Tap("login/FreeReward");
  Tap("login/PremiumReward");
  // Two rewards of one task make one claimed task.
  EXPECT_EQ(TasksClaimed(), 1);
  EXPECT_EQ(place(), top);
  PressBack();
  Tap("OpenTasks");
  EXPECT_LT(place(), top);
}

TEST_F(DailyTasksPlayTest, AnUpgradeThatArrivesWhileTheGameIsClosedCounts) {
  WriteAsset("data/events/DailyTasks.asset", R"({ $type: "DataAssetDailyTasks", data: [
      [0, "unlock", true, false, 30, "reward_hc", 2, "reward_hc", 2]] })");
  EnterWithTasks(3);
  // Seeks the first unlock that takes time: with times 0, 0, 50 it stops at 2. One without a wait
  // would arrive before the game is closed. The stage must have such an unlock, as nothing else
  // ends the loop.
  int upgrade = 0;
  while (CurrentLevelPropertiesAccessor::GetUnlockTime(upgrade) == 0) ++upgrade;
  UnlockManager::AddUnlock(upgrade);
  Play(1);
  EXPECT_EQ(DailyTasksManager::GetTaskProgress(0).current, 0);
  CloseAndReopen(3600);
  Boot();
  Play(8);
  // If the hour was too short for the wait, the progress below would say nothing, so the test
  // stops here.
  ASSERT_TRUE(UnlockManager::IsUnlockUnlocked(upgrade));
  EXPECT_EQ(DailyTasksManager::GetTaskProgress(0).current, 1);
}

TEST_F(DailyTasksPlayTest, ADayOfTheFirstWeekThatBeginsWhileItsPageIsOpenShowsItsTasks) {
  EnterAt(3);
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 1);
  Play(60);
  Tap("OpenTasks");
  engine::Clock::Pass(24 * 3600);
  Play(3);
  EXPECT_TRUE(Shows("the store has a new gift"));
  Tap("Day2");
  Play(1);
  EXPECT_TRUE(Shows("Come back to your mine"));
}

TEST_F(DailyTasksPlayTest, AStageCountsThoughTheGameIsKilledOnItsCompleteScreen) {
  WriteAsset("data/events/DailyTasks.asset", R"({ $type: "DataAssetDailyTasks", data: [
      [0, "complete_floor", true, false, 3, "reward_hc", 2, "reward_hc", 2]] })");
  EnterWithTasks(3);
  Gameplay::Stages::StageStarHandling::DebugGetMaxStars();
  Play(1);
  // Committed by hand, so that the test asks what the save holds and not whether it was written in
  // time.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  EXPECT_EQ(DailyTasksManager::GetTaskProgress(0).current, 1);
}

}  // namespace
}  // namespace app
