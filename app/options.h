// The command line.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace app {

struct ScreenSize {
  int width = 0;
  int height = 0;
};

enum class Player { Nobody, Keen, Hoarder, Monkey };

struct Options {
  std::optional<double> minutes;
  std::filesystem::path data;     // Empty: the user's data folder.
  std::filesystem::path outside;  // Empty: "outside" in the data folder.
  std::optional<ScreenSize> size;
  std::string locale;  // Empty, like the device: as AppFacts has it.
  std::string device;
  std::optional<int> seed;
  std::filesystem::path picture;
  std::filesystem::path sound;
  std::filesystem::path script;
  std::string scene;  // Empty: the boot scene.
  std::string level;  // From the level editor, to be played in place of the player's stage.
  Player player = Player::Nobody;
  std::optional<double> pace;
  std::vector<std::string> ignored;  // By the keen player.
  bool log = false;
  bool help = false;

  std::filesystem::path DataFolder() const;
};

// Takes the arguments after the program's name. What can't be understood is an engine::Error.
Options ParseOptions(const std::vector<std::string>& arguments);

const char* Usage();

}  // namespace app
