// Draws the unique ids of placed objects: six digits and capital letters.
#pragma once

#include <string>

namespace LevelEditor {

class LevelEditorUniqueIdentifierManager {
 public:
  static constexpr int kIdLength = 6;

  // One that was neither drawn nor registered in this run.
  static std::string GetNewId();
  static std::string GenerateId();
  static void RegisterId(const std::string& id);
};

}  // namespace LevelEditor
