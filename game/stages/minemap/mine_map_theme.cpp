/*
 * Describes a map theme to the engine by its single field, the id.
 */
#include "game/stages/minemap/mine_map_theme.h"

#include "engine/types/describe.h"

namespace Gameplay::Stages {

void MineMapTheme::Describe(engine::TypeOf<MineMapTheme>& type) { type.Field("themeId", &MineMapTheme::themeId); }

}  // namespace Gameplay::Stages
