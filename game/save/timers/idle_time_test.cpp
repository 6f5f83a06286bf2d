// Time away: how much is reported, when, and that it is reported once.
#include "engine/loop/focus.h"
#include "engine/scene/object.h"
#include "game/save/states/save_state_manager.h"
#include "game/save/timers/idle_time_handler_component.h"
#include "game/save/timers/idle_time_manager.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Frames that take no time keep the clock on whole seconds.
class IdleTime : public GameFixture {
 protected:
  IdleTime() { Open(); }

  // Subscribes before Start, because the time since the previous run is reported in the first
  // frames. Tests call it again after each reopening.
  void Open() {
    IdleTimeManager::RecoverFromIdleAppStartOrPauseAction() += [this](int seconds) { general.push_back(seconds); };
    Start();
    Step(3, 0);
  }

  std::vector<int> general;
  std::vector<int> own;
  const engine::Action<int> note = [this](int seconds) { own.push_back(seconds); };
};

TEST_F(IdleTime, EachAbsenceIsReportedOnce) {
  EXPECT_THAT(general, IsEmpty());
  // Covers both ways to be away: 30 s without focus within a run, then 7200 s between two runs.
  Leave(30);
  Step(5, 1);
  CloseAndReopen(7200);
  Open();
  EXPECT_THAT(general, ElementsAre(30, 7200));
  EXPECT_EQ(IdleTimeHandler::LastCalculatedIdleTime(), 7200);
}

TEST_F(IdleTime, WhoeversPhoneDiesDuringPlayHasLeftThenAndNoAbsenceIsReportedAgain) {
  Leave(30);
  Step(5, 1);
  KillAndReopen(100);
  Open();
  // 100 s closed, plus up to 5 s of play since the last commit and one to spare.
  const auto sinceTheLastSave = testing::AllOf(testing::Ge(100), testing::Le(106));
  EXPECT_THAT(general, ElementsAre(30, sinceTheLastSave));

  // Here the leaving is stored before the kill, so the result is exactly 50 and no play is
  // counted.
  engine::Focus::Set(false);
  KillAndReopen(50);
  Open();
  EXPECT_THAT(general, ElementsAre(30, sinceTheLastSave, 50));
}

TEST_F(IdleTime, ALoadedSaveStateTellsForHowLongItLay) {
  // The state is taken while a leaving is owed. The 100 s played afterwards count as time away for
  // that state once it is loaded.
  engine::Focus::Set(false);
  const std::string left = Save::SaveStateManager::GetCurrentSaveStateSerialized();
  engine::Focus::Set(true);
  Step(100, 1);
  general.clear();
  ASSERT_TRUE(Save::SaveStateManager::LoadSaveState(left, {0, std::nullopt}));
  Step(5, 0);
  EXPECT_THAT(general, ElementsAre(100));
  // Shows that one handler is left after the load and that the 100 s are settled.
  Leave(30);
  EXPECT_THAT(general, ElementsAre(100, 30));
}

TEST_F(IdleTime, TheDevicesClockDoesNotCount) {
  engine::Focus::Set(false);
  // Five hours on the device's clock would make 18010 s; only the 10 that passed may count.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromHours(5));
  engine::Clock::Pass(10);
  engine::Focus::Set(true);
  EXPECT_THAT(general, ElementsAre(10));
}

// The default minimum is 120 s. The 200 s under the override of 300 are dropped for good, so the
// last report is 201 and not 401.
TEST_F(IdleTime, OnlyMoreThanTheMinimumIsReported) {
  const IdleTimeHandler handler({}, "Own", note);
  Leave(120);
  Leave(121);
  IdleTimeManager::EnableOverrideMinIdleTime(300);
  Leave(200);
  IdleTimeManager::DisableOverrideMinIdleTime();
  Leave(201);
  EXPECT_THAT(own, ElementsAre(121, 201));
}

TEST_F(IdleTime, LeavingAgainDuringTheDelayCountsFromTheFirstLeaving) {
  const IdleTimeHandler handler({0, 3}, "Own", note);
  Leave(100);
  Play(2);
  Leave(50);
  Play(2.9);
  EXPECT_THAT(own, IsEmpty());
  Play(0.2);
  // 100 away, 2 of play, 50 away and the full delay of 3 make 155. The second leaving started the
  // delay over, so 2.9 s weren't enough.
  EXPECT_THAT(own, ElementsAre(155));
}

TEST_F(IdleTime, ACancelledReportIsOwedAgain) {
  IdleTimeHandler handler({0, 0}, "Own", note);
  handler.CancelProcessIdleTime();  // With nothing to take back.
  Leave(100);
  handler.CancelProcessIdleTime();
  Leave(20);
  handler.DestroyHandler();
  Leave(20);
  // After the cancel, the 20 s are added to the 100 of the same leaving. The last 20 s find the
  // handler destroyed.
  EXPECT_THAT(own, ElementsAre(100, 120));
}

TEST_F(IdleTime, AComponentCountsTheTimeForWhichItWasGone) {
  const auto build = [&]() -> engine::Object& {
    engine::Object& object = Build(R"({ name: "Floor", IdleTimeHandlerComponent: {
        saveVariant: "Floor", processOptions: { useDefaultMinIdleTime: false, minSecondsAway: 10 } } })");
    object.Require<IdleTimeHandlerComponent>().idleDetectedEvent += note;
    // The listener is attached before this frame, in which the component starts and may report.
    Step(1, 0);
    return object;
  };
  build().Destroy();
  Step(1, 0);
  Step(1, 45);
  build();
  EXPECT_THAT(own, ElementsAre(45));
  // The focus was never lost, so the game-wide handler has nothing to tell.
  EXPECT_THAT(general, IsEmpty());
}

TEST_F(IdleTime, AnAbsenceKnowsItsMidnightsAndItsAge) {
  IdleTimeInfo info(12 * 3600);  // It is noon.
  EXPECT_EQ(info.CalendarDaysAway(), 0);
  info.IncrementTimeAway(1);
  EXPECT_EQ(info.CalendarDaysAway(), 1);
  Step(1, 5.9);
  EXPECT_EQ(info.TimeSinceProcessedInSeconds(), 5);
  info.ResetTimeAway();
  // Neither part can be negative here, so a sum of 0 shows that both the moment and the seconds
  // were reset.
  EXPECT_EQ(info.TimeSinceProcessedInSeconds() + info.TimeAwayInSeconds(), 0);
}

}  // namespace
}  // namespace Zorv::Timing
