// The nine places in a rectangle at which something smaller can sit.
#pragma once

#include "engine/math/vector.h"

namespace engine {

enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// From (0, 0) at the bottom left to (1, 1) at the top right.
constexpr Vec2 SharesOf(Alignment alignment) {
  const int column = static_cast<int>(alignment) % 3;
  const int row = static_cast<int>(alignment) / 3;
  return {static_cast<float>(column) / 2, 1 - static_cast<float>(row) / 2};
}

}  // namespace engine
