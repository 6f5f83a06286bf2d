/*
 * Converts between world positions and cells, counts the flags on cells, keeps links, and searches
 * for paths and free cells. Walking questions are answered from `regions`, which `GetTraversable`
 * builds when it is missing, out of the flags, the links and the drawn extent. Changes to flags or
 * links drop it here. The extent also takes in placed objects, whose changes arrive only through
 * `ForgetExtent`.
 */
#include "game/leveleditor/grid/level_editor_grid_manager.h"

#include <algorithm>
#include <cmath>
#include <unordered_set>

#include "engine/types/describe.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

using Cell = LevelEditorCoordinate;

namespace {
// The cell along one axis; of two that are equally near, the even one.
int NearestIndex(float offset, float cellSize, int count) {
  // Half a cell is taken off so that the middles of cells fall on whole numbers. Ties go to even
  // in the default rounding mode: with cells of 1, an offset of 1 gives 0.5 and index 0, while an
  // offset of 2 gives 1.5 and index 2.
  const double nearest = std::nearbyint(static_cast<double>((offset - cellSize / 2) / cellSize));
  // Clamped before the cast, since converting a double beyond the range of int is undefined. With
  // a count of 0 the inner `max` keeps the limits in order and the index is 0.
  return static_cast<int>(std::clamp<double>(nearest, 0, std::max(0, count - 1)));
}
}  // namespace

LevelEditorGridManager& LevelEditorGridManager::Instance() { return OneInScene<LevelEditorGridManager>(); }

bool LevelEditorGridManager::Contains(Cell cell) const {
  return cell.x >= 0 && cell.x < totalColumns && cell.y >= 0 && cell.y < totalRows;
}

engine::Vec3 LevelEditorGridManager::GetPositionForCoordinate(Cell cell) const {
  // The cell is not checked against the grid, so one outside it gets a position too.
  const engine::Vec2 middle = cell.AsVector() * gridSize + engine::Vec2::One() * HalfGridSize();
  return startAnchor + engine::Vec3{middle.x, 0, middle.y};
}

Cell LevelEditorGridManager::GetNearestCoordinate(engine::Vec3 position) const {
  const engine::Vec3 offset = position - startAnchor;
  return {NearestIndex(offset.x, gridSize, totalColumns), NearestIndex(offset.z, gridSize, totalRows)};
}

engine::Vec3 LevelEditorGridManager::SnapPositionToCoordinate(engine::Vec3 position) const {
  return GetPositionForCoordinate(GetNearestCoordinate(position));
}

void LevelEditorGridManager::RegisterStateFlag(Cell cell, LevelEditorGridState state) {
  if (state == LevelEditorGridState::Clear) return;
  Flags& flags = stateLookup[cell];
  ++(state == LevelEditorGridState::Blocked ? flags.blocked : flags.reserved);
  // A reservation does not stop walking, but it can widen the extent, so both kinds of flag drop
  // the regions.
  regions.reset();
}

void LevelEditorGridManager::UnregisterStateFlag(Cell cell, LevelEditorGridState state) {
  const auto entry = stateLookup.find(cell);
  if (state == LevelEditorGridState::Clear || entry == stateLookup.end()) return;
  int& count = state == LevelEditorGridState::Blocked ? entry->second.blocked : entry->second.reserved;
  // Stops at zero, so taking back a flag that was never set cannot cancel a later one.
  count = std::max(0, count - 1);
  // An entry must not outlive its last flag: `GetGridSlotClear` and `UsedCoordinates` take its
  // mere presence as a sign that the cell is flagged.
  if (entry->second.blocked + entry->second.reserved == 0) stateLookup.erase(entry);
  regions.reset();
}

bool LevelEditorGridManager::GetGridSlotClear(Cell cell, bool checkValidation) const {
  const auto entry = stateLookup.find(cell);
  // An entry has at least one flag, so with `checkValidation` its presence settles the answer.
  // Cells outside the grid count as clear when they have no flag.
  return entry == stateLookup.end() || (!checkValidation && entry->second.blocked == 0);
}

bool LevelEditorGridManager::IsReserved(Cell cell) const {
  const auto entry = stateLookup.find(cell);
  return entry != stateLookup.end() && entry->second.reserved > 0;
}

std::vector<Cell> LevelEditorGridManager::UsedCoordinates() const {
  std::vector<Cell> used;
  used.reserve(stateLookup.size());
  for (const auto& [cell, flags] : stateLookup) used.push_back(cell);
  return used;
}

void LevelEditorGridManager::LinkCoordinates(Cell from, Cell to) {
  // Each direction is stored on its own. If (1,1) already leads to (8,8), linking it with (5,1)
  // changes nothing for (1,1), but still stores the way from (5,1) to (1,1).
  gridLinks.try_emplace(from, to);
  gridLinks.try_emplace(to, from);
  regions.reset();
}

