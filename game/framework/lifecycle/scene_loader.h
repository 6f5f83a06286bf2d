// The door for every scene change, and the tiers by which the game's subsystems order their start.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/base/static.h"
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
  static engine::Event<>& EarlyLoadedFirstValidSceneAction() { return state->earlyLoadedFirstValidSceneAction; }
  static engine::Event<>& LoadedFirstValidSceneAction() { return state->loadedFirstValidSceneAction; }
  static engine::Event<>& LateLoadedFirstValidSceneAction() { return state->lateLoadedFirstValidSceneAction; }

  // With the first valid scene, and again when a game reset is complete: for whatever is rebuilt from saved values.
  static engine::Event<>& EarlyLoadedFirstValidSceneOrResetGameCompleteAction() {
    return state->earlyLoadedFirstValidSceneOrResetGameCompleteAction;
  }
  static engine::Event<>& LoadedFirstValidSceneOrResetGameCompleteAction() {
    return state->loadedFirstValidSceneOrResetGameCompleteAction;
  }
  static engine::Event<>& LateLoadedFirstValidSceneOrResetGameCompleteAction() {
    return state->lateLoadedFirstValidSceneOrResetGameCompleteAction;
  }

  // With every valid scene, however it was loaded. Its objects are created, and none has started.
  static engine::Event<engine::Scene>& EarlyLoadedSceneAction() { return state->earlyLoadedSceneAction; }
  static engine::Event<engine::Scene>& LoadedSceneAction() { return state->loadedSceneAction; }
  static engine::Event<engine::Scene>& LateLoadedSceneAction() { return state->lateLoadedSceneAction; }
  static engine::Event<SceneLoadInfo>& SceneLoadCompleteAction() { return state->sceneLoadCompleteAction; }

  // Once for each scene, when its end is asked for.
  static engine::Event<engine::Scene>& PreUnloadSceneAction() { return state->preUnloadSceneAction; }

  // When a single-mode load is asked for.
  static engine::Event<SceneLoadInfo>& SceneLoadStartAction() { return state->sceneLoadStartAction; }

  static bool HasLoadedValidScene() { return state->hasLoadedValidScene; }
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

  struct State {
    bool hasLoadedValidScene = false;
    std::set<engine::Scene> scenesFlaggedPreDestroy;

    engine::Event<> earlyLoadedFirstValidSceneAction;
    engine::Event<> loadedFirstValidSceneAction;
    engine::Event<> lateLoadedFirstValidSceneAction;
    engine::Event<> earlyLoadedFirstValidSceneOrResetGameCompleteAction;
    engine::Event<> loadedFirstValidSceneOrResetGameCompleteAction;
    engine::Event<> lateLoadedFirstValidSceneOrResetGameCompleteAction;
    engine::Event<engine::Scene> earlyLoadedSceneAction;
    engine::Event<engine::Scene> loadedSceneAction;
    engine::Event<engine::Scene> lateLoadedSceneAction;
    engine::Event<SceneLoadInfo> sceneLoadCompleteAction;
    engine::Event<engine::Scene> preUnloadSceneAction;
    engine::Event<SceneLoadInfo> sceneLoadStartAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Lifecycle
