// The corners of triangles, and what a shader of one's own makes of the pixels between them.
#pragma once

#include <functional>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

struct Vertex {
  Vec2 place;
  Color color;
  Vec2 uv;  // 0 to 1 across the sprite, from the bottom left.
  // Only a shader reads these.
  Vec4 extra1;
  Vec4 extra2;
};

// One pixel of a triangle, with the corners' values blended for it.
struct Fragment {
  Color color;   // The sprite's times the corners'.
  Color behind;  // What is painted there so far.
  Vec4 extra1;
  Vec4 extra2;
};

// Returns the colour to lay over what is behind, by its alpha.
using PixelShader = std::function<Color(const Fragment&)>;

}  // namespace engine
