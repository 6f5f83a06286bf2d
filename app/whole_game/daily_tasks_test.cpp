// Tests of the day's tasks as a player meets them.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/ui/tap_point.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using Gameplay::DailyTasks::DailyTasksManager;
using enum Gameplay::DailyTasks::DailyTaskState;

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
  Keen::PlayUntil([] { return TasksClaimed() == 4; }, 40 * 60);
  EXPECT_EQ(TasksClaimed(), 4);
}

TEST_F(DailyTasksPlayTest, ARowLeadsToWhereItsTaskIsDone) {
  EnterWithTasks(2);
  Tap("OpenTasks");
  for (const auto& task : DailyTasksManager::ActiveTasks()) {
    if (task.TaskId() == "login") continue;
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
  EXPECT_EQ(TasksClaimed(), 1);
  EXPECT_EQ(place(), top);
  PressBack();
  Tap("OpenTasks");
  EXPECT_LT(place(), top);
}

}  // namespace
}  // namespace app
