// The one door through which the window, scripts and tests act as the player.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/input/input.h"
#include "engine/math/rect.h"

namespace engine {

// What is fed shows in Input from the next frame on. A finger's press has a frame to itself, and so has its release:
// a tap that is fed in one go takes two frames, and everybody sees it begin and end.
class InputFeed {
 public:
  static void Press(Vec2 position, int finger = 0);
  // Finger 0 may move without being pressed, as a mouse does.
  static void Move(Vec2 position, int finger = 0);
  static void Release(int finger = 0);
  static void Tap(Vec2 position, int finger = 0);
  // Where the pointer is. Like a finger's, its press and its release have a frame to themselves.
  static void PressRightButton();
  static void ReleaseRightButton();
  // Ends every touch without a click, as when the game loses the focus.
  static void CancelTouches();

  static void TurnWheel(float notches);
  static void PressKey(Key key);
  static void Type(std::string text);

  // These two hold at once. Without a safe area, all of the screen is safe.
  static void Resize(int width, int height, std::optional<Rect> safeArea = {});
  static void SetDensity(float pixelsPerInch);

  // For the frame loop, at the beginning of each frame.
  static void Deliver();

 private:
  enum class Kind { Press, Move, Release, RightDown, RightUp, Cancel, Wheel, Keystroke };
  struct Entry {
    Kind kind;
    int finger = 0;
    Vec2 position;
    float notches = 0;
    Keystroke keystroke;
  };
  struct State {
    std::vector<Entry> queue;
  };

  static void ForgetLastFrame();
  static bool MustWait(const Entry& entry);
  static void Apply(const Entry& entry);

  static inline constinit Static<State> state;
};

}  // namespace engine
