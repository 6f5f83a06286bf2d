// The countdown components.
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/framework/time/timer_while_loop.h"
#include "game/save/parts/set_timer_saved.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using engine::Time;
using engine::TimeSpan;
using testing::ElementsAre;

// Gives each test a started game and its own completion counter, which the count action raises.
class Timers : public GameFixture {
 protected:
  Timers() {
    Start();
    Step(3);
  }

  int completions = 0;
  const engine::Action<> count = [this] { ++completions; };
};

TEST_F(Timers, ReportEachSecondAndCompleteOnce) {
  auto& timer =
      Build(R"({ name: "T", SetTimer: { timerDuration: 3, activateTimerOnStart: true } })").Require<SetTimer>();
  std::vector<int> seconds;
  float fraction = 0;
  timer.SecondsRemainingUpdatedAction() += [&](int left) { seconds.push_back(left); };
  timer.fractionCompleteUpdatedEvent += [&](float done) { fraction = done; };
  timer.timerCompleteEvent += count;
  // Three frames of a quarter second make 0.75 of the 3 seconds, a fraction of 0.25.
  Step(3, 0.25);
  EXPECT_EQ(fraction, 0.25f);
  Play(4);
  // Each number arrives once, however many frames fall within its second, and the final 0 is
  // reported too. Play runs on past the end, so a second completion would show in the count below.
  EXPECT_THAT(seconds, ElementsAre(3, 2, 1, 0));
  EXPECT_EQ(completions, 1);
  EXPECT_FALSE(timer.TimerIsActive());
}

TEST_F(Timers, AStartedTimerGoesWithItsEndUnlessItRepeats) {
  const engine::Ref<SetTimer> once = SetTimer::StartTimer(1, count);
  const engine::Ref<SetTimer> repeating = SetTimer::StartTimer(1, count, true);
  EXPECT_EQ(once->Owner().Name(), "Timer 1s");
  // One frame of 1.25 seconds ends both timers. The repeating one carries the extra 0.25 into its
  // next cycle, which leaves 1 - 0.25 = 0.75.
  Step(1, 1.25);
  EXPECT_EQ(completions, 2);
  EXPECT_FALSE(once);
  EXPECT_EQ(repeating->TimeRemaining(), 0.75);
  repeating->SetRepeatTimerOnComplete(false);
  // With repeating switched off, the running cycle still ends normally, and the timer's object
  // then goes as the first one's did.
  Step(1, 0.75);
  EXPECT_EQ(completions, 3);
  EXPECT_FALSE(repeating);
}

TEST_F(Timers, AListenerOfTheSecondsMayActivateTheTimer) {
  SetTimer& timer = SetTimer::StartTimer(3, {});
  std::vector<int> seconds;
  timer.SecondsRemainingUpdatedAction() += [&](int left) {
    seconds.push_back(left);
    // Activating a timer that is already running must neither restart the count nor raise the
    // event again, or the list would not be a plain 2, 1.
    timer.ActivateTimer(true);
  };
  Step(2, 1);
  EXPECT_THAT(seconds, ElementsAre(2, 1));
}

TEST_F(Timers, ActivationResumesButAfterADeactivationStartsAfresh) {
  SetTimer& timer = SetTimer::StartTimer(60, {});
  Step(1, 30);
  // The timer is still active with 30 seconds left, so this changes nothing, and the added 5 make
  // 35.
  timer.ActivateTimer(true);
  timer.IncrementRemainingTime(5);
  EXPECT_EQ(timer.TimeRemaining(), 35);
  timer.ActivateTimer(false);
  // An inactive timer has no time left and ignores the increment; the next activation starts from
  // the full 60.
  timer.IncrementRemainingTime(5);
  EXPECT_EQ(timer.TimeRemaining(), 0);
  timer.ActivateTimer(true);
  EXPECT_EQ(timer.TimeRemaining(), 60);
  // More time than the duration stretches the duration to match, here from 60 to 90.
  timer.SetTimeRemaining(90);
  EXPECT_EQ(timer.GetTimerDuration(), 90);
}

TEST_F(Timers, FramesCountByClockPauseAndFocus) {
  SetTimer& scaled = SetTimer::StartTimer(10, {}, false, "", false, false);
  SetTimer& doubled = SetTimer::StartTimer(10, {});
  SetTimer& paused = SetTimer::StartTimer(10, {});
  doubled.SetDeltaTimeMultiplier(2);
  paused.SetIsPaused(true);
  Time::SetScale(0.5f);
  // One second passes in all: the scaled timer loses half of it, the doubled one twice as much,
  // and the paused one nothing.
  Step(4, 0.25);
  Leave(0.01);
  // Neither the absence nor this first frame after it is counted. Otherwise the doubled timer
  // would stand below 8.
  Step(1, 0.1);
  EXPECT_EQ(scaled.TimeRemaining(), 9.5);
  EXPECT_EQ(doubled.TimeRemaining(), 8);
  EXPECT_EQ(paused.TimeRemaining(), 10);
}

TEST_F(Timers, OneWithoutADurationNeverCompletes) {
  SetTimer::StartTimer(0, count);
  Step(3);
  EXPECT_EQ(completions, 0);
}

