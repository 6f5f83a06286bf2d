/*
 * Finds the stage for a position in a mine, starting both lists again when a position or mine runs
 * past their end.
 */
#include "game/stages/mine_level_mapping.h"

#include "engine/types/describe.h"

namespace Gameplay::Stages {

// An empty list is an error.
template <class T>
static const T& Cycled(const std::vector<T>& list, int place) {
  // With three entries, place 7 gives entry 1. For an empty list at(0) throws, which also avoids a
  // division by zero.
  return list.at(list.empty() ? 0 : place % std::ssize(list));
}

const std::string& MineLevelMapping::GetStageIdForMineLevel(int currentLevel, int currentMine) const {
  const MineLevelData& level = Cycled(mineLevels, currentLevel);
  // With a stageOrder of {2, 0}, mine 3 takes place 1, which holds 0, and so gets the first id.
  // The ids themselves aren't cycled: a place outside validStageIds throws.
  return level.validStageIds.at(Cycled(level.stageOrder, currentMine));
}

void MineLevelData::Describe(engine::TypeOf<MineLevelData>& type) {
  type.Field("validStageIds", &MineLevelData::validStageIds).Field("stageOrder", &MineLevelData::stageOrder);
}

void MineLevelMapping::Describe(engine::TypeOf<MineLevelMapping>& type) {
  type.Base<engine::Asset>().Field("mineLevels", &MineLevelMapping::mineLevels);
}
static const engine::Registered<MineLevelMapping> registered;

}  // namespace Gameplay::Stages
