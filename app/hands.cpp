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

struct Stroke {
  Vec2 from;
  Vec2 to;
  double length = kDragSeconds;
  double seconds = 0;
};

struct State {
  std::optional<Stroke> stroke;
};
constinit engine::Static<State> state;

// The middle of that pixel, counted as Input counts.
Vec2 OnScreen(Vec2 point) {
  if (!Screen::Bounds().Contains(point)) {
    throw Error("The point is not on the screen of " + std::to_string(Screen::Width()) + " x " +
                std::to_string(Screen::Height()) + ".");
  }
  return {point.x + 0.5F, Screen::Size().y - point.y - 0.5F};
}

void RequireFreeFinger() {
  if (state->stroke) throw Error("The finger is still dragging or holding.");
}

}  // namespace

void Tap(std::string_view nameOrPath) {
  if (SystemOverlay::Current()) return SystemOverlay::Press(nameOrPath);
  RequireFreeFinger();
  InputFeed::Tap(engine::FindTapPoint(nameOrPath));
}

void Tap(Vec2 point) {
  if (const engine::Overlay* overlay = SystemOverlay::Current()) {
    const std::optional<int> button = OverlayView::ButtonAt(*overlay, OnScreen(point));
    if (!button) throw Error("\"" + overlay->title + "\" covers the game, and has no button there.");
    return SystemOverlay::Press(*button);
  }
  RequireFreeFinger();
  InputFeed::Tap(OnScreen(point));
}

void Hold(std::string_view nameOrPath, double seconds) {
  RequireFreeFinger();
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

bool IsBusy() { return state->stroke.has_value(); }

void Move(double seconds) {
  std::optional<Stroke>& stroke = state->stroke;
  if (!stroke) return;
  const auto left = static_cast<float>(stroke->seconds < stroke->length ? 1 - stroke->seconds / stroke->length : 0);
  if (stroke->seconds == 0) {
    InputFeed::Press(stroke->from);
  } else {
    InputFeed::Move(Lerp(stroke->to, stroke->from, left * left * left));
  }
  stroke->seconds += seconds;
  if (left > 0) return;
  InputFeed::Release();
  stroke.reset();
}

void PressKey(std::string_view key) {
  const auto known = engine::ParseEnum<engine::Key>(key);
  if (!known || known == engine::Key::None) throw Error("There is no key " + std::string(key) + ".");
  InputFeed::PressKey(*known);
}

void Type(std::string_view text) { InputFeed::Type(std::string(text)); }

void TakePicture(const std::filesystem::path& file) {
  if (file.has_parent_path()) engine::Files::MakeFolders(file.parent_path());
  OverlayView::DrawScreen().SavePng(file);
}

}  // namespace app::Hands
