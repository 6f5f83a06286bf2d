// Loads assets by their path below the assets folder, without the file's ending: "Zorv/LoggerSettings".
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

// A ".txt" file.
class TextAsset : public Asset {
 public:
  std::string text;
};

// Each asset is read once a run. One that is missing, or of another class, is none; one with a flaw is an error.
class Resources {
 public:
  template <class T>
  static std::shared_ptr<T> Load(std::string_view path) {
    for (const std::shared_ptr<Asset>& asset : LoadEveryKind(path)) {
      if (auto wanted = std::dynamic_pointer_cast<T>(asset)) return wanted;
    }
    return nullptr;
  }

  // The assets of that class in a folder and below it, by path.
  template <class T>
  static std::vector<std::shared_ptr<T>> LoadAll(std::string_view folder) {
    std::vector<std::shared_ptr<T>> assets;
    for (const std::string& path : List(folder)) {
      if (auto asset = Load<T>(path)) assets.push_back(std::move(asset));
    }
    return assets;
  }

  // Files that differ only in their ending share a path.
  static std::vector<std::shared_ptr<Asset>> LoadEveryKind(std::string_view path);
  static std::vector<std::string> List(std::string_view folder);

  // Where a file lies, given with its ending; empty when there is none.
  static std::filesystem::path Locate(std::string_view file);
  // Files in this folder stand in for those of the game.
  static void Overlay(std::filesystem::path folder);
  // Where a tool puts a new asset: the folder that is searched first.
  static std::filesystem::path Folder();
};

// The file that a format is asked to read.
class AssetFile {
 public:
  AssetFile(std::string name, std::filesystem::path location, std::shared_ptr<Asset>& slot)
      : name(std::move(name)), location(std::move(location)), slot(slot) {}

  // Its path below the assets folder, with the ending.
  const std::string& Name() const { return name; }
  const std::filesystem::path& Location() const { return location; }
  std::string Contents() const;

  // Hands the asset out before it is complete, so that what it refers to may refer back to it.
  void Announce(std::shared_ptr<Asset> asset) const;

 private:
  std::string name;
  std::filesystem::path location;
  std::shared_ptr<Asset>& slot;
};

// Teaches Resources a kind of file:  static const AssetFormat svg(".svg", &ReadSprite);
struct AssetFormat {
  AssetFormat(std::string_view ending, std::shared_ptr<Asset> (*read)(const AssetFile& file));
};

}  // namespace engine
