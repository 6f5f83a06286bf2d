// What the player does in this frame. Places are pixels from the bottom left of the screen.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/static.h"
#include "engine/math/vector.h"

namespace engine {

// Escape is the device's back key. A letter's key is pressed as well as typed.
// clang-format off
enum class Key {
  None, Escape, Space, Enter, Backspace, Delete, Left, Right, Home, End, KeypadMultiply, KeypadMinus,
  A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z
};
// clang-format on

// A key that went down, or else a piece of typed text.
struct Keystroke {
  Key key = Key::None;
  std::string text;
};

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vec2 position;
  Vec2 movement;  // since the last frame

  bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

// Fed through InputFeed. The primary pointer is finger 0: the first touch, or the mouse with its left button.
class Input {
 public:
  static bool PointerWentDown();
  // From the frame in which it went down to the one before it goes up.
  static bool PointerIsHeld();
  static bool PointerWentUp();
  // A mouse has a place without being pressed; a lifted finger keeps its last.
  static Vec2 PointerPosition() { return state->pointer; }
  // None while it is lifted.
  static const Touch* PrimaryTouch();

  // The mouse's right button, which is no touch and presses nothing on the interface. PointerPosition is its place.
  static bool RightButtonWentDown() { return state->rightButton == TouchPhase::Began; }
  static bool RightButtonIsHeld() { return state->rightButton && !RightButtonWentUp(); }
  static bool RightButtonWentUp() { return state->rightButton == TouchPhase::Ended; }

  // In the order in which they began. A touch is listed for the last time in the frame in which it ends.
  static std::span<const Touch> Touches() { return state->touches; }
  static int TouchCount() { return static_cast<int>(state->touches.size()); }
  static Touch TouchAt(int index) { return state->touches.at(index); }

  // Notches turned in this frame; positive away from the player.
  static float Wheel() { return state->wheel; }

  static bool KeyWentDown(Key key);
  // The same, but nobody else sees this press: one back press closes one screen, however many ask.
  static bool UseUpKey(Key key);
  // This frame's keys and text, in order.
  static std::span<const Keystroke> Keystrokes() { return state->keystrokes; }

  // Nothing happened in this frame, and no finger is down.
  static bool IsQuiet() { return state->quiet; }
  // When something last happened, as Time::UnscaledNow() told it. A return from the background counts, too.
  static float QuietSince() { return state->quietSince; }
  static bool IsQuietFor(float seconds);

 private:
  friend class InputFeed;

  struct State {
    std::vector<Touch> touches;
    std::vector<Keystroke> keystrokes;
    std::optional<TouchPhase> rightButton;
    Vec2 pointer;
    float wheel = 0;
    bool quiet = true;
    float quietSince = 0;
  };
  static inline constinit Static<State> state;
};

}  // namespace engine
