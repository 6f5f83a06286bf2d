// Brings the rows of a drawn stage to the economy.
#pragma once

#include "engine/scene/component.h"
#include "game/leveleditor/export/rows_of_level.h"

namespace LevelEditor {

// It hands them over when its stage wakes.
class LevelEditorLevelDataImportOverride : public engine::Component {
 public:
  void Setup(const LevelEditorLevelData& level, const std::string& stageId) { rows = RowsOfLevel(level, stageId); }

  static void Describe(engine::TypeOf<LevelEditorLevelDataImportOverride>& type);

 private:
  void WhenCreated() override;

  RowsOfLevel rows;
};

}  // namespace LevelEditor
