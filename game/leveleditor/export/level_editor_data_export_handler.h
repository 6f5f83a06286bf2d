// Writes a drawn level as three sheets, from which a new stage gets its rows in the tables.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

class LevelEditorBaseDataExportHandler {
 public:
  virtual ~LevelEditorBaseDataExportHandler() = default;

  // "{0}_Products.csv"
  virtual std::string FileFormat() const = 0;
  virtual std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const = 0;

  // Replaces a sheet that is there. A stage id that can't name a file and fill a column is an error.
  void Export(const LevelEditorLevelData& level, const std::filesystem::path& folder, const std::string& stageId) const;
};

class LevelEditorProductStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::string FileFormat() const override { return "{0}_Products.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

class LevelEditorRewardStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::string FileFormat() const override { return "{0}_Rewards.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

class LevelEditorUnlockStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::string FileFormat() const override { return "{0}_Unlocks.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

namespace LevelEditorDataExportManager {

bool IsValidStageId(std::string_view stageId);
// All three sheets.
void Export(const LevelEditorLevelData& level, const std::filesystem::path& folder, const std::string& stageId);

}  // namespace LevelEditorDataExportManager

}  // namespace LevelEditor
