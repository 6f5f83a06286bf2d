// Finds components in the loaded scenes, those of inactive objects included.
#pragma once

#include <vector>

#include "engine/scene/scenes.h"

namespace Zorv::Lifecycle::SceneHelper {

inline engine::Scene PersistentScene() { return engine::Scenes::Persistent(); }
inline std::vector<engine::Scene> GetLoadedScenes() { return engine::Scenes::Loaded(); }

template <class T>
std::vector<T*> GetComponentsInScene(const engine::Scene& scene) {
  return scene.All<T>(engine::Include::Inactive);
}

// Of the active scene. Without one there are none, not even persistent ones.
template <class T>
std::vector<T*> GetComponentsInScene(bool includePersistentScene = false) {
  std::vector<T*> found = GetComponentsInScene<T>(engine::Scenes::Active());
  if (includePersistentScene && engine::Scenes::Active().IsValid()) {
    for (T* component : GetComponentsInScene<T>(PersistentScene())) found.push_back(component);
  }
  return found;
}

template <class T>
T* GetComponentInScene(const engine::Scene& scene) {
  return scene.Get<T>(engine::Include::Inactive);
}

template <class T>
T* GetComponentInScene(bool includePersistentScene = false) {
  if (!engine::Scenes::Active().IsValid()) return nullptr;
  T* found = GetComponentInScene<T>(engine::Scenes::Active());
  return found || !includePersistentScene ? found : GetComponentInScene<T>(PersistentScene());
}

// Without the persistent scene.
template <class T>
std::vector<T*> GetComponentsInAllScenes() {
  return engine::Scenes::All<T>(engine::Include::Inactive);
}

inline std::vector<engine::Component*> GetAllComponentsInScene(const engine::Scene& scene) {
  return GetComponentsInScene<engine::Component>(scene);
}
inline std::vector<engine::Component*> GetAllComponentsInActiveScene() {
  return GetAllComponentsInScene(engine::Scenes::Active());
}
inline std::vector<engine::Component*> GetAllComponentsInPersistentScene() {
  return GetAllComponentsInScene(PersistentScene());
}

}  // namespace Zorv::Lifecycle::SceneHelper
