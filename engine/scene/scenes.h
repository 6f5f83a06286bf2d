// Loads, unloads and lists scenes.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/scene.h"

namespace engine {

enum class LoadMode { Single, Additive };

// A load or an unload under way.
struct SceneOperation {
  float progress = 0;
  bool isDone = false;
  // While this is false a load stops at 0.9 and lets later requests pass. Dropping the operation drops that load.
  bool mayActivate = true;
};

// Scenes are the files "scenes/NAME.scene", and "scenes/SceneList" numbers them. Every load and unload is a request,
// carried out at the end of the frame, first in, first out. One for a scene that isn't there logs an error and gives
// none.
class Scenes {
 public:
  // These give the handle of the scene still to come.
  static Scene Load(std::string_view name, LoadMode mode = LoadMode::Single);
  static Scene Load(int buildIndex, LoadMode mode = LoadMode::Single);
  static std::shared_ptr<SceneOperation> LoadAsync(std::string_view name, LoadMode mode = LoadMode::Single);
  static std::shared_ptr<SceneOperation> LoadAsync(int buildIndex, LoadMode mode = LoadMode::Single);
  static std::shared_ptr<SceneOperation> Unload(const Scene& scene);

  // In the order of loading, without the persistent scene.
  static std::vector<Scene> Loaded();
  // Among the loaded ones; not valid when there is none.
  static Scene ByName(std::string_view name);
  static Scene ByIndex(int buildIndex);
  // -1 for a path that the scene list doesn't have.
  static int IndexOfPath(std::string_view path);

  static Scene Active();
  static void SetActive(const Scene& scene);
  static Scene Persistent();

  // In all loaded scenes, without the persistent one.
  template <class T>
  static std::vector<T*> All(Include include = Include::ActiveOnly) {
    std::vector<T*> found;
    for (const Scene& scene : Loaded()) {
      for (T* component : scene.All<T>(include)) found.push_back(component);
    }
    return found;
  }
  template <class T>
  static T* Get(Include include = Include::ActiveOnly) {
    for (const Scene& scene : Loaded()) {
      if (T* component = scene.Get<T>(include)) return component;
    }
    return nullptr;
  }

  // Its objects are created and enabled; none has started.
  static Event<Scene, LoadMode>& SceneLoaded();
  // Its objects are gone. In a single load this comes before any object of the new scene is created.
  static Event<Scene>& SceneUnloaded();

  // For the loop.
  static void CarryOutRequests();

 private:
  friend class Object;
  struct Request;
  struct State;

  static Scene HomeOfNewObjects();
  static Request RequestLoad(std::string_view name, LoadMode mode);
  static void CarryOutLoad(const Scene& scene, LoadMode mode);
  static void CarryOutUnload(const std::vector<Scene>& scenes);
  static Scene NewScene(std::string name);

  static Static<State> state;
};

}  // namespace engine
