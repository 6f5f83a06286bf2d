// The one floor of the run, on which all walkers walk.
#pragma once

#include <optional>

#include "engine/navigation/floor_data.h"
#include "engine/navigation/footprint.h"
#include "engine/navigation/path.h"

namespace engine {

class Component;
class Crowd;

// Floor, obstacle and link components build it, in any order. Where there is no floor at all, walkers go straight.
class Navigation {
 public:
  // The nearest point where a walker could stand, in the areas of the mask. An obstacle that asks for a place must
  // ignore obstacles, or it finds itself in its own way.
  static std::optional<Vec3> NearestFloorPoint(Vec3 place, float radius, AreaMask mask = kAllAreas,
                                               Obstacles obstacles = Obstacles::Avoid);

  // What a component contributes, in world space, until it says otherwise. Several floors make one: it has the
  // height and clearance of the first, and the finest of their cells.
  static void SetFloor(const Component& owner, std::optional<FloorData> floor);
  static void SetObstacle(const Component& owner, std::optional<Footprint> footprint);
  static void SetLink(const Component& owner, std::optional<FloorLink> link);

  static Crowd& Walkers();
};

}  // namespace engine
