/*
 * Settles the root folder of a run and makes three of the folders below it. Open has to store the
 * root before it asks for any place, since each is built from Root(), which throws while none is
 * set.
 */
#include "engine/storage/folders.h"

#include <cstdlib>

#include "engine/storage/files.h"
#include "engine/storage/storage_error.h"

namespace engine {

void Folders::Open(const std::filesystem::path& root) {
  // Made absolute, so that a later change of the working directory moves nothing.
  state->root = std::filesystem::absolute(root);
  for (const auto& folder : {PersistentData(), ApplicationData(), DownloadCache()}) {
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    if (failure) throw StorageError("The folder " + folder.string() + " can't be made: " + failure.message() + ".");
  }
}

const std::filesystem::path& Folders::Root() {
  if (state->root.empty()) throw Error("The run has no folders: Folders::Open comes first.");
  return state->root;
}

std::filesystem::path Folders::UsualRoot() {
  const char* dataHome = std::getenv("XDG_DATA_HOME");
  // A relative path is ignored: with "data" the choice falls to HOME.
  if (dataHome && *dataHome == '/') return std::filesystem::path(dataHome) / "lantern-hollow";
  const char* home = std::getenv("HOME");
  return home && *home ? std::filesystem::path(home) / ".local/share/lantern-hollow" : std::filesystem::path();
}

void Folders::ClearDownloadCache() { Files::DeleteContents(DownloadCache()); }

}  // namespace engine
