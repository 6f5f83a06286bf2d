// Tests of what Input and Screen show for what was fed.
#include "engine/input/input.h"

#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class InputTest : public EngineFixture {
 protected:
  // Delivers a frame's input and spells the primary pointer: went Down, Held, went Up.
  static std::string NextPointer() {
    InputFeed::Deliver();
    return {Input::PointerWentDown() ? 'D' : '-', Input::PointerIsHeld() ? 'H' : '-',
            Input::PointerWentUp() ? 'U' : '-'};
  }
};

TEST_F(InputTest, TapsFedInOneGoAreEachSeenToBeginAndEnd) {
  InputFeed::Tap({10, 20});
  InputFeed::Tap({30, 40});
  // Feeding only fills the queue; Input changes with the first delivery.
  EXPECT_FALSE(Input::PointerWentDown());

  // The queue holds press, release, press, release, and each must wait for the change before it.
  // That takes four deliveries; the fifth only clears the ended touch and is quiet.
  EXPECT_EQ(NextPointer(), "DH-");
  EXPECT_EQ(NextPointer(), "--U");
  EXPECT_EQ(Input::PointerPosition(), (Vec2{10, 20}));
  EXPECT_EQ(NextPointer(), "DH-");
  EXPECT_EQ(Input::PointerPosition(), (Vec2{30, 40}));
  EXPECT_EQ(NextPointer(), "--U");
  EXPECT_EQ(NextPointer(), "---");
  EXPECT_TRUE(Input::IsQuiet());
}

TEST_F(InputTest, TouchesHaveTheirOwnPhasesAndAddUpTheFramesMoves) {
  InputFeed::Press({100, 100});
  InputFeed::Press({200, 200}, 1);
  // Both presses arrive together, because neither finger waits for the other.
  InputFeed::Deliver();
  ASSERT_EQ(Input::TouchCount(), 2);

  InputFeed::Move({210, 200}, 1);
  InputFeed::Move({215, 190}, 1);
  // Finger 0 has aged from Began to Stationary. Finger 1's moves of (10, 0) and (5, -10) fall into
  // one frame and add up to (15, -10).
  EXPECT_EQ(NextPointer(), "-H-");
  EXPECT_EQ(Input::TouchAt(0).phase, TouchPhase::Stationary);
  EXPECT_EQ(Input::TouchAt(1).phase, TouchPhase::Moved);
  EXPECT_EQ(Input::TouchAt(1).movement, (Vec2{15, -10}));
  EXPECT_EQ(Input::PointerPosition(), (Vec2{100, 100}));

  InputFeed::CancelTouches();
  // Canceled counts as over, so the pointer goes up, and both touches stay listed for this one
  // frame.
  EXPECT_EQ(NextPointer(), "--U");
  EXPECT_EQ(Input::TouchAt(1).phase, TouchPhase::Canceled);
  InputFeed::Deliver();
  // The canceled touches are gone by now, and TouchAt checks its index through at().
  EXPECT_THROW(Input::TouchAt(0), std::out_of_range);
}

TEST_F(InputTest, TheRightButtonPressesNothingButItself) {
  InputFeed::Move({30, 40});
  InputFeed::PressRightButton();
  InputFeed::ReleaseRightButton();
  // The move and the right press share this frame, since neither makes a touch. The release waits
  // for the next, because the button has just changed.
  EXPECT_EQ(NextPointer(), "---");
  EXPECT_TRUE(Input::RightButtonWentDown() && Input::RightButtonIsHeld());
  EXPECT_EQ(Input::PointerPosition(), (Vec2{30, 40}));

  InputFeed::Deliver();
  EXPECT_TRUE(Input::RightButtonWentUp() && !Input::RightButtonIsHeld());
  // Nothing is queued, but the last frame was not quiet, so this delivery still runs and drops the
  // button.
  InputFeed::Deliver();
  EXPECT_FALSE(Input::RightButtonWentUp());
  EXPECT_TRUE(Input::IsQuiet());
}

TEST_F(InputTest, KeysAndTheWheelLastOneFrameAndAKeyCanBeUsedUp) {
  InputFeed::PressKey(Key::Escape);
  InputFeed::PressKey(Key::Space);
  InputFeed::TurnWheel(1);
  InputFeed::TurnWheel(2);
  // With no touch listed, nothing has to wait: all four entries land in one frame, and the wheel
  // shows 1 + 2 = 3.
  InputFeed::Deliver();
  EXPECT_EQ(Input::Wheel(), 3);
  EXPECT_TRUE(Input::UseUpKey(Key::Escape));
  EXPECT_FALSE(Input::UseUpKey(Key::Escape));
  EXPECT_FALSE(Input::KeyWentDown(Key::Escape));
  EXPECT_TRUE(Input::KeyWentDown(Key::Space));

  InputFeed::Deliver();
  EXPECT_FALSE(Input::KeyWentDown(Key::Space));
  EXPECT_EQ(Input::Wheel(), 0);
}

TEST_F(InputTest, ItIsQuietFromTheLastFrameInWhichSomethingHappened) {
  Play(5);
  EXPECT_TRUE(Input::IsQuietFor(4));
  InputFeed::Press({10, 20});
  // The finger stays down, which keeps every delivered frame from being quiet.
  Play(5);
  EXPECT_FALSE(Input::IsQuietFor(1));
  InputFeed::Release();
  Step(2);
  EXPECT_FALSE(Input::IsQuietFor(1));
  Play(1);
  EXPECT_TRUE(Input::IsQuietFor(1));

  Leave(600);
  Step();
  EXPECT_FALSE(Input::IsQuietFor(1));
}

TEST_F(InputTest, ResizingTurnsTheScreenAndReplacesItsSafeArea) {
  InputFeed::Resize(1080, 2400, Rect{0, 60, 1080, 2240});
  // The orientation follows from the size alone: 1080 is not more than 2400, so Portrait; 800 is
  // more than 600, so LandscapeLeft.
  EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
  EXPECT_EQ(Screen::SafeArea(), (Rect{0, 60, 1080, 2240}));

  InputFeed::Resize(800, 600);
  EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(Screen::SafeArea(), (Rect{0, 0, 800, 600}));
}

}  // namespace
}  // namespace engine
