/*
 * Keeps the agents' positions in blocks of 32, apart from the agents themselves, so that a search
 * by distance can test a whole block in one plain loop. An agent's slot is its index in the list
 * and also gives its place in the blocks, so the two must change together.
 */
#include "engine/navigation/crowd.h"

#include <limits>

namespace engine {
namespace {

// An infinite distance is below no range, so unused places never match.
constexpr float kNowhere = std::numeric_limits<float>::infinity();

// A table, since the compiler tests four places at once only without a shift in the loop.
constexpr auto kBits = [] {
  std::array<std::uint32_t, 32> bits{};
  for (std::size_t i = 0; i < bits.size(); ++i) bits[i] = 1u << i;
  return bits;
}();

}  // namespace

Crowd::~Crowd() {
  while (!agents.empty()) agents.back()->Leave();
}

void Crowd::Add(Agent& agent) {
  agent.slot = agents.size();
  agents.push_back(&agent);
  // The block has to exist before the position is noted in it.
  if (agents.size() > blocks.size() * kBlockSize) blocks.emplace_back();
  Note(agent);
}

// The last agent fills the gap, which keeps the slots dense. If the agent is itself the last, it
// is just rewritten and then cleared.
void Crowd::Remove(Agent& agent) {
  Agent& last = *agents.back();
  last.slot = agent.slot;
  agents[last.slot] = &last;
  Note(last);
  agents.pop_back();
  Note(agents.size(), {kNowhere, kNowhere});
}

Crowd::Block::Block() {
  x.fill(kNowhere);
  y.fill(kNowhere);
}

std::uint32_t Crowd::Block::Near(Vec2 point, float range) const {
  std::uint32_t near = 0;
  for (std::size_t i = 0; i < kBlockSize; ++i) {
    const float dx = x[i] - point.x;
    const float dy = y[i] - point.y;
    // Negating 1 sets every bit and negating 0 none, which selects the bit without a branch.
    near |= kBits[i] & -std::uint32_t(dx * dx + dy * dy < range * range);
  }
  return near;
}

}  // namespace engine
