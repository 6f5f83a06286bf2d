// Room that is kept free along the four sides of a rectangle.
#pragma once

#include "engine/math/rect.h"
#include "engine/types/type_of.h"

namespace engine {

// A scene writes 8, [across, up], [left, top, right, bottom] or { top: 8 }.
struct Insets {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;

  Vec2 Low() const { return {left, bottom}; }
  Vec2 High() const { return {right, top}; }
  Vec2 Total() const { return Low() + High(); }
  Rect Inside(Rect rect) const { return Rect::FromMinMax(rect.Min() + Low(), rect.Max() - High()); }

  static void Describe(TypeOf<Insets>& type);
};

}  // namespace engine
