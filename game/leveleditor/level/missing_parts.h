// What a drawn level lacks before it can be played: the editor's hints and whoever tries the level out ask here.
#pragma once

#include <vector>

#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

enum class LevelPart { Counter, Station, CustomerSpawn, StaffSpawn, OwnProducts };

// In the order in which one draws a stage. The stations' products are looked at once all else is there.
std::vector<LevelPart> FindMissingParts(const LevelEditorLevelData& level);

}  // namespace LevelEditor
