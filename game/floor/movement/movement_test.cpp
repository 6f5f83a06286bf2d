// Tests of walking, hopping and turning.
#include "engine/scene/object.h"
#include "game/floor/movement/movement_controller.h"
#include "testing/engine_fixture.h"

namespace Gameplay {
namespace {

using namespace engine;
using testing::ElementsAre;

class MovementTest : public EngineFixture {
 protected:
  // The walker stands at the origin unless a test moves it, and its speed of 2 is what the
  // multipliers below start from.
  static MovementController& Walking() {
    return Build(R"({ name: "Miner", Walker: { speed: 2 }, NavmeshMovementController: {} })")
        .Require<MovementController>();
  }
  // Copies the name into the callback, which may run long after the call. The test has to keep the
  // fixture's list as the only record of who arrived, and in which order.
  Action<> Arrive(const std::string& where) {
    return [this, where] { arrivals.push_back(where); };
  }

  std::vector<std::string> arrivals;
};

TEST_F(MovementTest, AWalkGoesRoundAWallAndEndsRightOnItsTarget) {
  Build(R"({ name: "Ground", NavigationManager: { navData: { boxes: [[[0, 0, 0], [12, 0, 12]]] } } })");
  Build(R"({ name: "Wall", position: [0, 0, 2], NavigationObstacle: { size: [6, 1, 0.5] } })");
  MovementController& walker = Walking();
  const RoutineHandle walk = walker.MoveToPosition({0, 0, 4}, 0.25f, Arrive("behind"));
  float widest = 0;
  // The limit on frames turns a walk that never ends into a failed expectation instead of a test
  // that hangs.
  for (int frame = 0; frame < 600 && walk.IsRunning(); ++frame) {
    Step();
    widest = Max(widest, std::abs(walker.Owner().Position().x));
  }
  EXPECT_THAT(arrivals, ElementsAre("behind"));
  // The wall is 6 wide about x = 0, so getting beyond 3 means passing its end and not going
  // through it.
  EXPECT_GT(widest, 3);
  // Much closer than the tolerance of 0.25, because the arrival check puts the walker on the
  // target itself once it is near enough.
  EXPECT_LT(Distance(walker.Owner().Position(), Vec3{0, 0, 4}), 0.01f);
  Step();
  EXPECT_EQ(walker.GetCurrentSpeed(), 0);
}

TEST_F(MovementTest, ANewWalkCancelsTheLastEvenOneBegunOnArrival) {
  MovementController& walker = Walking();
  // The first target is where the walker already stands, so the callback runs inside the outer
  // call and begins the walk east before that call returns. The outer call must not then overwrite
  // the newer walk's handle, or the walk west couldn't cancel it and "east" would be noted too.
  walker.MoveToPosition({}, 0.25f, [&] { walker.MoveToPosition({4, 0, 0}, 0.25f, Arrive("east")); });
  Play(0.5);
  EXPECT_GT(walker.Owner().Position().x, 0.5f);
  walker.MoveToPosition({-2, 0, 0}, 0.25f, Arrive("west"));
  Play(5);
  EXPECT_THAT(arrivals, ElementsAre("west"));
}

TEST_F(MovementTest, OneWhoIsHeldUpCountsAsArrivedAfterHalfAMinute) {
  MovementController& walker = Walking();
  walker.MoveToPosition({4, 0, 0}, 0.25f, Arrive("late"));
  // Stops the walker but not its arrival check, which goes on counting: 300 checks of 0.1 seconds
  // make 30 seconds, between the 29 and the 31 played here.
  walker.StopMovement();
  Play(29);
  EXPECT_THAT(arrivals, ElementsAre());
  Play(2);
  EXPECT_THAT(arrivals, ElementsAre("late"));
}

TEST_F(MovementTest, AMultiplierScalesTheDefaultSpeedAndNotTheLastOne) {
  MovementController& walker = Walking();
  walker.SetSpeedMultiplier(2);
  walker.SetSpeedMultiplier(3);
  // 2 times 3. Had the second multiplier built on the first, it would be 12.
  EXPECT_EQ(walker.GetMaxSpeed(), 6);
  walker.SetDefaultSpeed(5);
  // A new default waits for the next multiplier, which then gives 5 times 2.
  EXPECT_EQ(walker.GetMaxSpeed(), 6);
  walker.SetSpeedMultiplier(2);
  EXPECT_EQ(walker.GetMaxSpeed(), 10);
}

TEST_F(MovementTest, AHopPeaksHalfWayAndLandsExactly) {
  auto& hopper = Build(R"({ name: "Frog", TweenMovementController: { defaultSpeed: 5, heightOffsetPerUnit: 0.2 } })")
                     .Require<MovementController>();
  Step();
  float progress = 0;
  // 10 units at a speed of 5 take 2 seconds, and 0.2 of height for each unit makes a peak of 2.
  // After one second the frog is therefore near (5, 2, 0). The tolerance of 0 plays no part in a
  // hop.
  hopper.MoveToPosition({10, 0, 0}, 0, Arrive("landed"), [&](float share) { progress = share; });
  Play(1);
  EXPECT_LT(Distance(hopper.Owner().Position(), Vec3{5, 2, 0}), 0.15f);
  EXPECT_NEAR(progress, 0.5f, 0.02f);
  Play(1.1);
  // Compared exactly, since the hop ends by setting the target itself and not by the last step of
  // its curve.
  EXPECT_EQ(hopper.Owner().Position(), (Vec3{10, 0, 0}));
  EXPECT_EQ(hopper.GetCurrentSpeed(), 0);
  EXPECT_THAT(arrivals, ElementsAre("landed"));
}

TEST_F(MovementTest, ATurnChangesOnlyTheHeading) {
  auto& hopper =
      Build(R"({ name: "Frog", rotation: [10, 0, 20], TweenMovementController: {} })").Require<MovementController>();
  hopper.RotateToFaceTarget(Build(R"({ name: "Fly", position: [3, 7, 0] })"), 0.5f);
  Play(0.6);
  // The fly is 7 higher, yet only the heading goes to 90; the tilts of 10 and 20 stay.
  EXPECT_LT(Angle(hopper.Owner().Rotation(), Quat::FromEuler({10, 90, 20})), 0.5f);
}

}  // namespace
}  // namespace Gameplay
