// The rows of a stage that was drawn and has none in the tables yet.
#pragma once

#include <vector>

#include "game/economy/data/stage_rows.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

struct RowsOfLevel {
  // Holds no rows.
  RowsOfLevel() = default;
  RowsOfLevel(const LevelEditorLevelData& level, const std::string& stageId);

  std::vector<Data::DataStageProduct> products;
  std::vector<Data::DataStageLevelReward> rewards;
  std::vector<Data::DataStageUnlock> unlocks;
};

}  // namespace LevelEditor
