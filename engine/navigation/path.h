// A way over the floor, and the links that it may take.
#pragma once

#include <vector>

#include "engine/math/vector.h"

namespace engine {

// Joins two points of the floor, both ways, whatever lies between them.
struct FloorLink {
  Vec2 start;
  Vec2 end;
  float cost = 0;  // What crossing counts for, as a distance.

  bool operator==(const FloorLink&) const = default;
};

struct PathCorner {
  Vec2 point;
  bool byLink = false;  // Reached over a link from the corner before.
};

// The corners after the start, joined by straight lines. The last is where the way ends.
using Path = std::vector<PathCorner>;

}  // namespace engine
