// Plays a drawn level in place of the player's stage, for whoever drew it.
#pragma once

#include <string>

namespace LevelEditor {

// It has no rows in the tables, so it brings those that follow from the drawing.
class LevelTrial {
 public:
  // Before the game starts. A level that isn't there, or that nobody could play, is an error.
  static void Begin(const std::string& levelName);
  static const std::string& LevelName();
};

}  // namespace LevelEditor
