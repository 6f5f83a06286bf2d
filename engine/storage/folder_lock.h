// Keeps a second game out of a data folder, where the two would overwrite each other's saves.
#pragma once

#include <filesystem>

namespace engine {

// The system lets go of it however the process ends, so a lock is never stale.
class FolderLock {
 public:
  // Makes the folder if it is missing. One that is taken or can't be opened is a StorageError.
  explicit FolderLock(const std::filesystem::path& folder);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int descriptor = -1;
};

}  // namespace engine
