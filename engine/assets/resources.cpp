#include "engine/assets/resources.h"

#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

using Reader = std::shared_ptr<Asset> (*)(const AssetFile&);

std::multimap<std::string_view, Reader>& Formats() {
  static std::multimap<std::string_view, Reader> formats;
  return formats;
}

struct State {
  std::vector<fs::path> folders{fs::read_symlink("/proc/self/exe").parent_path() / "assets"};
  std::map<std::string, std::map<Reader, std::shared_ptr<Asset>>> loaded;
};
constinit Static<State> state;

// A path may come from outside, such as from remote configuration.
bool StaysInside(const fs::path& path) {
  return path.is_relative() && std::ranges::none_of(path, [](const fs::path& step) { return step == ".."; });
}

std::shared_ptr<Asset> LoadFile(const std::string& name, Reader read) {
  if (const auto known = state->loaded.find(name); known != state->loaded.end() && known->second[read]) {
    return known->second[read];
  }
  const fs::path location = Resources::Locate(name);
  if (location.empty()) return nullptr;

  std::shared_ptr<Asset>& slot = state->loaded[name][read];
  const AssetFile file(name, location, slot);
  try {
    file.Announce(read(file));
  } catch (const std::exception& error) {
    slot = nullptr;
    throw Error(name + ": " + error.what());
  }
  return slot;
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
  std::vector<std::shared_ptr<Asset>> assets;
  for (const auto& [ending, read] : Formats()) {
    if (auto asset = LoadFile(std::string(path).append(ending), read)) assets.push_back(std::move(asset));
  }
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

std::string AssetFile::Contents() const {
  const std::ifstream stream(location, std::ios::binary);
  if (!stream) throw Error("can't be opened");
  std::ostringstream contents;
  contents << stream.rdbuf();
  return contents.str();
}

void AssetFile::Announce(std::shared_ptr<Asset> asset) const {
  asset->SetName(location.stem());
  slot = std::move(asset);
}

AssetFormat::AssetFormat(std::string_view ending, Reader read) { Formats().emplace(ending, read); }

}  // namespace engine
