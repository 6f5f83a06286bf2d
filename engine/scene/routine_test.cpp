/*
 * Tests routines by stepping frames and comparing `notes`, to which the routines append as they
 * get along. The cases cover the clocks and conditions, stopping from within, the end of an owner,
 * and errors.
 */
#include "engine/scene/routine.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class RoutineTest : public EngineFixture {
 protected:
  Routine NoteAfter(double seconds, std::string note) {
    co_await Seconds{seconds};
    notes += note;
  }

  Component& host = Object::Create("host").Add<Component>();
  std::string notes;
  RoutineHandle handle;
};

TEST_F(RoutineTest, RunsItsFirstStepAtOnceAndWaitsOnEachClock) {
  bool isOpen = false;
  const auto routine = [&]() -> Routine {
    notes += "first ";
    co_await RoutineHandle();
    co_await RealSeconds{1};
    notes += "real ";
    co_await NoteAfter(1, "game ");
    co_await Until([&] { return isOpen; });
    notes += "open";
  };
  Time::SetScale(0.5f);
  handle = host.StartRoutine(routine());
  // The counts fit sixty frames a second: the real second ends at frame 60, and at half speed the
  // game second takes 120 more. Frame 179 is thus still short of it.
  Step(59);
  EXPECT_EQ(notes, "first ");
  Step(1 + 119);
  EXPECT_EQ(notes, "first real ");
  Step(5);
  EXPECT_EQ(notes, "first real game ");
  isOpen = true;
  Step();
  EXPECT_EQ(notes, "first real game open");
  EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, OneThatStopsItselfFinishesItsStepAndItsSuccessorGoesOn) {
  const auto routine = [&]() -> Routine {
    co_await NextFrame{};
    handle.Stop();
    // Replaces the handle of the routine that is running, which the task list keeps alive. Even a
    // wait of 0 ends in a later frame, so "rest " comes first.
    handle = host.StartRoutine(NoteAfter(0, "successor"));
    notes += "rest ";
    co_await NextFrame{};
    notes += "never ";
  };
  handle = host.StartRoutine(routine());
  Step(3);
  EXPECT_EQ(notes, "rest successor");
}

TEST_F(RoutineTest, EndsWithItsObjectButNotWithItsComponentsFlagAndReleasesWhoWaits) {
  Component& other = Object::Create("other").Add<Component>();
  handle = other.StartRoutine(NoteAfter(1, "never "));
  const auto waiter = [&]() -> Routine {
    co_await handle;
    notes += "released";
  };
  host.StartRoutine(waiter());
  // Disabling the component leaves its waiter running, while deactivating the other object ends
  // its routine for good, even though it is activated again.
  host.SetEnabled(false);
  other.Owner().SetActive(false);
  other.Owner().SetActive(true);
  Play(2);
  EXPECT_EQ(notes, "released");
}

TEST_F(RoutineTest, AnErrorEndsItsRoutineAndItsCallersButNoOther) {
  const auto failing = []() -> Routine {
    co_await NextFrame{};
    throw Error("broken");
  };
  const auto caller = [&]() -> Routine {
    co_await failing();
    notes += "never ";
  };
  host.StartRoutine(caller());
  host.StartRoutine(NoteAfter(0, "other"));
  Step(2);
  EXPECT_EQ(notes, "other");
  // The error passes through both routines but is reported once, for the outermost.
  EXPECT_THAT(TakeErrors(), testing::ElementsAre("broken"));
}

}  // namespace
}  // namespace engine
