/*
 * Feeds hand-made SDL events to a WindowInput and checks what the game's Input, Focus and
 * SystemOverlay then report. Small helpers build one event each and pass it on through Send. The
 * game's input is looked at after a Step, whereas focus, the held button and an overlay's answer
 * are checked straight after the event that changes them.
 */
#include "app/window/window_input.h"

#include <SDL_events.h>

#include "engine/input/input.h"
#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "testing/engine_fixture.h"

namespace app {
namespace {

using engine::Input;
using engine::SystemOverlay;

// A dense display: two pixels to the point.
class WindowInputTest : public EngineFixture {
 protected:
  // Two pixels to the point make these 270 by 480 points a screen of 540 by 960 pixels.
  void Send(const SDL_Event& event) { input.Take(event, {270, 480}); }
  void Mouse(Uint32 type, int x, int y) { Send({.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = x, .y = y}}); }
  // SDL gives a touch's place as a fraction of the window, so 0.5 is 270 pixels across.
  void Finger(Uint32 type, SDL_FingerID id, float x) { Send({.tfinger = {.type = type, .fingerId = id, .x = x}}); }
  void Change(Uint8 change) { Send({.window = {.type = SDL_WINDOWEVENT, .event = change}}); }
  void Key(SDL_Keycode code, Uint8 repeat = 0) {
    Send({.key = {.type = SDL_KEYDOWN, .repeat = repeat, .keysym = {.sym = code}}});
  }

  WindowInput input;
};

// The middle of the clicked point counts: (10 + 0.5) * 2 = 21 across, and (20 + 0.5) * 2 = 41 from
// the top, which is 960 - 41 = 919 from the bottom.
TEST_F(WindowInputTest, TheMouseArrivesInPixelsFromTheBottomLeft) {
  Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
  Step();
  EXPECT_TRUE(Input::PointerWentDown());
  EXPECT_NEAR(Input::PointerPosition().x, 21, 0.01);
  EXPECT_NEAR(Input::PointerPosition().y, 919, 0.01);
}

TEST_F(WindowInputTest, ATouchKeepsItsNumberAndANewOneGetsTheLowestFree) {
  Finger(SDL_FINGERDOWN, 71, 0);
  Finger(SDL_FINGERDOWN, 72, 0);
  Finger(SDL_FINGERUP, 71, 0);
  Finger(SDL_FINGERMOTION, 72, 0.5F);
  // Touch 71 has given up number 0, so 73 takes it while 72 keeps number 1. The pointer is then at
  // 73's place: 0.25 * 540 = 135.
  Finger(SDL_FINGERDOWN, 73, 0.25F);
  Step(4);
  ASSERT_EQ(Input::TouchCount(), 2);
  EXPECT_EQ(Input::TouchAt(0).position.x, 270);
  EXPECT_EQ(Input::PointerPosition().x, 135);
}

TEST_F(WindowInputTest, LettersAreKeysTooAndTheRightButtonIsNoTouch) {
  Key(SDLK_q);
  Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT}});
  Step();
  EXPECT_TRUE(Input::KeyWentDown(engine::Key::Q));
  EXPECT_TRUE(Input::RightButtonWentDown());
  EXPECT_FALSE(Input::PointerWentDown());
}

TEST_F(WindowInputTest, AHeldKeyRepeatsOnlyIfItEdits) {
  Key(SDLK_ESCAPE, 1);
  Key(SDLK_BACKSPACE, 1);
  Step();
  EXPECT_FALSE(Input::KeyWentDown(engine::Key::Escape));
  EXPECT_TRUE(Input::KeyWentDown(engine::Key::Backspace));
}

TEST_F(WindowInputTest, ThePlayerIsBackOnceTheWindowIsBothShownAndInFront) {
  Change(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_FALSE(engine::Focus::Has());
  Change(SDL_WINDOWEVENT_FOCUS_LOST);
  // Being shown again isn't enough while the window has no focus.
  Change(SDL_WINDOWEVENT_RESTORED);
  EXPECT_FALSE(engine::Focus::Has());
  Change(SDL_WINDOWEVENT_FOCUS_GAINED);
  EXPECT_TRUE(engine::Focus::Has());
}

TEST_F(WindowInputTest, AnOverlayKeepsInputFromTheGameAndNeedsAWholeClick) {
  SystemOverlay::Show({.title = "Reset", .message = "Really?", .buttons = {{"Yes"}}});
  Step();
  Key(SDLK_ESCAPE);
  Mouse(SDL_MOUSEBUTTONDOWN, 135, 258);
  EXPECT_EQ(input.HeldButton(), 0);
  // A press that ends off the button and one that begins off it are both no click, so the overlay
  // stays. The Escape before them didn't close it either.
  Mouse(SDL_MOUSEBUTTONUP, 135, 10);
  Mouse(SDL_MOUSEBUTTONDOWN, 135, 10);
  Mouse(SDL_MOUSEBUTTONUP, 135, 258);
  ASSERT_TRUE(SystemOverlay::Current());

  Mouse(SDL_MOUSEBUTTONDOWN, 135, 258);
  Mouse(SDL_MOUSEBUTTONUP, 135, 258);
  EXPECT_TRUE(engine::Focus::Has());
  Step();
  EXPECT_EQ(Input::TouchCount(), 0);
  EXPECT_TRUE(Input::Keystrokes().empty());
}

TEST_F(WindowInputTest, TheBackKeyTurnsAnOverlayDownAndGoesNoFurther) {
  for (const char* wayOut : {"Cancel", "Abbrechen"}) {
    std::string answer;
    SystemOverlay::Show({.buttons = {{"Pay", [&] { answer = "paid"; }}, {wayOut, [&] { answer = "cancelled"; }}}});
    Step();
    // Return must not choose "Pay"; Escape picks the button that declines, in either language.
    Key(SDLK_RETURN);
    Key(SDLK_ESCAPE);
    EXPECT_EQ(answer, "cancelled");
    Step();
    EXPECT_TRUE(Input::Keystrokes().empty());
  }
}

}  // namespace
}  // namespace app
