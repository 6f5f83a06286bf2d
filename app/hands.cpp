/*
 * Turns a script's calls into input for the game. Taps, keys and text are fed at once, while a
 * hold, a drag and the thumb are kept as strokes in the shared state, and Move carries them on by
 * the time of each frame. One stroke and one thumb can be under way together, on different
 * fingers.
 */
#include "app/hands.h"

#include <algorithm>

#include "app/overlay_view.h"
#include "engine/base/errors.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/storage/files.h"
#include "engine/types/enums.h"
#include "engine/ui/tap_point.h"

namespace app::Hands {
namespace {

using engine::Error;
using engine::InputFeed;
using engine::Screen;
using engine::SystemOverlay;
using engine::Vec2;

constexpr double kDragSeconds = 0.5;
constexpr double kThumbSeconds = 0.2;

struct Stroke {
  Vec2 from;
  Vec2 to;
  double length = kDragSeconds;
  double seconds = 0;
  bool withRightButton = false;

  // It slows to a stop.
  Vec2 Place() const {
    // With half the time gone left is 0.5, and its cube leaves an eighth of the way to go. Once
    // over it is exactly 0, so a long frame can't overshoot the end.
    const auto left = static_cast<float>(IsOver() ? 0 : 1 - seconds / length);
    return Lerp(to, from, left * left * left);
  }
  bool IsOver() const { return seconds >= length; }
};

struct State {
  std::optional<Stroke> stroke;
  std::optional<Stroke> thumb;
};
constinit engine::Static<State> state;

// The middle of that pixel, counted as Input counts.
Vec2 OnScreen(Vec2 point) {
  if (!Screen::Bounds().Contains(point)) {
    throw Error("The point is not on the screen of " + std::to_string(Screen::Width()) + " x " +
                std::to_string(Screen::Height()) + ".");
  }
  // The input counts from the bottom: on a screen 960 high, (270, 30) becomes (270.5, 929.5).
  return {point.x + 0.5F, Screen::Size().y - point.y - 0.5F};
}

int FreeFinger() { return state->thumb ? 1 : 0; }

void RequireFreeFinger() {
  if (state->stroke) throw Error("The finger is still dragging or holding.");
}

}  // namespace

void Tap(std::string_view nameOrPath) {
  // The overlay comes before the check of the finger, so it can be answered even during a drag.
  if (SystemOverlay::Current()) return SystemOverlay::Press(nameOrPath);
  RequireFreeFinger();
  InputFeed::Tap(engine::FindTapPoint(nameOrPath), FreeFinger());
}

void Tap(Vec2 point) {
  if (const engine::Overlay* overlay = SystemOverlay::Current()) {
    const std::optional<int> button = OverlayView::ButtonAt(*overlay, OnScreen(point));
    if (!button) throw Error("\"" + overlay->title + "\" covers the game, and has no button there.");
    return SystemOverlay::Press(*button);
  }
  RequireFreeFinger();
  InputFeed::Tap(OnScreen(point), FreeFinger());
}

void Hold(std::string_view nameOrPath, double seconds) {
  RequireFreeFinger();
  // The place is looked up once; the finger doesn't follow an object that moves away.
  const Vec2 place = engine::FindTapPoint(nameOrPath);
  state->stroke = Stroke{place, place, seconds};
}

void Hold(Vec2 point, double seconds) {
  RequireFreeFinger();
  state->stroke = Stroke{OnScreen(point), OnScreen(point), seconds};
}

void Drag(Vec2 from, Vec2 to) {
  RequireFreeFinger();
  state->stroke = Stroke{OnScreen(from), OnScreen(to)};
}

void RightDrag(Vec2 from, Vec2 to) {
  RequireFreeFinger();
  state->stroke = Stroke{.from = OnScreen(from), .to = OnScreen(to), .withRightButton = true};
}

bool IsBusy() { return state->stroke.has_value(); }

bool IsThumbDown() { return state->thumb.has_value(); }

void PressThumb(Vec2 point) {
  // A thumb that came down now would change the finger number that a running stroke is given in
  // Move.
  RequireFreeFinger();
  if (state->thumb) throw Error("The thumb is down already.");
  state->thumb = Stroke{OnScreen(point), OnScreen(point), kThumbSeconds};
  InputFeed::Press(OnScreen(point));
}

void MoveThumb(Vec2 point) {
  if (!state->thumb) throw Error("No thumb is down; press comes first.");
  // Starts from where the thumb is at this moment, even in the middle of a glide, so it never
  // jumps.
  state->thumb = Stroke{state->thumb->Place(), OnScreen(point), kThumbSeconds};
}

void LiftThumb() {
  if (!state->thumb) throw Error("No thumb is down; press comes first.");
  InputFeed::Release();
  state->thumb.reset();
}

void Move(double seconds) {
  if (state->thumb) {
    state->thumb->seconds += seconds;
    InputFeed::Move(state->thumb->Place());
  }
  std::optional<Stroke>& stroke = state->stroke;
  if (!stroke) return;
  const int finger = stroke->withRightButton ? 0 : FreeFinger();
  // Read before the time is added, so the end is reached in one call and lifted in the same one.
  // With frames of 0.25 seconds a drag of 0.5 presses in the first call, is seven eighths along in
  // the second, and arrives and lifts in the third.
  const bool isOver = stroke->IsOver();
  // The right button's press takes no place, so the pointer must be moved there first, even in the
  // first call.
  if (stroke->seconds > 0 || stroke->withRightButton) InputFeed::Move(stroke->Place(), finger);
  if (stroke->seconds == 0)
    stroke->withRightButton ? InputFeed::PressRightButton() : InputFeed::Press(stroke->from, finger);
  stroke->seconds += seconds;
  if (!isOver) return;
  stroke->withRightButton ? InputFeed::ReleaseRightButton() : InputFeed::Release(finger);
  stroke.reset();
}

void PressKey(std::string_view key) {
  const auto known = engine::ParseEnum<engine::Key>(key);
  if (!known || known == engine::Key::None) throw Error("There is no key " + std::string(key) + ".");
  InputFeed::PressKey(*known);
}

void Type(std::string_view text) { InputFeed::Type(std::string(text)); }

void TakePicture(const std::filesystem::path& file) {
  // A bare file name has no parent path, and so no folder to make.
  if (file.has_parent_path()) engine::Files::MakeFolders(file.parent_path());
  OverlayView::DrawScreen().SavePng(file);
}

}  // namespace app::Hands
