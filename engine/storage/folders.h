// Where a run keeps its files.
#pragma once

#include <filesystem>

#include "engine/base/static.h"

namespace engine {

// All places lie under one root, and none inside another. Asking for one before Open is an error.
class Folders {
 public:
  // Comes first in a run, and makes the folders that are missing.
  static void Open(const std::filesystem::path& root);

  static const std::filesystem::path& Root();
  // The root of whoever names none. Empty for an account without a home.
  static std::filesystem::path UsualRoot();
  // The game's own files; a reset deletes its contents.
  static std::filesystem::path PersistentData() { return Root() / "files"; }
  // Ends in "Assets": the game cuts those six letters off to find the root.
  static std::filesystem::path ApplicationData() { return Root() / "Assets"; }
  static std::filesystem::path DownloadCache() { return Root() / "cache"; }
  static std::filesystem::path PreferencesFile() { return Root() / "preferences.sqlite"; }
  static std::filesystem::path SealingKeyFile() { return Root() / "keys" / "sealing.key"; }

  static void ClearDownloadCache();

 private:
  struct State {
    std::filesystem::path root;
  };
  static inline constinit Static<State> state;
};

}  // namespace engine
