// The fixture of the UI's tests: a canvas to build on, and a finger.
#pragma once

#include "engine/input/input_feed.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tap_point.h"
#include "testing/engine_fixture.h"

namespace engine {

class UiFixture : public EngineFixture {
 protected:
  // Adds a child to the canvas, and lets a frame settle it.
  Object& Add(std::string_view description) {
    Object& object = Build(description, &canvas);
    Step();
    return object;
  }

  Object& Named(std::string_view name) const {
    Object* object = canvas.FindBelow(name);
    if (!object) throw Error("There is no " + std::string(name));
    return *object;
  }

  // To the nearest pixel.
  Rect PixelsOf(std::string_view name) const {
    const auto corners = Named(name).Require<UiRect>().WorldCorners();
    const Rect rect = Rect::FromMinMax(ToVec2(corners[0]), ToVec2(corners[2]));
    return {std::round(rect.x), std::round(rect.y), std::round(rect.width), std::round(rect.height)};
  }

  static void TapAt(Vec2 pixel) {
    InputFeed::Tap(pixel);
    Step(2);
  }
  static void Tap(std::string_view name) { TapAt(FindTapPoint(name)); }

  // Over ten frames; the finger stays down.
  static void Drag(Vec2 from, Vec2 to) {
    InputFeed::Press(from);
    Step();
    for (int frame = 1; frame <= 10; ++frame) {
      InputFeed::Move(Lerp(from, to, static_cast<float>(frame) / 10));
      Step();
    }
  }
  static void Lift() {
    InputFeed::Release();
    Step();
  }

  Object& canvas = Build(R"({ template: "ui/Canvas" })");
};

inline void PrintTo(const Rect& rect, std::ostream* out) {
  *out << rect.x << ", " << rect.y << ", " << rect.width << " x " << rect.height;
}

}  // namespace engine
