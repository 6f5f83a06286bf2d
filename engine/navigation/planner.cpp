/*
 * Turns two points into a list of corners. Plan moves both ends onto open floor, tries the
 * straight line, and otherwise reads the way from a search that spreads from the goal, so that
 * many starts can share it. Changes to floor, links or obstacles only move the version on; the
 * next Plan notices and drops all searches.
 */
#include "engine/navigation/planner.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

constexpr float kAnywhere = std::numeric_limits<float>::infinity();
constexpr float kLinkReach = 1;              // How far from open floor a link may end.
constexpr std::size_t kKeptBytes = 2 << 20;  // By all searches together.

}  // namespace

void Planner::SetFloor(const FloorData& floor) {
  // Read before the grid is replaced, as the new one has its own count. With changes at 2 and the
  // old grid at 5 the version was 7, so changes becomes 8 and old paths don't pass for current.
  const int version = Version();
  grid = FloorGrid(floor);
  changes = version + 1;
}

void Planner::AddLink(const FloorLink& link) {
  links.push_back(link);
  ++changes;
}

void Planner::RemoveLink(const FloorLink& link) {
  const auto found = std::find(links.begin(), links.end(), link);
  if (found == links.end()) return;
  links.erase(found);
  ++changes;
}

void Planner::Plan(Vec2 from, Vec2 to, Path& path) {
  path.clear();
  ForgetIfChanged();
  const std::optional<Vec2> start = grid.NearestOpen(from, kAnywhere);
  std::optional<Vec2> end = grid.NearestOpen(to, kAnywhere);
  if (!start || !end) {
    // Without any floor the way leads straight to the target. With a floor that has no open cell,
    // the walker stays where it is.
    path.push_back({grid.HasFloor() ? from : to});
    return;
  }
  if (!grid.IsOpen(from)) path.push_back({*start});
  // With links about, even a clear line may be longer than a way through one, so the search must
  // decide.
  if (cellLinks.empty() && grid.IsClear(*start, *end)) {
    path.push_back({*end});
    return;
  }

  const int startCell = grid.CellAt(*start);
  GoalSearch* search = &SearchFor(grid.CellAt(*end));
  if (!search->Reach(startCell)) {
    // Links go both ways, so what the start's search reaches can also reach the start. This call
    // may drop the search found above, which is why the pointer is set anew below.
    const int nearest = SearchFor(startCell).JoinedCellNearest(to);
    end = grid.NearestIn(nearest, to);
    search = &SearchFor(nearest);
    search->Reach(startCell);
  }
  Follow(*search, *start, *end, path);
}

// The search joins the middles of cells. The true start and end take their place wherever the line stays clear.
void Planner::Follow(const GoalSearch& search, Vec2 start, Vec2 end, Path& path) const {
  Vec2 behind = start;
  PathCorner pending{grid.CenterOf(grid.CellAt(start))};
  const auto add = [&](PathCorner corner) {
    if (pending.byLink || corner.byLink || !grid.IsClear(behind, corner.point)) {
      path.push_back(pending);
      behind = pending.point;
    }
    pending = corner;
  };
  for (int cell = grid.CellAt(start), goal = grid.CellAt(end); cell != goal;) {
    const GoalSearch::Step step = search.Next(cell);
    cell = step.cell;
    add({grid.CenterOf(cell), step.byLink});
  }
  add({end});
  path.push_back(pending);
}

void Planner::ForgetIfChanged() {
  if (searchedVersion == Version()) return;
  searchedVersion = Version();
  // Searches look into cellLinks without owning it, so they must go before it is refilled.
  searches.clear();
  cellLinks.clear();
  for (const FloorLink& link : links) {
    const std::optional<Vec2> start = grid.NearestOpen(link.start, kLinkReach);
    const std::optional<Vec2> end = grid.NearestOpen(link.end, kLinkReach);
    // A link with an end too far from open floor is left out for now and tried again after the
    // next change.
    if (!start || !end) continue;
    cellLinks.push_back({grid.CellAt(*start), grid.CellAt(*end), link.cost});
    cellLinks.push_back({grid.CellAt(*end), grid.CellAt(*start), link.cost});
  }
}

GoalSearch& Planner::SearchFor(int goal) {
  auto found = searches.find(goal);
  if (found == searches.end()) {
    std::size_t bytes = 0;
    // Summed afresh, because kept searches grow whenever they are taken up again.
    for (const auto& [cell, kept] : searches) bytes += kept.search.Bytes();
    while (bytes >= kKeptBytes) {
      // Drops the search that has gone unused longest, until the rest hold less than 2 MiB.
      const auto oldest = std::ranges::min_element(searches, {}, [](const auto& kept) { return kept.second.lastUse; });
      bytes -= oldest->second.search.Bytes();
      searches.erase(oldest);
    }
    found = searches.emplace(goal, KeptSearch{GoalSearch(grid, cellLinks, goal)}).first;
  }
  found->second.lastUse = ++uses;
  return found->second.search;
}

}  // namespace engine
