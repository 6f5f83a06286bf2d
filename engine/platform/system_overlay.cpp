/*
 * Keeps a stack of what covers the game and works out the focus from it: the game has it only
 * while the stack is empty and the player is there. Show leaves the focus alone until the frame
 * task finds the stack filled at the end of a frame, while closing and the player's coming and
 * going settle it at once. Both forms of Press, and Pass when time runs out, end in Close.
 */
#include "engine/platform/system_overlay.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/loop/focus.h"
#include "engine/loop/hooks.h"

namespace engine {
namespace {

struct State {
  std::vector<Overlay> stack;
  bool playerAway = false;
};
constinit Static<State> state;

void SettleFocus() { Focus::Set(state->stack.empty() && !state->playerAway); }

// Takes its own copy of the action, which goes with the overlay.
void Close(const Action<> then) {
  // Popped before the action runs, so that an overlay the action shows isn't the one removed. The
  // focus is settled last and then stays away from the game.
  state->stack.pop_back();
  then();
  SettleFocus();
}

void TakeFocusIfCovered() {
  if (const State* overlays = state.IfMade(); overlays && !overlays->stack.empty()) Focus::LoseAfterFrame();
}
const FrameTask task(FramePhase::End, &TakeFocusIfCovered);

}  // namespace

void SystemOverlay::Show(Overlay overlay) { state->stack.push_back(std::move(overlay)); }

const Overlay* SystemOverlay::Current() { return state->stack.empty() ? nullptr : &state->stack.back(); }

void SystemOverlay::Press(int button) {
  const Overlay* overlay = Current();
  if (!overlay || button < 0 || button >= std::ssize(overlay->buttons)) {
    throw Error("No button " + std::to_string(button) + " is shown over the game.");
  }
  Close(overlay->buttons[button].pressed);
}

void SystemOverlay::Press(std::string_view text) {
  const Overlay* overlay = Current();
  if (!overlay) throw Error("Nothing is shown over the game.");
  const auto button = std::ranges::find(overlay->buttons, text, &Overlay::Button::text);
  if (button == overlay->buttons.end()) {
    throw Error("\"" + overlay->title + "\" covers the game, and has no button \"" + std::string(text) + "\".");
  }
  Close(button->pressed);
}

void SystemOverlay::Pass(double seconds) {
  // Time stands still while the player is away, and overlays below the top one don't count down.
  if (state->stack.empty() || state->playerAway) return;
  Overlay& overlay = state->stack.back();
  if (!overlay.secondsLeft) return;
  *overlay.secondsLeft -= seconds;
  // The tolerance absorbs rounding: 1.0 less ten times 0.1 leaves about 1e-16, not zero.
  if (*overlay.secondsLeft < 1e-9) Close(overlay.timeUp);
}

void SystemOverlay::SetPlayerAway(bool away) {
  state->playerAway = away;
  SettleFocus();
}

bool SystemOverlay::IsPlayerAway() { return state->playerAway; }

}  // namespace engine
