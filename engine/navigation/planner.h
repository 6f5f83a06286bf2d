// Finds smooth paths over a floor grid.
#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/navigation/floor_grid.h"
#include "engine/navigation/goal_search.h"
#include "engine/navigation/path.h"

namespace engine {

// A stage has few places that everybody walks to, so the search for a goal is kept until the floor changes:
// most plans only read it.
class Planner {
 public:
  explicit Planner(const FloorData& floor = {}) : grid(floor) {}
  Planner(const Planner&) = delete;
  Planner& operator=(const Planner&) = delete;

  // Another floor, without obstacles. The links stay.
  void SetFloor(const FloorData& floor);
  FloorGrid& Grid() { return grid; }
  const FloorGrid& Grid() const { return grid; }

  void AddLink(const FloorLink& link);
  void RemoveLink(const FloorLink& link);

  // Changes whenever a path made earlier may no longer be the right one.
  int Version() const { return changes + grid.Version(); }

  // Fills the path, which is never left empty. From off the floor it first leads onto it; where the target can't
  // be reached it ends as near as one can get.
  void Plan(Vec2 from, Vec2 to, Path& path);

 private:
  struct KeptSearch {
    GoalSearch search;
    std::uint64_t lastUse = 0;
  };

  void ForgetIfChanged();
  GoalSearch& SearchFor(int goal);
  void Follow(const GoalSearch& search, Vec2 start, Vec2 end, Path& path) const;

  FloorGrid grid;
  std::vector<FloorLink> links;
  int changes = 0;

  int searchedVersion = 0;
  std::vector<CellLink> cellLinks;
  std::unordered_map<int, KeptSearch> searches;
  std::uint64_t uses = 0;
};

}  // namespace engine
