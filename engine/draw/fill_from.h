// Which share of a sprite shows.
#pragma once

#include "engine/math/rect.h"

namespace engine {

// Radial ones sweep from the top.
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, Anticlockwise };

constexpr bool IsRadial(FillFrom from) { return from == FillFrom::Clockwise || from == FillFrom::Anticlockwise; }

// A radial fill leaves the rectangle whole.
constexpr Rect FilledPart(Rect rect, FillFrom from, float amount) {
  if (from == FillFrom::Right) rect.x += rect.width * (1 - amount);
  if (from == FillFrom::Top) rect.y += rect.height * (1 - amount);
  if (from == FillFrom::Left || from == FillFrom::Right) rect.width *= amount;
  if (from == FillFrom::Bottom || from == FillFrom::Top) rect.height *= amount;
  return rect;
}

}  // namespace engine
