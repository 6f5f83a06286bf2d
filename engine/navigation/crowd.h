// The agents that share a floor, and who is near whom.
#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <vector>

#include "engine/navigation/agent.h"
#include "engine/navigation/planner.h"

namespace engine {

// Agents join and leave by themselves, and whoever owns them advances them.
class Crowd {
 public:
  explicit Crowd(const FloorData& floor = {}) : planner(floor) {}
  ~Crowd();

  Planner& Paths() { return planner; }

  // Visits those that were within the range when they began their present leg.
  template <class Visit>
  void ForEachNear(Vec2 point, float range, Visit visit) const {
    for (std::size_t block = 0; block < blocks.size(); ++block) {
      for (std::uint32_t near = blocks[block].Near(point, range); near != 0; near &= near - 1) {
        visit(*agents[block * kBlockSize + std::countr_zero(near)]);
      }
    }
  }

 private:
  friend class Agent;

  // For the hundred or so of a stage, testing all in bulk beats keeping them sorted into cells.
  static constexpr std::size_t kBlockSize = 32;
  struct Block {
    Block();
    std::uint32_t Near(Vec2 point, float range) const;  // A bit for each.

    std::array<float, kBlockSize> x;
    std::array<float, kBlockSize> y;
  };

  void Add(Agent& agent);
  void Remove(Agent& agent);
  void Note(const Agent& agent) { Note(agent.slot, agent.position); }
  void Note(std::size_t slot, Vec2 position) {
    blocks[slot / kBlockSize].x[slot % kBlockSize] = position.x;
    blocks[slot / kBlockSize].y[slot % kBlockSize] = position.y;
  }

  Planner planner;
  std::vector<Agent*> agents;
  std::vector<Block> blocks;
};

}  // namespace engine
