// The saves that the editor's screens list.
#pragma once

#include <string>
#include <vector>

#include "game/leveleditor/level/level_editor_save_manager.h"

namespace LevelEditor {

// Without their ending.
inline std::vector<std::string> SaveNames() {
  std::vector<std::string> names = LevelEditorSaveManager::SaveFiles();
  constexpr std::string_view kEnding = LevelEditorSaveManager::kFileExtension;
  for (std::string& name : names) name.resize(name.size() - kEnding.size());
  return names;
}

}  // namespace LevelEditor
