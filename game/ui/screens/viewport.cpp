/*
 * Works out the middle of the screen area that the cut-off shares leave, and describes those
 * shares as fields.
 */
#include "game/ui/screens/viewport.h"

#include "engine/input/screen.h"
#include "engine/types/describe.h"

namespace Zorv::General {

engine::Vec3 Viewport::GetViewportCenterOnScreen() const {
  const engine::Vec2 half = engine::Screen::Size() / 2;
  // With left 0.2 and right 0 on a width of 1000, x is 500 * 1.2 = 600, halfway between 200 and
  // 1000.
  return {half.x * (1 + left - right), half.y * (1 + bottom - top), 0};
}

void Viewport::Describe(engine::TypeOf<Viewport>& type) {
  type.Field("top", &Viewport::top)
      .Field("bottom", &Viewport::bottom)
      .Field("left", &Viewport::left)
      .Field("right", &Viewport::right);
}

}  // namespace Zorv::General
