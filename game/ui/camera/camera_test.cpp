// Tests of dragging, zooming and swiping.
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/scene/scenes.h"
#include "game/ui/camera/camera_touch_to_move.h"
#include "testing/game_fixture.h"

namespace Zorv::General {
namespace {

using namespace engine;

class CameraTest : public GameFixture {
 protected:
  // The bar along the top gives the tests some interface to press on. The flag starts switched off
  // and is turned on by a completed swipe, which makes the swipe visible to a test.
  CameraTest() {
    Start(R"([{ template: "floor/CameraRig" }, { template: "ui/Canvas", children: [
      { name: "Bar", UiRect: { anchor: "Top", size: [540, 100] }, Image: {} },
      { name: "Flag", active: false }] },
      { name: "Swipes", SwipeDetector: { swipeEventParameters: { minDistanceInInches: 1 },
                                         swipeCompleteEvent: { target: "Flag", call: "Object.SetActive", value: true } } }])");
    Step(3);
  }

  static CameraTouchToMove& Rig() { return Camera::Main()->Owner().Require<CameraTouchToMove>(); }
  static Vec3 LookedAt() { return Rig().GetCameraGroundLookAtPoint(); }
  // Moves in equal steps, one a frame, and leaves the finger down until Lift. Fewer frames make a
  // faster drag: 60 pixels in 5 frames are 12 a frame.
  static void Drag(Vec2 from, Vec2 to, int frames) {
    InputFeed::Press(from);
    Step(2);
    for (int frame = 1; frame <= frames; ++frame) {
      InputFeed::Move(Lerp(from, to, static_cast<float>(frame) / static_cast<float>(frames)));
      Step();
    }
  }
  static void Lift() {
    InputFeed::Release();
    Step(2);
  }
};

TEST_F(CameraTest, TheGroundStaysUnderTheFingerAndGlidesOnAfterAFlick) {
  const auto under = [](Vec2 pixel) {
    return Rig().GetCameraToFloorIntersect(Camera::Main()->Owner().Position(), pixel);
  };
  const Vec3 grabbed = under({200, 400});
  Drag({200, 400}, {260, 480}, 10);
  // Gives the camera time to catch up with the finger, which is still down.
  Play(1);
  EXPECT_LT(Length(under({260, 480}) - grabbed), 0.01f);
  Lift();

  Drag({300, 400}, {240, 400}, 5);
  Lift();
  const float released = LookedAt().x;
  Play(2);
  // The finger went left, so the camera goes right, and it must move on after the release.
  EXPECT_GT(LookedAt().x, released + 0.5f);
}

TEST_F(CameraTest, ItKeepsWithinItsBoundsAndIgnoresAPressOnTheInterface) {
  // Starts at a height of 920, on the bar, so the whole drag must leave the camera where it was.
  Drag({270, 920}, {270, 400}, 10);
  Lift();
  EXPECT_LT(Length(LookedAt()), 0.01f);

  Drag({530, 400}, {10, 400}, 5);
  Lift();
  Play(2);
  EXPECT_NEAR(LookedAt().x, 4.5f, 0.01f);
}

TEST_F(CameraTest, TheBoundsAlsoHoldACameraAtRest) {
  Object& camera = Camera::Main()->Owner();
  // Moved by code, without a finger, far past the bound at 4.5.
  camera.SetPosition(camera.Position() + Vec3{20, 0, 0});
  Step();
  EXPECT_NEAR(LookedAt().x, 4.5f, 0.01f);
}

TEST_F(CameraTest, ALongScreenCanBeDraggedToTheSameEdges) {
  const auto edgesInSight = [] {
    const auto groundAt = [](float height) {
      return Rig().GetCameraToFloorIntersect(Camera::Main()->Owner().Position(), {0, height}).z;
    };
    const auto dragTwice = [](Vec2 from, Vec2 to) {
      // Dragged twice, so that the bound stops the camera and not the length of one drag.
      for (int i = 0; i < 2; ++i) {
        Drag(from, to, 5);
        Lift();
      }
      Play(2);
    };
    dragTwice({270, 800}, {270, 20});
    const float highest = groundAt(Screen::Size().y);
    dragTwice({270, 20}, {270, 800});
    return std::pair{highest, groundAt(0)};
  };
  const auto [highest, lowest] = edgesInSight();
  EXPECT_GT(highest, lowest);
  InputFeed::Resize(540, 1200);
  Step();
  const auto [highestOnLong, lowestOnLong] = edgesInSight();
  // The longer screen shows more ground at once, yet dragging must end at the same edges, neither
  // short of them nor beyond.
  EXPECT_NEAR(highestOnLong, highest, 0.01f);
  EXPECT_NEAR(lowestOnLong, lowest, 0.01f);
}

TEST_F(CameraTest, TwoFingersAndTheWheelZoomWithinTheRange) {
  InputFeed::Press({250, 400});
  InputFeed::Press({290, 400}, 1);
  Step(3);
  // The fingers go from 40 to 500 pixels apart, which would zoom far past the limit of 6. Their
  // middle stays at 270, so the point looked at must stay too.
  InputFeed::Move({20, 400});
  InputFeed::Move({520, 400}, 1);
  Play(2);
  EXPECT_NEAR(Rig().GetCameraZoomLevel(), 6, 0.01f);
  EXPECT_LT(Length(LookedAt()), 0.01f);
  // The finger left behind is far from the middle, and the camera must not jump to it.
  InputFeed::Release(1);
  Play(1);
  EXPECT_LT(Length(LookedAt()), 0.01f);
  Lift();

  InputFeed::TurnWheel(-1);
  Play(2);
  EXPECT_GT(Rig().GetCameraZoomLevel(), 6.3f);
}

TEST_F(CameraTest, ALookBeyondTheBoundsArrivesAndGivesTheCameraBack) {
  int arrivals = 0;
  // The point at 100 lies far outside the bounds, so the camera can't reach it; the callback must
  // still come, and only once.
  Rig().LookAt({100, 0, 0}, false, [&] { ++arrivals; });
  Play(3);
  EXPECT_EQ(arrivals, 1);
  // Dragging to the right takes the camera left from its bound, which shows that the finger is in
  // control again.
  Drag({200, 400}, {300, 400}, 20);
  EXPECT_LT(LookedAt().x, 4);
}

TEST_F(CameraTest, OnlyAQuickLongSwipeInItsDirectionCounts) {
  const auto counts = [](Vec2 to, int frames) {
    Object& flag = *Scenes::Active().Find("Flag");
    // Switched off before each try, so an earlier swipe can't count for a later one.
    flag.SetActive(false);
    Drag({50, 400}, to, frames);
    Lift();
    return flag.IsActiveInHierarchy();
  };
  // 450 pixels in 5 frames count. The same way in 60 frames is too slow, 40 pixels are too short,
  // and 350 across with 350 up has no clear direction.
  EXPECT_TRUE(counts({500, 440}, 5));
  EXPECT_FALSE(counts({500, 440}, 60));
  EXPECT_FALSE(counts({90, 400}, 5));
  EXPECT_FALSE(counts({400, 750}, 5));
}

}  // namespace
}  // namespace Zorv::General
