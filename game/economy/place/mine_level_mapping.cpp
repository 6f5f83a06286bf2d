/*
 * Turns a stage position and a mine number into a stage id, and an id back into a position. Each
 * position has its own list of ids, and an order of places in that list with one entry for each
 * mine. The lookups wrap position and mine round the lists they index, so deeper mines reuse the
 * same entries. GenerateStageOrder fills the order ahead of time; the lookups only read it.
 */
#include "game/economy/place/mine_level_mapping.h"

#include <algorithm>
#include <numeric>

#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Gameplay::Stages {

// An empty list is an error.
template <class T>
static const T& Cycled(const std::vector<T>& list, int place) {
  // The signed size keeps a negative place negative, so at() throws; an unsigned remainder would
  // quietly pick some other entry.
  return list.at(list.empty() ? 0 : place % std::ssize(list));
}

// With ids stage02 and stage03 and the order 0, 1, mine 3 takes place 3 % 2 = 1 and so stage03.
const std::string& MineLevelMapping::GetStageIdForMineLevel(int currentLevel, int currentMine) const {
  const MineLevelData& level = Cycled(mineLevels, currentLevel);
  return level.validStageIds.at(Cycled(level.stageOrder, currentMine));
}

int MineLevelMapping::GetMineLevelFromStageId(const std::string& stageId) const {
  for (int level = 0; level < MineLevelCount(); ++level) {
    if (std::ranges::count(mineLevels[level].validStageIds, stageId) > 0) return level;
  }
  return -1;
}

void MineLevelData::GenerateStageOrder(int iterationCount, int iterationsBeforeRandomisation) {
  stageOrder = {0};
  // A single id can't avoid following itself, and the swap below needs a second entry.
  if (validStageIds.size() < 2) return;
  stageOrder.clear();
  engine::RandomGenerator generator(engine::Time::UtcNow().Ticks());
  std::vector<int> round(validStageIds.size());
  std::iota(round.begin(), round.end(), 0);
  // The larger count wins: 40 and 1 make one ordered round and 39 shuffled ones, while 2 and 5
  // make five ordered rounds.
  for (int made = 0; made < std::max(iterationCount, iterationsBeforeRandomisation); ++made) {
    if (made >= iterationsBeforeRandomisation) {
      const int last = round.back();
      for (int left = static_cast<int>(round.size()); left > 1; --left)
        std::swap(round[left - 1], round[generator.Next(left)]);
      if (round[0] == last) std::swap(round[0], round[1]);
    }
    stageOrder.insert(stageOrder.end(), round.begin(), round.end());
  }
}

void MineLevelData::Describe(engine::TypeOf<MineLevelData>& type) {
  type.Field("validStageIds", &MineLevelData::validStageIds)
      .Field("stageOrder", &MineLevelData::stageOrder)
      .Field("useSequentially", &MineLevelData::useSequentially);
}

void MineLevelMapping::Describe(engine::TypeOf<MineLevelMapping>& type) {
  type.Base<engine::Asset>().Field("mineLevels", &MineLevelMapping::mineLevels);
}
static const engine::Registered<MineLevelMapping> registered;

}  // namespace Gameplay::Stages
