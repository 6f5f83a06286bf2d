/*
 * Finds a stage's entry by its id or its place in the list, and picks one of its scenes. The pick
 * comes from a generator seeded with the stage and the mine, so it can be repeated without being
 * saved.
 */
#include "game/economy/place/runtime_scene_mapping.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/draw/sprite.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Gameplay::Stages {

int RuntimeSceneMapping::GetSceneForStage(const std::string& stageId, int stageIndex, int mineIndex) const {
  const std::vector<int>& scenes = StageWithId(stageId).PossibleSceneIndexes;
  // Position 2 of mine 1 gives the seed 20 + 100 = 120. Changing this formula, or the order of a
  // stage's scenes, changes what existing players see on their current floor.
  engine::RandomGenerator generator(stageIndex * 10LL + mineIndex * 100LL);
  return scenes.at(generator.Next(static_cast<int>(scenes.size())));
}

const std::shared_ptr<engine::Sprite>& RuntimeSceneMapping::GetIconForStage(int stageIndex) const {
  return stageDatas.at(stageIndex).StageIcon;
}

const std::shared_ptr<engine::Sprite>& RuntimeSceneMapping::GetIconForStage(const std::string& stageId) const {
  return StageWithId(stageId).StageIcon;
}

// The first entry wins if an id is listed twice. The reference points into stageDatas, so it must
// not be kept across SetStageMapping.
const StageData& RuntimeSceneMapping::StageWithId(const std::string& stageId) const {
  const auto stage = std::ranges::find(stageDatas, stageId, &StageData::StageId);
  if (stage == stageDatas.end()) throw engine::Error("The stage " + stageId + " has no scenes.");
  return *stage;
}

void StageData::Describe(engine::TypeOf<StageData>& type) {
  type.Field("StageId", &StageData::StageId)
      .Field("PossibleSceneIndexes", &StageData::PossibleSceneIndexes)
      .Field("LocationNameId", &StageData::LocationNameId)
      .Field("StageIcon", &StageData::StageIcon);
}

void RuntimeSceneMapping::Describe(engine::TypeOf<RuntimeSceneMapping>& type) {
  type.Base<engine::Asset>().Field("stageDatas", &RuntimeSceneMapping::stageDatas);
}
static const engine::Registered<RuntimeSceneMapping> registered;

}  // namespace Gameplay::Stages
