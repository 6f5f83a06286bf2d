// The rows of a stage that was drawn and has none in the tables: its products, their stars, and its unlocks.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/economy/data/stage_rows.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

// It hands them to the economy when its stage wakes.
class LevelEditorLevelDataImportOverride : public engine::Component {
 public:
  void Setup(const LevelEditorLevelData& level, const std::string& stageId);

  const std::vector<Data::DataStageProduct>& ProductData() const { return productData; }
  const std::vector<Data::DataStageLevelReward>& LevelRewards() const { return levelRewards; }
  const std::vector<Data::DataStageUnlock>& UnlockData() const { return unlockData; }

  static void Describe(engine::TypeOf<LevelEditorLevelDataImportOverride>& type);

 private:
  void WhenCreated() override;

  void AddStation(const LevelEditorPlaceableData& station, int number, const std::string& stageId);
  void AddLevelRewards(const std::string& productId, int processors, const std::string& stageId);
  void AddUnlock(std::string_view upgradeId, int number, const std::string& stageId, const std::string& productId = "");

  std::vector<Data::DataStageProduct> productData;
  std::vector<Data::DataStageLevelReward> levelRewards;
  std::vector<Data::DataStageUnlock> unlockData;
};

}  // namespace LevelEditor
