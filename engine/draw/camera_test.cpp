/*
 * Checks a camera's projections, its rays and the choice of the main camera. The expected numbers
 * rest on the fixture's screen of 540 by 960 pixels until a test resizes it.
 */
#include "engine/draw/camera.h"

#include "engine/input/input_feed.h"
#include "engine/scene/object.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using CameraTest = EngineFixture;

MATCHER_P(IsAt, place, "") { return Distance(arg, place) < 0.01F; }

TEST_F(CameraTest, ProjectsToPixelsFromTheBottomLeftWithDepth) {
  auto& camera =
      Build(R"({ name: "Eye", position: [1, 0, -10], Camera: { orthographicSize: 4.8 } })").Require<Camera>();
  // Half the height is 4.8 units on 480 pixels, so a unit takes 100: the place is 1 right of and 3
  // above the eye, at 270 + 100 and 480 + 300.
  EXPECT_THAT(camera.WorldToScreenPoint({2, 3, 5}), IsAt(Vec3{370, 780, 15}));
  // Behind the eye the depth is negative, yet an orthographic camera still gives the place in the
  // picture.
  EXPECT_THAT(camera.WorldToViewportPoint({-1.7F, 4.8F, -12}), IsAt(Vec3{0, 1, -2}));

  camera.SetOrthographic(false);
  camera.SetFieldOfView(90);
  // At depth 10 and 90 degrees half the height is 10 units, so a unit takes 48 pixels: 270 + 48
  // and 480 + 5 * 48.
  EXPECT_THAT(camera.WorldToScreenPoint({2, 5, 0}), IsAt(Vec3{318, 720, 10}));

  InputFeed::Resize(200, 100);
  EXPECT_EQ(camera.Aspect(), 2);
  // With an aspect of 2 the half width at depth 10 is 20, so the right edge is at x 1 + 20.
  EXPECT_THAT(camera.ViewportToWorldPoint({1, 0, 10}), IsAt(Vec3{21, -10, 0}));
}

TEST_F(CameraTest, ANarrowScreenShowsTheFullWidthAndMoreOfTheHeight) {
  auto& camera = Build(R"({ name: "Eye", Camera: { orthographicSize: 8, fullWidthAspect: 0.5 } })").Require<Camera>();
  // At 400 by 1000 the aspect is 0.4, so the half height becomes 8 * 0.5 / 0.4 = 10. A wider
  // screen leaves it at 8.
  for (const auto& [width, height, top] : {std::tuple{500, 1000, 8}, {400, 1000, 10}, {1000, 1000, 8}}) {
    InputFeed::Resize(width, height);
    EXPECT_NEAR(camera.ViewportToWorldPoint({0.5f, 1, 1}).y, top, 0.001f) << width;
  }
}

TEST_F(CameraTest, RaysFindThePlaceUnderAPixelAndFollowThePoseAtOnce) {
  Object& eye = Build(R"({ name: "Eye", position: [-6, 12, -8], rotation: [50, 30, 0], Camera: {} })");
  auto& camera = eye.Require<Camera>();
  const auto floorUnder = [&](Vec2 pixel) {
    const Ray ray = camera.ScreenPointToRay(pixel);
    return ray.PointAt(Plane().Raycast(ray).value());
  };
  for (const bool orthographic : {true, false}) {
    camera.SetOrthographic(orthographic);
    const Vec2 pixel = ToVec2(camera.WorldToScreenPoint({1, 0, 2}));
    EXPECT_THAT(floorUnder(pixel), IsAt(Vec3{1, 0, 2}));
    // The pixel is kept while the eye moves by 3, so the place under it must move by 3 as well.
    eye.SetPosition(eye.Position() + Vec3{3, 0, 0});
    EXPECT_THAT(floorUnder(pixel), IsAt(Vec3{4, 0, 2}));
  }
}

TEST_F(CameraTest, TheMainCameraIsLookedUpAgainWhenItIsLost) {
  // It is on but not marked as main, so it mustn't be chosen.
  Build(R"({ name: "Side", Camera: { isMain: false } })");
  EXPECT_EQ(Camera::Main(), nullptr);
  auto& first = Build(R"({ name: "First", Camera: {} })").Require<Camera>();
  auto& second = Build(R"({ name: "Second", Camera: {} })").Require<Camera>();
  EXPECT_EQ(Camera::Main(), &first);
  first.Owner().Destroy();
  Step();
  EXPECT_EQ(Camera::Main(), &second);
  // Switching off takes effect without a step.
  second.SetEnabled(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
}  // namespace engine