void LevelEditorGridManager::RemoveLink(Cell from, Cell to) {
  // Erases by starting cell only; a link from a third cell to one of these two stays.
  gridLinks.erase(from);
  gridLinks.erase(to);
  regions.reset();
}

void LevelEditorGridManager::ClearGrid() {
  stateLookup.clear();
  gridLinks.clear();
  regions.reset();
}

void LevelEditorGridManager::DetermineBounds() {
  std::vector<Cell> used = UsedCoordinates();
  std::ranges::copy(LevelEditorPlaceableObjectManager::Instance().UsedCoordinates(), std::back_inserter(used));
  if (used.empty()) {
    min = max = {};
    return;
  }
  const auto [left, right] = std::ranges::minmax(used, {}, &Cell::x);
  const auto [near, far] = std::ranges::minmax(used, {}, &Cell::y);
  // The margin may reach beyond the grid, even to negative cells; `GetTraversable` cuts it back.
  min = {left.x - 1, near.y - 1};
  max = {right.x + 1, far.y + 1};
}

engine::Vec3 LevelEditorGridManager::GetMinBound() {
  DetermineBounds();
  return {gridSize * static_cast<float>(min.x), -HalfGridSize(), gridSize * static_cast<float>(min.y) + HalfGridSize()};
}

engine::Vec3 LevelEditorGridManager::GetMaxBound() {
  DetermineBounds();
  // With flags on (2,3) and (5,7), `max` is (6,8), which for cells of 1 gives x 7 and z 8.5.
  return {gridSize * static_cast<float>(max.x + 1), HalfGridSize(),
          gridSize * static_cast<float>(max.y) + HalfGridSize()};
}

bool LevelEditorGridManager::GetTraversable(Cell from, Cell to) {
  if (!regions) {
    DetermineBounds();
    // Without this cut, cells beyond the grid would pass as free and open a way round its border.
    const Cell first{std::max(min.x, 0), std::max(min.y, 0)};
    const Cell last{std::min(max.x, totalColumns - 1), std::min(max.y, totalRows - 1)};
    // The regions get their own copy of the links and ask about each cell only while being built,
    // hence the resets on every change.
    regions = std::make_unique<WalkableRegions>(
        first, last, [this](Cell cell) { return GetGridSlotClear(cell, false); }, gridLinks);
  }
  return regions->CanWalk(from, to);
}

std::optional<Cell> LevelEditorGridManager::GetNearestFreeCoordinate(Cell cell) const {
  TraversalQueue queue;
  // The powers play no part here, as `Dequeue` goes by arrival: the search spreads in rings, and a
  // diagonal step counts as one.
  queue.Enqueue({cell, 2});
  std::unordered_set<Cell> visited;
  while (!queue.IsEmpty()) {
    const Cell next = queue.Dequeue().coordinate;
    if (GetGridSlotClear(next, false)) return next;
    for (const Cell neighbour : GetSurroundingCoordinates(next, true)) {
      if (visited.insert(neighbour).second) queue.Enqueue({neighbour, 1});
    }
  }
  return std::nullopt;
}

std::optional<Cell> LevelEditorGridManager::GetNearestFreeCoordinate(engine::Vec3 position) const {
  return GetNearestFreeCoordinate(GetNearestCoordinate(position));
}

// The order decides which of two equally near cells a search finds.
std::vector<Cell> LevelEditorGridManager::GetSurroundingCoordinates(Cell from, bool includeCorners) const {
  std::vector<Cell> surrounding;
  // First the cell's own row, then the row of greater y, then that of lesser y. In the latter two
  // the corners come before the middle.
  for (const int dy : {0, 1, -1}) {
    for (const int dx : {1, -1, 0}) {
      const Cell cell = from + Cell{dx, dy};
      const bool isCorner = dx != 0 && dy != 0;
      if (cell != from && (includeCorners || !isCorner) && Contains(cell)) surrounding.push_back(cell);
    }
  }
  return surrounding;
}

// Only the layout of the grid is described; flags, links and bounds are working state.
void LevelEditorGridManager::Describe(engine::TypeOf<LevelEditorGridManager>& type) {
  type.Base<engine::Component>()
      .Field("gridSize", &LevelEditorGridManager::gridSize)
      .Field("startAnchor", &LevelEditorGridManager::startAnchor)
      .Field("totalColumns", &LevelEditorGridManager::totalColumns)
      .Field("totalRows", &LevelEditorGridManager::totalRows);
}
static const engine::Registered<LevelEditorGridManager> registered;

}  // namespace LevelEditor
