/*
 * Answers questions about the current frame by searching the touches and keystrokes that
 * InputFeed::Deliver left in the shared state. The three pointer tests all go through
 * PrimaryTouch, so they are all false while no finger 0 is listed.
 */
#include "engine/input/input.h"

#include <algorithm>

#include "engine/time/time.h"

namespace engine {

const Touch* Input::PrimaryTouch() {
  const auto touch = std::ranges::find(state->touches, 0, &Touch::finger);
  // The result points into the vector, so it holds only until the touches next change.
  return touch == state->touches.end() ? nullptr : &*touch;
}

bool Input::PointerWentDown() {
  const Touch* touch = PrimaryTouch();
  return touch && touch->phase == TouchPhase::Began;
}

bool Input::PointerIsHeld() {
  const Touch* touch = PrimaryTouch();
  return touch && !touch->IsOver();
}

bool Input::PointerWentUp() {
  const Touch* touch = PrimaryTouch();
  return touch && touch->IsOver();
}

bool Input::KeyWentDown(Key key) {
  return std::ranges::find(state->keystrokes, key, &Keystroke::key) != state->keystrokes.end();
}

bool Input::UseUpKey(Key key) {
  return std::erase_if(state->keystrokes, [key](const Keystroke& stroke) { return stroke.key == key; }) > 0;
}

bool Input::IsQuietFor(float seconds) { return Time::UnscaledNow() - QuietSince() >= seconds; }

}  // namespace engine
