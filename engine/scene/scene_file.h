// Scenes and templates as files. assets/README.md describes the format.
#pragma once

#include <memory>

#include "engine/assets/asset.h"
#include "engine/json/json.h"
#include "engine/scene/object.h"

namespace engine {

class AssetFile;

// A ".template" file: a tree of objects that takes no steps and is there to be copied.
class Template : public Asset {
 public:
  Object& Root() const { return *trunk->Children().at(0); }

  static std::shared_ptr<Asset> Read(const AssetFile& file);

 private:
  std::unique_ptr<Object> trunk = Object::MakeTrunk(nullptr);
};

// A ".scene" file, from which each load builds new objects.
class SceneFile : public Asset {
 public:
  // The trunk must be off. A flaw is an error that names the file and the object.
  void BuildBelow(Object& trunk) const;

  static std::shared_ptr<Asset> Read(const AssetFile& file);

 private:
  std::string fileName;
  Json::List roots;
};

// One object with its children, written as in a scene file. For tests and tools: the game copies templates.
Object& BuildObject(const Json& description, Object* parent = nullptr);

}  // namespace engine
