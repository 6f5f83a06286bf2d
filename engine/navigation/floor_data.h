// What a stage says about its floor: where it lies, and which area each piece of it belongs to.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vector.h"
#include "engine/types/type_of.h"

namespace engine {

// Areas are numbered 0 to 31, and bit n of a mask stands for area n. Walkers use all but kNotWalkableArea.
inline constexpr int kWalkableArea = 0;
inline constexpr int kNotWalkableArea = 1;
inline constexpr int kAreaCount = 32;
using AreaMask = std::uint32_t;
inline constexpr AreaMask kAllAreas = ~AreaMask{0};

// Whether a search for a place minds what stands on the floor.
enum class Obstacles { Avoid, Ignore };

struct FloorBox {
  Vec3 center;
  Vec3 size;
  int area = kWalkableArea;

  static void Describe(TypeOf<FloorBox>& type);
};

// The floor is level, at the top of the first box. Where boxes overlap the later one holds.
struct FloorData {
  std::vector<FloorBox> boxes;
  float cellSize = 0.2f;
  float clearance = 0.2f;  // How far a walker's middle keeps from edges, walls and obstacles.

  static void Describe(TypeOf<FloorData>& type);
};

}  // namespace engine
