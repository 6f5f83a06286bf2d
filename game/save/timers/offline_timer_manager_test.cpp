// Timers across restarts, resets and loaded saves.
#include "game/save/timers/offline_timer_manager.h"

#include "engine/scene/object.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using Manager = OfflineTimerManager;

// The preference that holds the list of timers as text. The tests read and change it directly,
// without going through the manager.
constexpr std::string_view kKey = "OfflineTimerManagerTimerInfos";

// Each test begins with a started game, and then closes it, moves its clocks and starts it again.
class OfflineTimers : public GameFixture {
 protected:
  // The scene list and the reset scene are in place before Start, so the first start already finds
  // them. Only index 2 has a name.
  OfflineTimers() {
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["", "", "Test"] })");
    Lifecycle::ResetGameHandler::SetResetGameSceneIndex(2);  // From scene 0 the game would go on to its stage.
    Start();
  }

  void Restart(double secondsLater) {
    CloseAndReopen(secondsLater);
    Start();
  }

  // The hundred seconds pass on the right clock. The date moves after that, while the game is
  // closed, so no frame sees it change.
  void RestartYearsLater(int years) {
    CloseAndReopen(100);
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(years));
    Start();
  }

  // Gives -1 for a missing timer, to tell it from a complete one, which has 0 left.
  static double Left(std::string_view id) {
    return Manager::HasTimer(id) ? Manager::TryGetTimer(id)->TimeRemaining() : -1;
  }
};

TEST_F(OfflineTimers, GoOnWhileTheGameIsClosed) {
  Manager::CreateAndStartTimer("Boost", 7200, false);
  Manager::CreateAndStartTimer("Short", 60, false);
  Restart(1000);
  EXPECT_EQ(Left("Boost"), 6200);
  EXPECT_EQ(Manager::TryGetTimer("Boost")->Owner().Path(), "OfflineTimers/Timer_Boost");
  EXPECT_EQ(Left("Short"), 0);
  EXPECT_EQ(Manager::GetActiveTimers().size(), 1u);
  Restart(0);
  // A complete timer is found by the start that follows its end, and is gone at the next one.
  EXPECT_FALSE(Manager::HasTimer("Short"));
}

TEST_F(OfflineTimers, LastNoLongerWhenAClockIsSetBack) {
  Manager::CreateAndStartTimer("Boost", 7200, false);
  // Only the device's clock moves here. The timers go by the trusted one, so all 7200 seconds are
  // left.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-365));
  EXPECT_EQ(Left("Boost"), 7200);
  Restart(1000);
  EXPECT_EQ(Left("Boost"), 6200);

  CloseAndReopen();
  // Now the trusted time itself goes back a year. The timer must neither gain that year nor lose
  // what it had counted: 7200 - 1000 = 6200.
  engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddDays(-365));
  Start();
  EXPECT_EQ(Left("Boost"), 6200);
}

// As of a phone whose battery was empty, until it finds a network.
TEST_F(OfflineTimers, RunOnThroughAWrongDateAndWhenItIsPutRight) {
  for (const int years : {3, -3}) {
    SCOPED_TRACE(years);
    Manager::CreateAndStartTimer("Boost", 7200, false);
    Restart(100);
    RestartYearsLater(years);
    // 7200 less the first restart's 100. The 100 seconds just before the date leapt aren't
    // counted, as a leap passes for no time at all.
    EXPECT_EQ(Left("Boost"), 7100);
    // This one is begun under the wrong date and has to survive the correction as well. It loses
    // only the 100 seconds of the next restart.
    Manager::CreateAndStartTimer("New", 7200, false);
    Restart(100);
    EXPECT_EQ(Left("Boost"), 7000);
    RestartYearsLater(-years);
    EXPECT_EQ(Left("Boost"), 7000);
    EXPECT_EQ(Left("New"), 7100);
    Restart(7000);
    EXPECT_EQ(Left("Boost"), 0);
  }
}

TEST_F(OfflineTimers, AreStoredAsRecordsWithTheirDates) {
  // The smallest date is replaced by the present one, so the record starts at 12:00:00, and 90
  // seconds later is 12:01:30.
  Manager::CreateAndStartTimer("Boost", engine::DateTime::MinValue(), 90, true);
  Leave(0);
  EXPECT_EQ(engine::Preferences::GetString(kKey),
            R"([{"timerKey":"Boost","startDate":{"year":2025,"month":1,"day":6,"hour":12,"minute":0,"second":0},)"
            R"("endDate":{"year":2025,"month":1,"day":6,"hour":12,"minute":1,"second":30},)"
            R"("isRepeating":true,"standsStill":false}])");
}

