// Delays, the hand-over from other threads, and the time helpers below them.
#include "game/framework/time/time_callback_handler.h"

#include <thread>

#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_helper.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using Delays = TimeCallbackHandler;
using testing::ElementsAre;
using testing::IsEmpty;

class TimedCallbacks : public GameFixture {
 protected:
  TimedCallbacks() {
    Start();
    // Three frames use up the filter that the scene load switches on; without them, the steps of
    // 0.25 in the tests below would count as 0.
    Step(3);
  }

  engine::Action<> Note(int number) {
    return [this, number] { fired.push_back(number); };
  }

  std::vector<int> fired;
};

TEST_F(TimedCallbacks, DelaysThatEndedLongAgoAreForgottenButNoPendingOne) {
  const engine::Guid pending = Delays::CallbackAfterTime(5, Note(0));
  const engine::Guid ended = Delays::CallbackAfterTime(5, Note(1));
  Delays::CancelCallback(ended);
  // Far more than the 256 that are kept, so the one ended before them must be gone. The pending
  // one is older still, but only ended delays are counted.
  for (int i = 0; i < 1000; ++i) Delays::CancelCallback(Delays::CallbackAfterTime(5, Note(2)));
  EXPECT_FALSE(Delays::TryGetTimeRemaining(ended));
  EXPECT_EQ(Delays::TryGetTimeRemaining(pending), 5);
}

TEST_F(TimedCallbacks, FiresOnceInTheFrameThatReachesTheDuration) {
  const engine::Guid id = Delays::CallbackAfterUnscaledTime(1, Note(1));
  // Already due when it is made, yet it has to wait for the first update.
  Delays::CallbackAfterTime(-1, Note(0));
  EXPECT_THAT(fired, IsEmpty());
  // Quarters are exact in binary, so the sum is exactly 0.75 and the time left can be compared
  // with 0.25f.
  Step(3, 0.25);
  EXPECT_THAT(fired, ElementsAre(0));
  EXPECT_EQ(Delays::TryGetTimeRemaining(id), 0.25f);
  EXPECT_TRUE(Delays::HasActiveTimer(id));
  Step(1, 0.25);
  EXPECT_THAT(fired, ElementsAre(0, 1));
  Step();
  EXPECT_EQ(fired.size(), 2u);
  // It has fired and is no longer pending, but the lookup still answers with 0.
  EXPECT_FALSE(Delays::CancelCallback(id));
  EXPECT_EQ(Delays::TryGetTimeRemaining(id), 0);
  EXPECT_FALSE(Delays::HasActiveTimer(id));
  EXPECT_FALSE(Delays::TryGetTimeRemaining(engine::Guid::New()));
}

TEST_F(TimedCallbacks, EachFollowsItsOwnClock) {
  engine::Time::SetScale(0);
  Delays::CallbackAfterTime(1, Note(1));
  Delays::CallbackAfterUnscaledTime(1, Note(2));
  Delays::CallbackAfterUnscaledTime(1, Note(3), false);
  Delays::CallbackAfterRealtime(1, Note(4));
  // Coming back makes one long frame and switches the filter on. The delay that ignores such
  // frames gets nothing from it, the unfiltered one and the one on the device's clock get their
  // whole second, and the scaled one stands still at scale 0.
  Leave(60);
  Step();
  EXPECT_THAT(fired, ElementsAre(3, 4));
  Play(1.1);
  EXPECT_THAT(fired, ElementsAre(3, 4, 2));
  engine::Time::SetScale(1);
  Play(1.1);
  EXPECT_THAT(fired, ElementsAre(3, 4, 2, 1));
}

TEST_F(TimedCallbacks, ACancelledDelayDoesNotFireEvenInTheSameFrame) {
  engine::Guid first;
  engine::Guid second;
  // Due at its first update, where it takes the other's handler off before that one's turn in the
  // same raise. It is itself still pending while its action runs, so cancelling it succeeds as
  // well.
  first = Delays::CallbackAfterTime(0, [&] {
    EXPECT_TRUE(Delays::CancelCallback(second));
    EXPECT_TRUE(Delays::CancelCallback(first));
    fired.push_back(1);
  });
  second = Delays::CallbackAfterTime(0.01f, Note(2));
  Step(2);
  EXPECT_THAT(fired, ElementsAre(1));
  // Cancelled before its first update, so the lookup still holds the full 0.01.
  EXPECT_TRUE(Delays::HasActiveTimer(second));
}

