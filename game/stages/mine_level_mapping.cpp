#include "game/stages/mine_level_mapping.h"

#include "engine/types/describe.h"

namespace Gameplay::Stages {

void MineLevelData::Describe(engine::TypeOf<MineLevelData>& type) {
  type.Field("validStageIds", &MineLevelData::validStageIds);
}

void MineLevelMapping::Describe(engine::TypeOf<MineLevelMapping>& type) {
  type.Base<engine::Asset>().Field("mineLevels", &MineLevelMapping::mineLevels);
}
static const engine::Registered<MineLevelMapping> registered;

}  // namespace Gameplay::Stages
