/*
 * Splits the free cells of a rectangle into numbered regions once, then answers walking questions
 * by comparing region numbers. Links are not part of the regions: they are followed per starting
 * cell, and the result is kept for later questions from that cell.
 */
#include "game/leveleditor/grid/walkable_regions.h"

#include <array>
#include <vector>

namespace LevelEditor {

namespace {
// Region numbers start at 0, so -1 cannot be one.
constexpr int kUnfilled = -1;

std::array<LevelEditorCoordinate, 4> Neighbours(LevelEditorCoordinate cell) {
  return {{{cell.x + 1, cell.y}, {cell.x - 1, cell.y}, {cell.x, cell.y + 1}, {cell.x, cell.y - 1}}};
}
}  // namespace

WalkableRegions::WalkableRegions(LevelEditorCoordinate min, LevelEditorCoordinate max,
                                 const std::function<bool(LevelEditorCoordinate)>& isFree, Links links)
    : links(std::move(links)) {
  std::vector<LevelEditorCoordinate> free;
  for (LevelEditorCoordinate cell = min; cell.y <= max.y; ++cell.y) {
    for (cell.x = min.x; cell.x <= max.x; ++cell.x) {
      if (isFree(cell)) free.push_back(cell);
    }
  }
  regionOf.reserve(free.size());
  // All free cells must be entered before the first fill, which takes a missing cell for a blocked
  // one.
  for (const LevelEditorCoordinate cell : free) regionOf.emplace(cell, kUnfilled);

  int regions = 0;
  for (const LevelEditorCoordinate cell : free) {
    if (regionOf[cell] == kUnfilled) Fill(cell, regions++);
  }
}

void WalkableRegions::Fill(LevelEditorCoordinate start, int region) {
  std::vector<LevelEditorCoordinate> open{start};
  regionOf[start] = region;
  while (!open.empty()) {
    const LevelEditorCoordinate cell = open.back();
    open.pop_back();
    for (const LevelEditorCoordinate next : Neighbours(cell)) {
      const auto found = regionOf.find(next);
      if (found == regionOf.end() || found->second != kUnfilled) continue;
      // Marked when it is pushed, so no cell is put on the stack twice.
      found->second = region;
      open.push_back(next);
    }
  }
}

bool WalkableRegions::CanWalk(LevelEditorCoordinate from, LevelEditorCoordinate to) {
  const Reach& reach = ReachOf(from);
  const auto region = regionOf.find(to);
  // A blocked target counts only if it is the start itself or the end of a link that was reached;
  // standing next to it is not enough.
  return reach.cells.contains(to) || (region != regionOf.end() && reach.regions.contains(region->second));
}

const WalkableRegions::Reach& WalkableRegions::ReachOf(LevelEditorCoordinate from) {
  const auto [entry, isNew] = reachOf.try_emplace(from);
  Reach& reach = entry->second;
  if (!isNew) return reach;
  Enter(from, reach);
  // Links come in no particular order, and one may open the way to another that was already passed
  // over. Passes repeat until none adds anything, which must happen as regions and links are
  // finite.
  for (bool grows = true; grows;) {
    grows = false;
    for (const auto& [near, far] : links) {
      const auto region = regionOf.find(near);
      const bool isReached =
          reach.cells.contains(near) || (region != regionOf.end() && reach.regions.contains(region->second));
      if (isReached && Enter(far, reach)) grows = true;
    }
  }
  return reach;
}

// From a cell that is blocked itself the walk goes on to its free neighbours.
bool WalkableRegions::Enter(LevelEditorCoordinate cell, Reach& reach) const {
  if (const auto region = regionOf.find(cell); region != regionOf.end()) {
    // The result tells whether anything new was reached, which is what keeps the passes in
    // `ReachOf` going or ends them.
    return reach.regions.insert(region->second).second;
  }
  if (!reach.cells.insert(cell).second) return false;
  for (const LevelEditorCoordinate next : Neighbours(cell)) {
    if (const auto region = regionOf.find(next); region != regionOf.end()) reach.regions.insert(region->second);
  }
  return true;
}

}  // namespace LevelEditor
