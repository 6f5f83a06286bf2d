// Tests of the countdown that outlives a restart.
#include "engine/scene/scenes.h"
#include "game/framework/time/set_timer.h"
#include "testing/game_fixture.h"

namespace {

class SavedTimerTest : public GameFixture {
 protected:
  // Start must be followed by some steps, so that the timers are created and started before a test
  // reads them.
  void Open() {
    Start(R"([
      { name: "Counts", SavedTimer: { timerID: "A", timerDuration: 120, activateTimerOnStart: true, countdownWhileOffline: true } },
      { name: "Waits", SavedTimer: { timerID: "B", timerDuration: 120, activateTimerOnStart: true } }])");
    Step(3);
  }
  static double Left(const char* name) {
    return engine::Scenes::Active().Find(name)->Require<Zorv::Timing::SetTimer>().TimeRemaining();
  }
};

TEST_F(SavedTimerTest, ItResumesAndCountsTheTimeAwayOnlyIfAskedTo) {
  Open();
  Play(20);
  Leave(30);
  Play(1);
  // Of 120 seconds, 20 played, 30 away and 1 more played leave 69. The other timer leaves out the
  // 30 and stands at 99.
  EXPECT_NEAR(Left("Counts"), 69, 2);
  EXPECT_NEAR(Left("Waits"), 99, 2);

  CloseAndReopen(50);
  // The scene text asks for 120 again, so the time left can only come from what was kept under
  // each timerID.
  Open();
  Play(1);
  // From 69, the 50 seconds closed and 1 played give 18, while the other loses only the 1 and goes
  // from 99 to 98.
  EXPECT_NEAR(Left("Counts"), 18, 2);
  EXPECT_NEAR(Left("Waits"), 98, 2);
}

}  // namespace
