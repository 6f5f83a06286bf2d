/*
 * Collects what components contribute to the shared floor and passes it on to the paths of the one
 * crowd. Each contribution is kept under its owner's address, so a new value replaces the old and
 * an empty one only removes it. The kept copies are needed later, to take back exactly what was
 * added and to put obstacles onto a new grid.
 */
#include "engine/navigation/navigation.h"

#include <unordered_map>

#include "engine/base/static.h"
#include "engine/navigation/crowd.h"

namespace engine {
namespace {

using Floors = std::vector<std::pair<const Component*, FloorData>>;

struct State {
  Crowd crowd;
  Floors floors;
  std::unordered_map<const Component*, Footprint> obstacles;
  std::unordered_map<const Component*, FloorLink> links;
};
constinit Static<State> state;

FloorGrid& Grid() { return state->crowd.Paths().Grid(); }

// Starts from a copy of the first floor that has boxes and adds the boxes of the others. Cells of
// 0.2 and 0.1 give 0.1. Without floors the result has no boxes.
FloorData Joined(const Floors& floors) {
  FloorData joined;
  for (const auto& [owner, floor] : floors) {
    if (joined.boxes.empty()) {
      joined = floor;
      continue;
    }
    joined.boxes.insert(joined.boxes.end(), floor.boxes.begin(), floor.boxes.end());
    joined.cellSize = Min(joined.cellSize, floor.cellSize);
  }
  return joined;
}

}  // namespace

std::optional<Vec3> Navigation::NearestFloorPoint(Vec3 place, float radius, AreaMask mask, Obstacles obstacles) {
  const float rise = place.y - Grid().Height();
  if (std::abs(rise) > radius) return std::nullopt;
  // The floor cuts the sphere around the place in a circle: a radius of 5 and a rise of 3 leave a
  // reach of 4. The check before keeps the root's argument from going negative.
  const float reach = std::sqrt(radius * radius - rise * rise);
  const std::optional<Vec2> point = Grid().NearestOpen(OnGround(place), reach, mask, obstacles);
  if (!point) return std::nullopt;
  return AtHeight(*point, Grid().Height());
}

void Navigation::SetFloor(const Component& owner, std::optional<FloorData> floor) {
  // A copy, so that data which makes no grid leaves everything as it was.
  Floors floors = state->floors;
  std::erase_if(floors, [&](const auto& entry) { return entry.first == &owner; });
  if (floor) floors.emplace_back(&owner, std::move(*floor));
  // This may throw, so the kept list is replaced only after it.
  state->crowd.Paths().SetFloor(Joined(floors));
  state->floors = std::move(floors);
  // The new grid knows no obstacles, so each one is counted on it again.
  for (const auto& [obstacle, footprint] : state->obstacles) Grid().Block(footprint);
}

void Navigation::SetObstacle(const Component& owner, std::optional<Footprint> footprint) {
  // The new one first: cells that both cover never open, and the paths stay good when nothing has changed.
  if (footprint) Grid().Block(*footprint);
  // Unblocks with the kept footprint, so that each cell loses exactly the count it was given.
  if (const auto old = state->obstacles.extract(&owner)) Grid().Unblock(old.mapped());
  if (footprint) state->obstacles.emplace(&owner, *footprint);
}

void Navigation::SetLink(const Component& owner, std::optional<FloorLink> link) {
  // Links are found by value, so the kept copy is what must be handed back. If another component
  // added an equal link, that one remains.
  if (const auto old = state->links.extract(&owner)) state->crowd.Paths().RemoveLink(old.mapped());
  if (!link) return;
  state->crowd.Paths().AddLink(*link);
  state->links.emplace(&owner, *link);
}

Crowd& Navigation::Walkers() { return state->crowd; }

}  // namespace engine