TEST_F(OfflineTimers, ARepeatingOneCountsEachMissedCycleOnce) {
  Manager::CreateAndStartTimer("Fuel", 60, true);
  Leave(70);  // Its cycle ends, and no frame follows before the next save.
  Restart(80);
  // 70 + 80 = 150 seconds are two cycles of 60 and 30 seconds of the third, so 90 - 60 = 30 are
  // left of it. This is an ASSERT because the next line uses the timer without looking whether it
  // exists.
  ASSERT_EQ(Left("Fuel"), 30);
  EXPECT_EQ(Manager::TryGetTimer("Fuel")->CompletedCycles(), 2);
}

TEST_F(OfflineTimers, AnIdIsRestartedOrDeleted) {
  const engine::Ref<RealTimeCountdownTimer> first = Manager::CreateAndStartTimer("Boost", 60, false);
  // The same object gets the new dates, so a Ref that is already held goes on working. The true is
  // ignored, and the timer still doesn't repeat.
  EXPECT_EQ(&Manager::CreateAndStartTimer("Boost", 600, true), first.Get());
  EXPECT_EQ(Left("Boost"), 600);
  EXPECT_FALSE(first->RepeatTimerOnComplete());
  Manager::DeleteTimer("Boost");
  // The deleted timer is destroyed by the end of this frame, after which the Ref reads as empty.
  Step();
  EXPECT_FALSE(first);
  Restart(0);
  EXPECT_FALSE(Manager::HasTimer("Boost"));
}

TEST_F(OfflineTimers, OutliveAResetThatFollowsASaveAtOnce) {
  // This save is made before the timer exists, so the timer can't come back from it. The reset has
  // to carry the timer over by other means.
  Save::SaveManager::SaveAll();
  Manager::CreateAndStartTimer("Boost", 600, false);
  Lifecycle::ResetGameHandler::ResetGame();
  Step(2, 1);
  EXPECT_EQ(Left("Boost"), 598);
}

TEST_F(OfflineTimers, AnotherSaveBringsItsOwnAndEndsTheRest) {
  Manager::CreateAndStartTimer("Theirs", 600, false);
  // Puts the timer into the save before its state is taken in the next line.
  Leave(1);
  const Save::SaveState theirs = Save::SaveStateManager::GetCurrentSaveState();
  Manager::DeleteTimer("Theirs");
  Manager::CreateAndStartTimer("Mine", 600, false);
  Save::SaveStateManager::LoadSaveState(theirs, {0, {}});
  Step(2, 1);
  EXPECT_FALSE(Manager::HasTimer("Mine"));
  // The restart shows that the timer wasn't written back to the save after the load either.
  Restart(0);
  EXPECT_FALSE(Manager::HasTimer("Mine"));
  // 600 less the second before the state was taken and the two after it was loaded.
  EXPECT_EQ(Left("Theirs"), 597);
}

TEST_F(OfflineTimers, ASaveDuringTheLoadOfAnotherDoesNotCarryThemOver) {
  // Taken before either timer exists, so the loaded save has neither.
  const Save::SaveState theirs = Save::SaveStateManager::GetCurrentSaveState();
  Manager::CreateAndStartTimer("Mine", 600, false);
  Manager::CreateAndStartTimer("MyFuel", 60, true);
  // Saves while the other save is loading, when timers of the old game could still be written into
  // the new one. The repeating one is also due for its next cycle then.
  Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() += [] {
    engine::Clock::Pass(70);  // The fuel's cycle ends, unseen by any frame.
    Save::SaveManager::SaveAll();
  };
  Save::SaveStateManager::LoadSaveState(theirs, {0, {}});
  Step(2, 1);
  EXPECT_FALSE(Manager::HasTimer("Mine"));
  EXPECT_FALSE(Manager::HasTimer("MyFuel"));
}

TEST_F(OfflineTimers, OneRestartedBeforeTheFirstSceneKeepsItsNewDates) {
  Manager::CreateAndStartTimer("Boost", 60, false);
  CloseAndReopen();
  // Runs before the saved timers are restored. The record still holds the end after 60 seconds,
  // and it mustn't replace the newer one after 600.
  Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() +=
      [] { Manager::CreateAndStartTimer("Boost", 600, false); };
  Start();
  EXPECT_EQ(Left("Boost"), 600);
}

TEST_F(OfflineTimers, AListEditedByHandRestoresNone) {
  Manager::CreateAndStartTimer("Boost", 600, false);
  CloseAndReopen();
  // Changes the text behind the game's back. The whole list is then refused with an error, instead
  // of a timer with an end in 2099 coming back.
  engine::Preferences::SetString(kKey, engine::Replace(engine::Preferences::GetString(kKey), "2025", "2099"));
  Start();
  EXPECT_FALSE(Manager::HasTimer("Boost"));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("changed outside the game")));
}

}  // namespace
}  // namespace Zorv::Timing
