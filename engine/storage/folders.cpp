#include "engine/storage/folders.h"

#include "engine/base/errors.h"
#include "engine/storage/files.h"

namespace engine {

void Folders::Open(const std::filesystem::path& root) {
  state->root = std::filesystem::absolute(root);
  for (const auto& folder : {PersistentData(), ApplicationData(), DownloadCache()}) Files::MakeFolders(folder);
}

const std::filesystem::path& Folders::Root() {
  if (state->root.empty()) throw Error("The run has no folders: Folders::Open comes first.");
  return state->root;
}

void Folders::ClearDownloadCache() { Files::DeleteContents(DownloadCache()); }

}  // namespace engine
