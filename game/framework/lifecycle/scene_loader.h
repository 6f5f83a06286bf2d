// The door for every scene change, and the tiers by which the game's subsystems order their start.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/scenes.h"

namespace Zorv::Lifecycle {

struct SceneLoadInfo {
  std::string fromScene;
  std::string toScene;
};

// An error in a handler of one of its events is logged, and the next handler is called.
class SceneLoader {
 public:
  using Operation = std::shared_ptr<engine::SceneOperation>;

  // Once a run, with its first valid scene. Each is followed by its twin below.
  static inline engine::StaticEvent<> EarlyLoadedFirstValidSceneAction;
  static inline engine::StaticEvent<> LoadedFirstValidSceneAction;
  static inline engine::StaticEvent<> LateLoadedFirstValidSceneAction;

  // With the first valid scene, and again when a game reset is complete: for whatever is rebuilt from saved values.
  static inline engine::StaticEvent<> EarlyLoadedFirstValidSceneOrResetGameCompleteAction;
  static inline engine::StaticEvent<> LoadedFirstValidSceneOrResetGameCompleteAction;
  static inline engine::StaticEvent<> LateLoadedFirstValidSceneOrResetGameCompleteAction;

  // With every valid scene, however it was loaded. Its objects are created, and none has started.
  static inline engine::StaticEvent<engine::Scene> EarlyLoadedSceneAction;
  static inline engine::StaticEvent<engine::Scene> LoadedSceneAction;
  static inline engine::StaticEvent<engine::Scene> LateLoadedSceneAction;
  static inline engine::StaticEvent<SceneLoadInfo> SceneLoadCompleteAction;

  // Once for each scene, when its end is asked for.
  static inline engine::StaticEvent<engine::Scene> PreUnloadSceneAction;

  // When a single-mode load is asked for.
  static inline engine::StaticEvent<SceneLoadInfo> SceneLoadStartAction;

  static bool HasLoadedValidScene();
  static bool IsSceneValid(const engine::Scene& scene);

  // All are requests, carried out at the end of the frame. LoadScene gives the handle of the scene still to come.
  static engine::Scene LoadScene(std::string_view name, engine::LoadMode mode = engine::LoadMode::Single);
  static engine::Scene LoadScene(int buildIndex, engine::LoadMode mode = engine::LoadMode::Single);
  static Operation LoadSceneAsync(std::string_view name, engine::LoadMode mode = engine::LoadMode::Single);
  static Operation LoadSceneAsync(int buildIndex, engine::LoadMode mode = engine::LoadMode::Single);
  static Operation UnloadSceneAsync(const engine::Scene& scene);
  static Operation UnloadSceneAsync(std::string_view name);
  static Operation UnloadSceneAsync(int buildIndex);

  // For code that unloads a scene by other means.
  static void OnBeforeSceneUnload(const engine::Scene& scene);

  static void Initialize();

 private:
  static void OnBeforeLoadSingleScene(std::string_view sceneToLoad);
  static void OnSceneLoaded(const engine::Scene& scene, engine::LoadMode mode);
  static void OnSceneUnloaded(const engine::Scene& scene);
  static void OnResetGameProcessComplete();
  static void RaiseStartTiers(bool isFirstScene);
};

}  // namespace Zorv::Lifecycle
