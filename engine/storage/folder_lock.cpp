/*
 * Locks the data folder itself for as long as the object lives, so that a second game on it is
 * refused at once instead of waiting. The system releases the lock when the process dies, so a
 * crash leaves nothing to clean up.
 */
#include "engine/storage/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "engine/storage/storage_error.h"

namespace engine {

FolderLock::FolderLock(const std::filesystem::path& folder) {
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (descriptor < 0) {
    // If the folder couldn't be made, that reason explains more than the failed opening.
    if (!failure) failure = {errno, std::generic_category()};
    throw StorageError("The data folder " + folder.string() + " can't be opened: " + failure.message() + ".");
  }
  // A file system that knows no locks is no reason to refuse.
  if (flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  // The destructor doesn't run when the constructor throws, so the descriptor is closed here.
  close(descriptor);
  throw StorageError("The game is already running on the data folder " + folder.string() + ". Close that one first.");
}

FolderLock::~FolderLock() { close(descriptor); }

}  // namespace engine
