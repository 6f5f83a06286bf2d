/*
 * Turns what is fed into input that is shown frame by frame. The pointer, wheel and key calls only
 * append entries to one queue. Deliver, a frame task, first ages what the last frame showed, then
 * applies entries from the front until one must wait. That entry and all behind it stay queued, so
 * the order of feeding is kept across frames.
 */
#include "engine/input/input_feed.h"

#include <algorithm>

#include "engine/input/screen.h"
#include "engine/loop/hooks.h"
#include "engine/time/time.h"

namespace engine {

void InputFeed::Press(Vec2 position, int finger) { state->queue.push_back({Kind::Press, finger, position}); }
void InputFeed::Move(Vec2 position, int finger) { state->queue.push_back({Kind::Move, finger, position}); }
void InputFeed::Release(int finger) { state->queue.push_back({Kind::Release, finger}); }
void InputFeed::CancelTouches() { state->queue.push_back({Kind::Cancel}); }
void InputFeed::TurnWheel(float notches) { state->queue.push_back({.kind = Kind::Wheel, .notches = notches}); }
void InputFeed::PressKey(Key key) { state->queue.push_back({.kind = Kind::Keystroke, .keystroke = {.key = key}}); }

void InputFeed::Type(std::string text) {
  state->queue.push_back({.kind = Kind::Keystroke, .keystroke = {.text = std::move(text)}});
}

void InputFeed::Tap(Vec2 position, int finger) {
  Press(position, finger);
  Release(finger);
}

void InputFeed::PressRightButton() { state->queue.push_back({Kind::RightDown}); }
void InputFeed::ReleaseRightButton() { state->queue.push_back({Kind::RightUp}); }

void InputFeed::Resize(int width, int height, std::optional<Rect> safeArea) {
  Screen::State& screen = *Screen::state;
  screen.width = std::max(width, 1);
  screen.height = std::max(height, 1);
  screen.safeArea = safeArea;
  // Raised last, so that a listener finds the new size and the new safe area together.
  screen.resized.RaiseGuarded();
}

void InputFeed::SetDensity(float pixelsPerInch) { Screen::state->density = pixelsPerInch; }

void InputFeed::Deliver() {
  std::vector<Entry>& queue = state->queue;
  // An empty queue is not enough: after a frame that was not quiet, its ended touches, keys and
  // wheel still have to be cleared.
  if (queue.empty() && Input::IsQuiet()) return;

  ForgetLastFrame();
  auto next = queue.begin();
  while (next != queue.end() && !MustWait(*next)) Apply(*next++);
  // If next is still at the front, nothing was applied. A held finger or right button also
  // prevents quiet, so quietSince moves on in every such frame.
  Input::state->quiet = next == queue.begin() && Input::state->touches.empty() && !Input::state->rightButton;
  if (!Input::IsQuiet()) Input::state->quietSince = Time::UnscaledNow();
  queue.erase(queue.begin(), next);
}

void InputFeed::ForgetLastFrame() {
  Input::State& input = *Input::state;
  input.keystrokes.clear();
  input.wheel = 0;
  // Must come before the next line, which would turn a released button into a held one. The
  // touches below follow the same order.
  if (Input::RightButtonWentUp()) input.rightButton.reset();
  if (input.rightButton) input.rightButton = TouchPhase::Stationary;
  std::erase_if(input.touches, [](const Touch& touch) { return touch.IsOver(); });
  for (Touch& touch : input.touches) {
    touch.phase = TouchPhase::Stationary;
    touch.movement = {};
  }
}

// Keys wait too: what is typed after a tap on a field must find that field focused.
bool InputFeed::MustWait(const Entry& entry) {
  const bool rightHasChanged = Input::RightButtonWentDown() || Input::RightButtonWentUp();
  if (entry.kind == Kind::RightDown || entry.kind == Kind::RightUp) return rightHasChanged;
  const bool concernsOneFinger = entry.kind == Kind::Press || entry.kind == Kind::Move || entry.kind == Kind::Release;
  // A finger's entry waits only for its own touch, the others for any touch that has just begun or
  // ended. So presses of fingers 0 and 1 share a frame, while a press and release of finger 0 take
  // two.
  return std::ranges::any_of(Input::state->touches, [&](const Touch& touch) {
    if (concernsOneFinger && touch.finger != entry.finger) return false;
    return touch.phase == TouchPhase::Began || touch.IsOver();
  });
}

void InputFeed::Apply(const Entry& entry) {
  Input::State& input = *Input::state;
  // Entries without a finger look for finger 0 here, but their cases don't use the result.
  const auto touch = std::ranges::find(input.touches, entry.finger, &Touch::finger);
  const bool isDown = touch != input.touches.end();

  switch (entry.kind) {
    case Kind::Press:
    case Kind::Move:
      if (entry.finger == 0) input.pointer = entry.position;
      // Pressing a finger that is already down counts as a move; moving one that is not down
      // changes no touch.
      if (!isDown && entry.kind == Kind::Press) {
        input.touches.push_back({entry.finger, TouchPhase::Began, entry.position});
      } else if (isDown && touch->position != entry.position) {
        touch->phase = TouchPhase::Moved;
        touch->movement += entry.position - touch->position;
        touch->position = entry.position;
      }
      break;
    case Kind::Release:
      if (isDown) touch->phase = TouchPhase::Ended;
      break;
    case Kind::RightDown:
      input.rightButton = TouchPhase::Began;
      break;
    case Kind::RightUp:
      if (input.rightButton) input.rightButton = TouchPhase::Ended;
      break;
    case Kind::Cancel:
      // Ended, not Canceled: RightButtonWentUp knows only Ended, and ForgetLastFrame relies on it
      // to drop the button.
      if (input.rightButton) input.rightButton = TouchPhase::Ended;
      for (Touch& each : input.touches) each.phase = TouchPhase::Canceled;
      break;
    case Kind::Wheel:
      input.wheel += entry.notches;
      break;
    case Kind::Keystroke:
      input.keystrokes.push_back(entry.keystroke);
      break;
  }
}

static const FrameTask task(FramePhase::Deliver, &InputFeed::Deliver);

}  // namespace engine