TEST_F(Timers, ALoopAsksAfterEachWait) {
  int asked = 0;
  int loops = 0;
  const engine::Ref<SetTimer> timer = TimerWhileLoop::Create([&] { return ++asked == 3; }, 1, count, [&] { ++loops; });
  EXPECT_EQ(asked, 0);
  // The third frame brings the yes, after two noes that each called onLoop. The timer is gone by
  // the last two frames, so the number of questions stays at 3.
  Step(5, 1);
  EXPECT_EQ(asked, 3);
  EXPECT_EQ(loops, 2);
  EXPECT_EQ(completions, 1);
  EXPECT_FALSE(timer);
}

TEST_F(Timers, ARealTimeTimerCatchesUpAndCompletesOnce) {
  engine::Clock::SetZone({.id = "East", .standardOffset = TimeSpan::FromHours(2)});
  auto& timer = RealTimeCountdownTimer::StartTimer(TimeSpan::FromSeconds(100), {.useUtc = false});
  timer.TimerCompleteAction() += count;
  EXPECT_EQ(timer.StartDate(), Time::LocalNow());
  // Time spent away counts for this timer, unlike for SetTimer: 25 of 100 seconds are gone on
  // return.
  Leave(25);
  EXPECT_NEAR(timer.TimeRemaining(), 75, 1e-6);
  EXPECT_EQ(timer.CompleteFraction(), 0.25f);
  Leave(500);
  Step(2);
  // The end was passed during the second absence. Activating again must not complete the timer a
  // second time.
  timer.ActivateTimer(true);
  EXPECT_EQ(timer.TimeRemaining(), 0);
  EXPECT_EQ(completions, 1);
}

TEST_F(Timers, ARepeatingRealTimeTimerCountsMissedCyclesAndKeepsItsPhase) {
  auto& timer = RealTimeCountdownTimer::CreateTimerInScene({.repeating = true});
  timer.TimerCompleteAction() += count;
  // A start 150 seconds ago with cycles of 60 means two whole cycles and 30 seconds of the third,
  // so 30 remain. Both missed cycles together raise one completion.
  timer.ActivateTimer(Time::UtcNow().AddSeconds(-150), 60.0);
  EXPECT_EQ(completions, 1);
  EXPECT_EQ(timer.CompletedCycles(), 2);
  EXPECT_EQ(timer.TimeRemaining(), 30);

  timer.ActivateTimer(Time::UtcNow());  // No length to repeat.
  EXPECT_EQ(completions, 2);
  EXPECT_FALSE(timer.TimerIsActive());
}

TEST_F(Timers, ASceneActivatesARealTimeTimerByFlagOrByDuration) {
  engine::Object& object = Build(R"({ name: "T", RealTimeCountdownTimer: {}, SetTimer: {
      timerCompleteEvent: { call: "RealTimeCountdownTimer.ActivateTimer", value: 90 },
      secondsRemainingUpdatedEvent: { call: "RealTimeCountdownTimer.ActivateTimer", value: false } } })");
  const auto& timer = object.Require<RealTimeCountdownTimer>();
  // The value in the scene text picks the overload: a number activates the timer for that many
  // seconds, and a bool switches it on or off. Switching it off keeps the time that remained.
  object.Require<SetTimer>().timerCompleteEvent.Raise();
  EXPECT_EQ(timer.TimeRemaining(), 90);
  object.Require<SetTimer>().secondsRemainingUpdatedEvent.Raise(1);
  EXPECT_FALSE(timer.TimerIsActive());
  EXPECT_EQ(timer.TimeRemaining(), 90);
}

TEST_F(Timers, ACancelledTimerDoesNotComplete) {
  auto& timer = RealTimeCountdownTimer::StartTimer(TimeSpan::FromSeconds(1), {.repeating = true});
  timer.TimerCompleteAction() += count;
  timer.CancelTimer();
  Play(2);
  EXPECT_EQ(completions, 0);
}

using SavedTimers = GameFixture;

TEST_F(SavedTimers, ResumeWhereTheyStoppedAndStartAfreshAfterTheirEnd) {
  const auto open = [&]() -> SetTimer& {
    Start(
        R"([{ name: "T", SetTimerSaved: { timerDuration: 20, activateTimerOnStart: true, useUnscaledTime: true, saveVariant: "Kiln" } }])");
    // Frames of no length let the components load and start without using up any of the countdown.
    Step(3, 0);
    return *engine::Scenes::Get<SetTimerSaved>();
  };
  open();
  Step(1, 7.5);
  // The countdown stands still while the game is closed: 20 - 7.5 = 12.5 remain, whatever number
  // is passed here.
  CloseAndReopen(1000);
  EXPECT_EQ(open().TimeRemaining(), 12.5);
  // 13 seconds outlast the 12.5 that remain, so the timer ends and the next opening begins with
  // the full 20.
  Step(1, 13);
  CloseAndReopen();
  EXPECT_EQ(open().TimeRemaining(), 20);
}

TEST_F(SavedTimers, NeedAVariant) {
  Start(R"([{ name: "T", SetTimerSaved: { timerDuration: 20 } }])");
  EXPECT_THAT(TakeErrors(),
              ElementsAre("SetTimerSaved component doesn't have its saveVariant set. Set it in the inspector"));
}

}  // namespace
}  // namespace Zorv::Timing
