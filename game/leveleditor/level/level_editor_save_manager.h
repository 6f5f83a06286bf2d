// The level files in the save folder, and the autosave of the drawing that is open.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/storage/files.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

// A save name is a file name without its ending. One that would lead out of the folder has no file and can't be
// written.
class LevelEditorSaveManager : public engine::Component {
 public:
  static constexpr const char* kFileExtension = ".txt";

  static LevelEditorSaveManager& Instance();

  // These need no editor.
  static std::string SaveDirectory();
  static bool IsValidName(std::string_view saveName) { return engine::Files::IsPlainName(saveName); }
  // With their ending, and without the autosave.
  static std::vector<std::string> SaveFiles();
  static bool GetFileExists(std::string_view saveName);
  static engine::DateTime GetFileTime(std::string_view saveName);
  // None when there is no such file. A damaged one is an error.
  static std::optional<LevelEditorLevelData> LoadData(std::string_view saveName);
  static void DeleteSave(std::string_view saveName);

  // The drawing that is open. When one of these fails, the log says why, and file and drawing stay as they were.
  bool Save(const std::string& saveName);
  bool Load(const std::string& saveName);
  // Of the last load that failed: the file holds more than a level can.
  bool WasTooLarge() const { return wasTooLarge; }
  void AutoSave();

  static void Describe(engine::TypeOf<LevelEditorSaveManager>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenFocusChanged(bool hasFocus) override;
  void WhenQuitting() override;
  void RestoreAutoSave();

  bool wasTooLarge = false;
  bool mayAutoSave = false;  // Not before the last autosave was read.
  float secondsToAutoSave = 0;
};

}  // namespace LevelEditor
