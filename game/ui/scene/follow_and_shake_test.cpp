// Tests of objects that follow, shake and keep over things of the world.
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"
#include "game/ui/scene/shake_transform.h"
#include "testing/engine_fixture.h"

namespace Zorv::General {
namespace {

using namespace engine;

using FollowAndShakeTest = EngineFixture;

TEST_F(FollowAndShakeTest, AFollowerKeepsItsOwnHeightAndStaysWhenItsTargetIsGone) {
  Object& target = Build(R"({ name: "Cart", position: [4, 5, 6] })");
  Object& follower =
      Build(R"({ name: "Bat", position: [0, 2, 0], FollowTransform: { followY: false, offset: [1, 1, 1] } })");
  // In this step the follower has no target and switches itself off, so SetFollowTarget also has
  // to switch it on again.
  Step();
  auto& follow = follower.Require<FollowTransform>();
  follow.SetFollowTarget(target);
  Step();
  // The offset makes x 4 + 1 and z 6 + 1. With followY off, y keeps its 2 instead of becoming 6.
  EXPECT_EQ(follower.Position(), (Vec3{5, 2, 7}));
  // The follower finds its target gone in the next step, and must switch off without moving.
  target.Destroy();
  Step(2);
  EXPECT_FALSE(follow.IsEnabled());
  EXPECT_EQ(follower.Position(), (Vec3{5, 2, 7}));
}

TEST_F(FollowAndShakeTest, AGlideClosesAShareOfTheWayEachFrame) {
  Object& follower =
      Build(R"({ name: "Bat", FollowTransform: { lerp: true, lerpMovementStrength: 30, matchRotation: true,
      lerpRotationStrength: 600 } })");
  follower.Require<FollowTransform>().SetFollowTarget(
      Build(R"({ name: "Cart", position: [8, 0, 0], rotation: [0, 40, 0] })"));
  // A frame is a sixtieth of a second, so a strength of 30 closes half of the gap: x goes from 0
  // to 4 and then to 6. The rotation's 600 gives a share of 10, which must act as 1 and land on 40
  // without overshooting.
  Step(2);
  EXPECT_NEAR(follower.Position().x, 6, 0.01f);
  EXPECT_NEAR(follower.Euler().y, 40, 0.1f);
}

TEST_F(FollowAndShakeTest, AShakeBegunAgainLastsItsFullTimeAndEndsAtTheFirstRest) {
  Object& crate =
      Build(R"({ name: "Crate", ShakeTransform: { shakeTime: 0.5, speed: 9, coordinateShakeStrengths: [1, 1, 1] } })");
  auto& shake = crate.Require<ShakeTransform>();
  const Vec3 rest{3, 0, 1};
  crate.SetLocalPosition(rest);
  shake.EnableShake(true);
  Play(0.3);
  // Begun again after 0.3 seconds, while the crate is out of place. That place must not be taken
  // for the rest position.
  shake.EnableShake(true);
  Play(0.3);
  // 0.6 seconds after the first start the crate still shakes, since the second start gave it a
  // full 0.5 from 0.3 on. It ends at 0.8, before the next check at 0.9.
  EXPECT_NE(crate.LocalPosition(), rest);
  Play(0.3);
  EXPECT_EQ(crate.LocalPosition(), rest);
  EXPECT_FALSE(shake.IsEnabled());
}

TEST_F(FollowAndShakeTest, AShakeThatRunsFromCreationStaysWhereItWasPut) {
  const Vec3 rest{30, 0, 0};
  Object& crate = Build(
      R"({ name: "Crate", position: [30, 0, 0], ShakeTransform: { shakeIndefinitely: true, coordinateShakeStrengths: [1, 1, 1] } })");
  Play(0.7);
  EXPECT_NE(crate.LocalPosition(), rest);
  // Tells a shake round the given place from one round the origin, which would be about 30 away.
  EXPECT_LT(Distance(crate.LocalPosition(), rest), 1);
  crate.Require<ShakeTransform>().EnableShake(false);
  // No step comes in between: switching the shake off has to put the crate back at once.
  EXPECT_EQ(crate.LocalPosition(), rest);
}

TEST_F(FollowAndShakeTest, ATrackerKeepsOverItsTargetAsTheCameraMoves) {
  Object& eye = Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 } })");
  Object& tracker = Build(R"({ name: "Arrow", SceneToCanvasTransformTracker: {} })");
  tracker.Require<SceneToCanvasTransformTracker>().SetTarget(Build(R"({ name: "Cart", position: [1, 2, 0] })"));
  Step();
  // An orthographic size of 4.8 shows 9.6 units over 960 pixels, so a unit is 100 pixels. From the
  // middle at (270, 480), the cart's (1, 2) leads to (370, 680).
  EXPECT_LT(Distance(ToVec2(tracker.Position()), Vec2{370, 680}), 0.1f);
  eye.SetPosition({1, 2, -10});
  Step();
  // The camera now looks straight at the cart, which puts the tracker in the middle of the screen.
  EXPECT_LT(Distance(ToVec2(tracker.Position()), Vec2{270, 480}), 0.1f);
}

}  // namespace
}  // namespace Zorv::General
