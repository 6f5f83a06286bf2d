#include "engine/assets/resources.h"

#include <algorithm>
#include <map>
#include <set>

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

struct State {
  // Assets that hold each other would outlive the run.
  ~State() {
    for (const auto& [key, file] : files) {
      if (file.asset && file.closesCircle) Empty(*file.asset);
    }
  }

  std::vector<fs::path> folders{fs::read_symlink("/proc/self/exe").parent_path() / "assets"};
  std::map<std::pair<std::string, Reader>, LoadedFile> files;
  // Only paths that have some, so that a path from outside leaves nothing behind.
  std::map<std::string, std::vector<std::shared_ptr<Asset>>, std::less<>> byPath;
};
constinit Static<State> state;

// A path may come from outside, such as from remote configuration.
bool StaysInside(const fs::path& path) {
  return path.is_relative() && std::ranges::none_of(path, [](const fs::path& step) { return step == ".."; });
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
  for (const fs::path& root : state->folders) {
    if (std::error_code ignored; fs::is_regular_file(root / file, ignored)) return root / file;
  }
  return {};
}

void Resources::Overlay(fs::path folder) { state->folders.insert(state->folders.begin(), std::move(folder)); }

fs::path Resources::Folder() { return state->folders.front(); }

std::string AssetFile::Contents() const { return Files::ReadText(location); }

void AssetFile::Announce(std::shared_ptr<Asset> asset) const {
  asset->SetName(location.stem());
  slot = std::move(asset);
}

AssetFormat::AssetFormat(std::string_view ending, Reader read) { Formats().emplace(ending, read); }

}  // namespace engine
