#include "engine/assets/resources.h"

#include <sys/stat.h>

#include <map>
#include <optional>
#include <set>
#include <unordered_set>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/storage/files.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

using Reader = std::shared_ptr<Asset> (*)(const AssetFile&);

std::multimap<std::string_view, Reader>& Formats() {
  static std::multimap<std::string_view, Reader> formats;
  return formats;
}

struct LoadedFile {
  std::shared_ptr<Asset> asset;
  bool isBeingRead = false;
  bool closesCircle = false;  // Something that it refers to refers back to it.
};

// Drops what a data asset refers to.
void Empty(Asset& asset) {
  const Type* type = TypeRegistry::Find(typeid(asset));
  if (type && type->renew) type->renew(dynamic_cast<void*>(&asset));
}

// Every file below a folder, with its ending.
std::unordered_set<std::string> FilesBelow(const fs::path& folder) {
  std::unordered_set<std::string> files;
  if (!fs::is_directory(folder)) return files;
  const std::size_t start = folder.native().size() + 1;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.is_regular_file()) files.insert(entry.path().native().substr(start));
  }
  return files;
}

struct State {
  // Assets that hold each other would outlive the run.
  ~State() {
    for (const auto& [key, file] : files) {
      if (file.asset && file.closesCircle) Empty(*file.asset);
    }
  }

  // The last one is the game's own.
  std::vector<fs::path> folders{fs::read_symlink("/proc/self/exe").parent_path() / "assets"};
  // What the game's own folder holds: a start asks for ten thousand files, and nine of ten don't exist.
  std::optional<std::unordered_set<std::string>> ownFiles;
  std::map<std::pair<std::string, Reader>, LoadedFile> files;
  // Only paths that have some, so that a path from outside leaves nothing behind.
  std::map<std::string, std::vector<std::shared_ptr<Asset>>, std::less<>> byPath;
};
constinit Static<State> state;

// A path may come from outside, such as from remote configuration.
bool StaysInside(std::string_view path) {
  return !path.starts_with('/') && std::string("/").append(path).append("/").find("/../") == std::string::npos;
}

bool IsFile(const std::string& path) {
  struct stat status{};
  return stat(path.c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

bool IsOwnFile(const std::string& file) {
  if (!state->ownFiles) state->ownFiles = FilesBelow(state->folders.back());
  return state->ownFiles->contains(file);
}

std::shared_ptr<Asset> LoadFile(const std::string& name, Reader read) {
  if (const auto known = state->files.find({name, read}); known != state->files.end() && known->second.asset) {
    known->second.closesCircle |= known->second.isBeingRead;
    return known->second.asset;
  }
  const fs::path location = Resources::Locate(name);
  if (location.empty()) return nullptr;

  LoadedFile& loaded = state->files[{name, read}];
  const AssetFile file(name, location, loaded.asset);
  loaded.isBeingRead = true;
  try {
    file.Announce(read(file));
  } catch (const std::exception& error) {
    if (loaded.closesCircle) Empty(*loaded.asset);
    loaded = {};
    state->byPath.clear();  // It may have been listed when it was announced.
    throw Error(name + ": " + error.what());
  }
  loaded.isBeingRead = false;
  return loaded.asset;
}

std::shared_ptr<Asset> ReadText(const AssetFile& file) {
  auto asset = std::make_shared<TextAsset>();
  asset->text = file.Contents();
  return asset;
}
const AssetFormat textFormat(".txt", &ReadText);

}  // namespace

void Asset::Describe(TypeOf<Asset>& type) { type.Abstract(); }

std::vector<std::shared_ptr<Asset>> Resources::LoadEveryKind(std::string_view path) {
  if (const auto known = state->byPath.find(path); known != state->byPath.end()) return known->second;
  std::vector<std::shared_ptr<Asset>> assets;
  for (const auto& [ending, read] : Formats()) {
    if (auto asset = LoadFile(std::string(path).append(ending), read)) assets.push_back(std::move(asset));
  }
  if (!assets.empty()) state->byPath.emplace(path, assets);
  return assets;
}

std::vector<std::string> Resources::List(std::string_view folder) {
  std::set<std::string> paths;
  for (const fs::path& root : state->folders) {
    if (!StaysInside(folder) || !fs::is_directory(root / folder)) continue;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root / folder)) {
      if (entry.is_regular_file()) paths.insert(entry.path().lexically_relative(root).replace_extension());
    }
  }
  return {paths.begin(), paths.end()};
}

fs::path Resources::Locate(std::string_view file) {
  if (!StaysInside(file)) return {};
  const std::string name(file);
  for (const fs::path& root : state->folders) {
    const bool isThere = &root == &state->folders.back() ? IsOwnFile(name) : IsFile(root.native() + "/" + name);
    if (isThere) return root / name;
  }
  return {};
}

void Resources::Overlay(fs::path folder) { state->folders.insert(state->folders.begin(), std::move(folder)); }

fs::path Resources::Folder() {
  state->ownFiles.reset();  // Whoever asks is about to add one.
  return state->folders.front();
}

std::string AssetFile::Contents() const { return Files::ReadText(location); }

void AssetFile::Announce(std::shared_ptr<Asset> asset) const {
  asset->SetName(location.stem());
  slot = std::move(asset);
}

AssetFormat::AssetFormat(std::string_view ending, Reader read) { Formats().emplace(ending, read); }

}  // namespace engine
