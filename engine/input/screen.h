// The surface that the game is shown on, in pixels from the bottom left. It has a size without a window too.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/math/rect.h"

namespace engine {

enum class ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

// Changed through InputFeed.
class Screen {
 public:
  // What screens are designed for, and the size that every run starts with.
  static constexpr int kReferenceWidth = 540;
  static constexpr int kReferenceHeight = 960;

  static int Width() { return state->width; }
  static int Height() { return state->height; }
  static Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
  static Rect Bounds() { return Rect::FromMinMax({}, Size()); }

  // Pixels to the inch; below 1 when the device doesn't tell.
  static float Density() { return state->density; }
  static ScreenOrientation Orientation() {
    return Width() > Height() ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
  }
  // What no notch or system bar hides.
  static Rect SafeArea() { return state->safeArea.value_or(Bounds()); }

  static Event<>& Resized() { return state->resized; }

 private:
  friend class InputFeed;

  struct State {
    int width = kReferenceWidth;
    int height = kReferenceHeight;
    float density = 0;
    std::optional<Rect> safeArea;
    Event<> resized;
  };
  static inline constinit Static<State> state;
};

}  // namespace engine
