/*
 * Picks the scene that shows a stage from the list kept for its id. The choice is drawn from a
 * generator seeded by the two indexes, so nothing has to be saved to get the same scene again.
 */
#include "game/stages/runtime_scene_mapping.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Gameplay::Stages {

int RuntimeSceneMapping::GetSceneForStage(const std::string& stageId, int stageIndex, int mineIndex) const {
  const auto stage = std::ranges::find(stageDatas, stageId, &StageData::StageId);
  if (stage == stageDatas.end()) throw engine::Error("The stage " + stageId + " has no scenes.");
  // Seeded anew on each call: stage 3 of mine 2 gives 3 * 10 + 2 * 100 = 230. The LL keeps large
  // indexes from overflowing an int.
  engine::RandomGenerator generator(stageIndex * 10LL + mineIndex * 100LL);
  return stage->PossibleSceneIndexes.at(generator.Next(static_cast<int>(stage->PossibleSceneIndexes.size())));
}

void StageData::Describe(engine::TypeOf<StageData>& type) {
  type.Field("StageId", &StageData::StageId).Field("PossibleSceneIndexes", &StageData::PossibleSceneIndexes);
}

void RuntimeSceneMapping::Describe(engine::TypeOf<RuntimeSceneMapping>& type) {
  type.Base<engine::Asset>().Field("stageDatas", &RuntimeSceneMapping::stageDatas);
}
static const engine::Registered<RuntimeSceneMapping> registered;

}  // namespace Gameplay::Stages
