// Turns a drawn level into the layout of the active scene, which is a stage's.
#pragma once

#include <optional>

#include "game/leveleditor/import/level_editor_level_data_import_override.h"
#include "game/leveleditor/import/level_editor_post_import_marker.h"

namespace LevelEditor {

// It makes what each placed object stands for, tells the stage's managers of it, and lays the floor. The level's middle
// comes to lie on the world's origin.
class LevelEditorSceneImportHandler {
 public:
  // The file of that name in the editor's save folder, or else the one that the game brings along.
  static std::optional<LevelEditorLevelData> LoadData(const std::string& saveName);
  // False for a level that isn't there.
  static bool Load(const std::string& saveName);
  // Objects of a type that the catalogue lacks are passed over.
  static void Load(const LevelEditorLevelData& level);

  // For a stage without rows in the tables. The object is a new one when none is given.
  static LevelEditorLevelDataImportOverride& InitialiseLevelImportOverride(const std::string& levelName,
                                                                           const LevelEditorLevelData& level,
                                                                           engine::Object* object = nullptr);

  // The middle of a cell on the stage.
  static engine::Vec3 GetPositionForCoord(LevelEditorCoordinate cell, const LevelEditorLevelData& level);
  // The object at that path of the active scene. What is missing is made.
  static engine::Object& GetParentFromRoot(const std::string& path);

 private:
  static std::vector<engine::Vec3> InitialiseWalls(const LevelEditorLevelData& level);
};

// The edge of a cell: 1 for a level that doesn't say.
float CellSizeOf(const LevelEditorLevelData& level);

}  // namespace LevelEditor
