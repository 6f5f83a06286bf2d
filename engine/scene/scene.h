// A handle to one load of a scene.
#pragma once

#include <compare>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

struct SceneData : std::enable_shared_from_this<SceneData> {
  std::string name;
  std::string path;
  int buildIndex = -1;
  bool isLoaded = false;
  std::unique_ptr<Object> trunk;  // None once it is unloaded.
};

// Each load gives a new identity. After its unload a handle is no longer valid, but still knows its name and index.
class Scene {
 public:
  Scene() = default;
  explicit Scene(SceneData* scene) : data(scene ? scene->shared_from_this() : nullptr) {}

  std::string Name() const { return data ? data->name : ""; }
  // "scenes/Boot.scene"
  std::string Path() const { return data ? data->path : ""; }
  // Its place in the scene list, or -1.
  int BuildIndex() const { return data ? data->buildIndex : -1; }
  // Loaded, or still to come.
  bool IsValid() const { return data && data->trunk; }
  bool IsLoaded() const { return data && data->isLoaded; }

  std::vector<Object*> Roots() const { return IsValid() ? data->trunk->Children() : std::vector<Object*>(); }
  // The first object of that name, at any depth.
  Object* Find(std::string_view name) const { return IsValid() ? data->trunk->FindBelow(name) : nullptr; }

  template <class T>
  T* Get(Include include = Include::ActiveOnly) const {
    const std::vector<T*> found = All<T>(include);
    return found.empty() ? nullptr : found.front();
  }
  template <class T>
  std::vector<T*> All(Include include = Include::ActiveOnly) const {
    return IsValid() ? data->trunk->AllBelow<T>(include) : std::vector<T*>();
  }

  bool operator==(const Scene&) const = default;
  auto operator<=>(const Scene&) const = default;

 private:
  friend class Object;
  friend class Scenes;
  Object& Trunk() const { return *data->trunk; }

  std::shared_ptr<SceneData> data;
};

}  // namespace engine
