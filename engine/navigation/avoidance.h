// How one walker picks its course among others.
#pragma once

#include <span>

#include "engine/navigation/floor_grid.h"

namespace engine {

// Walkers mind each other within this distance.
inline constexpr float kLookAhead = 1.3f;

struct Neighbour {
  Vec2 offset;  // From the walker to it.
  Vec2 velocity;
  float spacing = 0;  // The distance at which the two touch.
};

struct Course {
  Vec2 position;
  Vec2 velocity;
  Vec2 direction;  // Where the path leads, of length 1.
  float speed = 0;
  float distanceLeft = 0;  // What would be met beyond this doesn't matter.
  float legTime = 0;       // For how long the choice will hold.
};

// Whether going straight on at full speed would touch the neighbour.
bool IsInTheWay(const Course& course, const Neighbour& neighbour);

// The velocity that best trades progress against running into somebody, and keeps to the floor.
Vec2 SteerRound(const Course& course, std::span<const Neighbour> neighbours, const FloorGrid& grid);

}  // namespace engine