TEST_F(TimedCallbacks, AFailingActionRunsOnceAndCostsNoOtherItsTurn) {
  const auto fail = [] { throw engine::Error("broken"); };
  Delays::CallbackAfterTime(0, fail);
  Delays::CallbackNextFrame(fail);
  ThreadSafeCallbackController::CallbackOnThreadSafe(fail);
  ThreadSafeCallbackController::CallbackOnThreadSafe(Note(1));
  Delays::CallbackAfterTime(0, Note(2));
  Step(3);
  // The handed-over action comes first, although the delay is due in the same frame: the queue is
  // drained ahead of the other handlers.
  EXPECT_THAT(fired, ElementsAre(1, 2));
  // One for each of the three ways in which the failing action was scheduled.
  EXPECT_EQ(TakeErrors().size(), 3u);
}

TEST_F(TimedCallbacks, WhatIsAskedForDuringAnUpdateWaitsForTheNext) {
  Delays::CallbackNextFrame([&] { Delays::CallbackNextFrame(Note(2)); });
  ThreadSafeCallbackController::CallbackOnThreadSafe(
      [&] { ThreadSafeCallbackController::CallbackOnThreadSafe(Note(1)); });
  // This frame runs only the outer actions, which schedule the inner ones; those get their turn in
  // the frame after it.
  Step();
  EXPECT_THAT(fired, IsEmpty());
  Step(2);
  EXPECT_THAT(fired, ElementsAre(1, 2));
}

TEST_F(TimedCallbacks, ActionsOfAnotherThreadRunInOrderWhileFramesGoOn) {
  constexpr int kCount = 500;
  std::thread other([&] {
    for (int number = 0; number < kCount; ++number) ThreadSafeCallbackController::CallbackOnThreadSafe(Note(number));
  });
  // These frames drain the queue while the other thread is filling it. The actions themselves run
  // here on the main thread, so fired needs no lock.
  Step(20);
  other.join();
  // Takes what was queued after the last of the 20 frames.
  Step();
  EXPECT_EQ(fired.size(), std::size_t{kCount});
  EXPECT_TRUE(std::ranges::is_sorted(fired));
}

using FrameTimeFilter = GameFixture;

TEST_F(FrameTimeFilter, DropsLongFramesOnlyJustAfterALoadOrAReturn) {
  std::vector<float> deltas;
  Lifecycle::LifecycleEventBroadcaster::UpdateAction() +=
      [&] { deltas.push_back(TimeHelper::GetDeltaTimeButIgnoreIncreasedTimeFromSceneLoad(true)); };
  Start();
  // The filter covers the first three frames: 0.5 is dropped, 0.125 is short enough to count, 0.5
  // is dropped again, and the fourth frame counts in full. After the absence it starts over, so
  // three more are dropped.
  for (const double seconds : {0.5, 0.125, 0.5, 0.5}) Step(1, seconds);
  Leave(100);
  Step(4, 0.5);
  EXPECT_THAT(deltas, ElementsAre(0, 0.125, 0, 0.5, 0, 0, 0, 0.5));
}

TEST(TimeHelperTest, RangesOfTheDayMayWrap) {
  struct Case {
    int hour, minute, start, end;
    bool isIn;
  };
  // From 22 to 6 the range wraps: 23:30 is in by its start, 5:59 by its end, and 12:00 by neither.
  // From 9 to 17 both full hours are in, and 17:01 is out.
  for (const Case& c : {Case{23, 30, 22, 6, true},
                        {5, 59, 22, 6, true},
                        {12, 0, 22, 6, false},
                        {9, 0, 9, 17, true},
                        {17, 0, 9, 17, true},
                        {17, 1, 9, 17, false},
                        {3, 0, 8, 8, true}}) {
    EXPECT_EQ(TimeHelper::GetIsInBetween({2025, 3, 1, c.hour, c.minute}, {c.start, 0, 0}, {c.end, 0, 0}), c.isIn)
        << c.hour;
  }
}

TEST(TimeHelperTest, UnixTime) {
  const engine::DateTime date(2025, 1, 6, 12);
  // The 0.9 is cut off, not rounded up.
  EXPECT_EQ(TimeHelper::ConvertToUnixTime(date.AddSeconds(0.9)), 1736164800);
  EXPECT_EQ(TimeHelper::GetDateTimeFromUnixTime(1736164800), date);
  EXPECT_EQ(TimeHelper::ConvertToUnixTime({2040, 1, 1}), std::numeric_limits<int>::max());
  EXPECT_EQ(TimeHelper::InverseLerpUnixTime(1736164800, 1736164900, 1736164850), 0.5f);
  // An empty range gives 0 instead of a division by zero; in the line below, 1.5 is cut to 1.
  EXPECT_EQ(TimeHelper::InverseLerpUnixTime(100, 100, 150), 0);
  EXPECT_EQ(TimeHelper::InverseLerpUnixTime(100, 200, 250), 1);
}

}  // namespace
}  // namespace Zorv::Timing
