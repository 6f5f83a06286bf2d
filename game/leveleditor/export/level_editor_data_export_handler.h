// Writes a drawn level as three sheets, from which a new stage gets its rows in the tables.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "game/leveleditor/level/level_editor_level_data.h"

namespace engine {
struct Type;
}

namespace LevelEditor {

class LevelEditorBaseDataExportHandler {
 public:
  virtual ~LevelEditorBaseDataExportHandler() = default;

  // The columns.
  virtual std::vector<std::string_view> Headers() const = 0;
  // "{0}_Products.csv"
  virtual std::string FileFormat() const = 0;
  virtual std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const = 0;

  // Replaces a sheet that is there. A stage id that can't name a file and fill a column is an error.
  void Export(const LevelEditorLevelData& level, const std::filesystem::path& folder, const std::string& stageId) const;

 protected:
  // A line for the headers and one for each row, with commas between the cells.
  template <class Row>
  std::string FormatData(const std::vector<Row>& rows) const;

 private:
  std::string FormatRowHeaders() const;
  std::string FormatRow(const engine::Type& type, const void* row) const;
};

class LevelEditorProductStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::vector<std::string_view> Headers() const override;
  std::string FileFormat() const override { return "{0}_Products.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

class LevelEditorRewardStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::vector<std::string_view> Headers() const override;
  std::string FileFormat() const override { return "{0}_Rewards.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

class LevelEditorUnlockStageExportHandler : public LevelEditorBaseDataExportHandler {
 public:
  std::vector<std::string_view> Headers() const override;
  std::string FileFormat() const override { return "{0}_Unlocks.csv"; }
  std::string CompileToExport(const std::string& stageId, const LevelEditorLevelData& level) const override;
};

namespace LevelEditorDataExportManager {

bool IsValidStageId(std::string_view stageId);
// Writes all three sheets.
void Export(const LevelEditorLevelData& level, const std::filesystem::path& folder, const std::string& stageId);

}  // namespace LevelEditorDataExportManager

}  // namespace LevelEditor
