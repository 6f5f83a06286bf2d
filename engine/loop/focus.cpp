/*
 * Keeps whether the game is in the foreground and tells components when that changes. Set does the
 * switch at once, while a loss asked for within a frame is only noted, and the loop carries it out
 * when the frame ends.
 */
#include "engine/loop/focus.h"

#include <utility>

#include "engine/base/static.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/scene/component_life.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

struct State {
  bool hasFocus = true;
  bool isLossRequested = false;
};
constinit Static<State> state;

}  // namespace

bool Focus::Has() { return state->hasFocus; }

void Focus::Set(bool hasFocus) {
  // After the quit nothing switches any more, so Loop::Quit has to call this before it sets its
  // flag.
  if (state->hasFocus == hasFocus || Loop::HasQuit()) return;
  const Preferences::Turn turn(/*mayBeLast=*/!hasFocus);
  // Changed before anyone is told, so components that ask Has() while being told get the new
  // answer.
  state->hasFocus = hasFocus;
  if (hasFocus) {
    Clock::CatchUp();
    ComponentLife::TellPause(false);
    ComponentLife::TellFocus(true);
  } else {
    InputFeed::CancelTouches();  // Nobody would see the finger go up.
    ComponentLife::TellFocus(false);
    ComponentLife::TellPause(true);
  }
}

void Focus::LoseAfterFrame() { state->isLossRequested = true; }

void Focus::CarryOutRequest() {
  // The flag is cleared first, so a request made while Set runs isn't wiped out.
  if (std::exchange(state->isLossRequested, false)) Set(false);
}

}  // namespace engine
