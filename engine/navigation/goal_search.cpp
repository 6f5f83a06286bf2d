/*
 * Spreads from the goal over open cells and links, noting for each cell its cost and the next
 * corner on the way to the goal. Offer puts cells on the frontier, and SettleNext takes the most
 * promising one off, makes its corner final and offers its neighbours. The frontier outlives each
 * request, so Reach for another start only aims it anew and goes on from there.
 */
#include "engine/navigation/goal_search.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

constexpr float kUnreached = std::numeric_limits<float>::infinity();

}  // namespace

GoalSearch::GoalSearch(const FloorGrid& grid, std::span<const CellLink> links, int goal)
    : grid(grid), links(links), nodes(grid.CellCount()) {
  // The goal is its own next corner at cost 0. With one candidate the order can't matter, so no
  // aim is needed yet.
  Offer(goal, grid.CenterOf(goal), {goal, false}, 0);
}

bool GoalSearch::Reach(int cell) {
  if (nodes[cell].settled) return true;
  AimAt(grid.CenterOf(cell));
  while (!nodes[cell].settled && !frontier.empty()) SettleNext();
  return nodes[cell].settled;
}

// Empties the frontier first, so that settled means joined and unsettled means cut off. The goal
// is settled by then, so there is a cell to return; of equally near ones the lowest number wins.
int GoalSearch::JoinedCellNearest(Vec2 point) {
  while (!frontier.empty()) SettleNext();
  int nearest = 0;
  float least = kUnreached;
  for (int cell = 0; cell < grid.CellCount(); ++cell) {
    if (!nodes[cell].settled || Distance(grid.CenterOf(cell), point) >= least) continue;
    least = Distance(grid.CenterOf(cell), point);
    nearest = cell;
  }
  return nearest;
}

// Costs count from the goal and stay valid, but estimates were made for the old aim, so they are
// renewed and the heap is rebuilt.
void GoalSearch::AimAt(Vec2 point) {
  aim = point;
  aimToLinks = DistanceToLinks(point);
  std::erase_if(frontier, [&](const Candidate& candidate) { return nodes[candidate.cell].settled; });
  for (Candidate& candidate : frontier) candidate.estimate = Estimate(candidate.cell, grid.CenterOf(candidate.cell));
  std::make_heap(frontier.begin(), frontier.end());
}

// Never too high: the rest is no shorter than the straight line, or than the walks to a link and from one.
float GoalSearch::Estimate(int cell, Vec2 center) const {
  // With a cost of 4, a straight line of 10, and walks of 2 to a link and 3 from one, the estimate
  // is 4 + 5 = 9.
  return nodes[cell].cost + std::min(Distance(center, aim), DistanceToLinks(center) + aimToLinks);
}

// Looking at one end is enough, because the planner enters each link in both directions. Without
// links the result is infinite and the straight line decides.
float GoalSearch::DistanceToLinks(Vec2 point) const {
  float least = kUnreached;
  for (const CellLink& link : links) least = std::min(least, Distance(grid.CenterOf(link.from), point));
  return least;
}

// The open cells around one, with the offsets to their middles; diagonally only where no corner is cut.
template <class Visit>
void GoalSearch::ForEachNeighbour(int cell, Visit visit) const {
  for (int y = -1; y <= 1; ++y) {
    const int inRow = cell + y * grid.Columns();
    if (!grid.IsOpen(inRow)) continue;
    for (int x = -1; x <= 1; ++x) {
      // A step up and to the right needs the cells above and to the right open as well. The rim is
      // closed, so no number here leaves the grid.
      if (inRow + x == cell || !grid.IsOpen(inRow + x) || !grid.IsOpen(cell + x)) continue;
      visit(inRow + x, Vec2{float(x), float(y)} * grid.CellSize());
    }
  }
}

void GoalSearch::SettleNext() {
  std::pop_heap(frontier.begin(), frontier.end());
  const int cell = frontier.back().cell;
  frontier.pop_back();
  Node& node = nodes[cell];
  // A better offer pushes a second candidate instead of moving the first, so a cell may come up
  // again after it has settled.
  if (node.settled) return;
  node.settled = true;

  // The corner was taken on trust from a neighbour. If it is out of sight, a neighbour is the corner.
  const Vec2 center = grid.CenterOf(cell);
  // A settled neighbour made the offer, so the loop finds at least one. Cells reached by link are
  // left out, as no line of sight joins them to their next cell.
  if (!node.byLink && !grid.IsClear(center, grid.CenterOf(node.next))) {
    node.cost = kUnreached;
    ForEachNeighbour(cell, [&](int neighbour, Vec2 offset) {
      const float cost = nodes[neighbour].cost + Length(offset);
      if (!nodes[neighbour].settled || cost >= node.cost) return;
      node.cost = cost;
      node.next = neighbour;
    });
  }

  // Neighbours aim straight at this cell's corner, not at the cell itself, which keeps ways
  // smooth. Behind a link the cell must be the corner, since walkers have to come exactly here to
  // cross.
  const int corner = node.byLink ? cell : node.next;
  const Vec2 cornerCenter = grid.CenterOf(corner);
  ForEachNeighbour(cell, [&](int neighbour, Vec2 offset) {
    if (nodes[neighbour].settled) return;
    Offer(neighbour, center + offset, {corner, false}, nodes[corner].cost + Distance(center + offset, cornerCenter));
  });
  for (const CellLink& link : links) {
    // The search runs backwards from the goal, so settling the far end of a link offers its near
    // end.
    if (link.to == cell) Offer(link.from, grid.CenterOf(link.from), {cell, true}, node.cost + link.cost);
  }
}

void GoalSearch::Offer(int cell, Vec2 center, Step next, float cost) {
  Node& node = nodes[cell];
  // Untouched nodes have a cost of 0, so only the offered flag tells them from cells that really
  // cost nothing.
  if (node.settled || (node.offered && cost >= node.cost - 1e-4f)) return;
  node = {.cost = cost, .next = next.cell, .offered = true, .byLink = next.byLink};
  frontier.push_back({Estimate(cell, center), cell});
  std::push_heap(frontier.begin(), frontier.end());
}

}  // namespace engine
