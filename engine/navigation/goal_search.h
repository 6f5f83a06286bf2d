// The ways from anywhere to one goal, worked out as far as anybody has asked.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/navigation/floor_grid.h"

namespace engine {

// One direction of a link, between open cells.
struct CellLink {
  int from;
  int to;
  float cost;
};

// A lazy Theta* search that spreads from the goal and can be taken up again for another start. Each settled cell
// knows the next corner in plain sight, so its way is already smooth, and reading it costs a step for each corner.
class GoalSearch {
 public:
  struct Step {
    int cell;
    bool byLink;
  };

  // The grid and the links must stay as they are for as long as the search is used.
  GoalSearch(const FloorGrid& grid, std::span<const CellLink> links, int goal);

  // Searches on until the cell is settled; false when no way joins it to the goal.
  bool Reach(int cell);

  // The corner after a settled cell.
  Step Next(int cell) const { return {nodes[cell].next, nodes[cell].byLink}; }

  // Of all the cells that are joined to the goal, the one nearest to a point.
  int JoinedCellNearest(Vec2 point);

  // Of memory that it holds.
  std::size_t Bytes() const { return nodes.Bytes() + frontier.capacity() * sizeof(Candidate); }

 private:
  // All zeros until the search comes by.
  struct Node {
    float cost;
    std::int32_t next : 29;
    bool offered : 1;
    bool byLink : 1;
    bool settled : 1;
  };
  // A search sees little of the floor and many are kept, so room is made a few cells at a time.
  class Nodes {
   public:
    explicit Nodes(int count) : pages(count / kPageSize + 1) {}

    Node& operator[](unsigned cell) {
      std::unique_ptr<Page>& page = pages[cell / kPageSize];
      if (!page) {
        page = std::make_unique<Page>();
        ++pagesMade;
      }
      return (*page)[cell % kPageSize];
    }
    std::size_t Bytes() const { return pages.size() * sizeof(pages[0]) + pagesMade * sizeof(Page); }
    Node operator[](unsigned cell) const {
      const Page* page = pages[cell / kPageSize].get();
      return page ? (*page)[cell % kPageSize] : Node{};
    }

   private:
    static constexpr int kPageSize = 16;
    using Page = std::array<Node, kPageSize>;
    std::vector<std::unique_ptr<Page>> pages;
    std::size_t pagesMade = 0;
  };
  struct Candidate {
    float estimate;
    int cell;
    bool operator<(const Candidate& other) const { return estimate > other.estimate; }
  };

  void AimAt(Vec2 point);
  float Estimate(int cell, Vec2 center) const;
  float DistanceToLinks(Vec2 point) const;
  void SettleNext();
  void Offer(int cell, Vec2 center, Step next, float cost);
  template <class Visit>
  void ForEachNeighbour(int cell, Visit visit) const;

  const FloorGrid& grid;
  std::span<const CellLink> links;
  Nodes nodes;
  std::vector<Candidate> frontier;  // A heap.
  Vec2 aim;
  float aimToLinks = 0;
};

}  // namespace engine
