#include "game/framework/lifecycle/scene_loader.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/tier.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Lifecycle {
namespace {

using engine::LoadMode;
using engine::Scene;
using engine::Scenes;

struct State {
  bool hasLoadedValidScene = false;
  std::set<engine::Scene> scenesFlaggedPreDestroy;
};
constinit engine::Static<State> state;

}  // namespace

void SceneLoader::Initialize() {
  state->hasLoadedValidScene = false;
  Scenes::SceneLoaded() += &OnSceneLoaded;
  Scenes::SceneUnloaded() += &OnSceneUnloaded;
  ResetGameHandler::ResetGameProcessCompleteAction() += &OnResetGameProcessComplete;
}
static const engine::StartupHook hook(&SceneLoader::Initialize);

bool SceneLoader::IsSceneValid(const Scene& scene) {
  return !scene.Name().empty() || engine::Platform::Get<engine::AppFacts>().isEditor;
}

Scene SceneLoader::LoadScene(std::string_view name, LoadMode mode) {
  if (mode == LoadMode::Single) OnBeforeLoadSingleScene(name);
  return Scenes::Load(name, mode);
}

Scene SceneLoader::LoadScene(int buildIndex, LoadMode mode) {
  if (mode == LoadMode::Single) OnBeforeLoadSingleScene(Scenes::ByIndex(buildIndex).Name());
  return Scenes::Load(buildIndex, mode);
}

SceneLoader::Operation SceneLoader::LoadSceneAsync(std::string_view name, LoadMode mode) {
  if (mode == LoadMode::Single) OnBeforeLoadSingleScene(name);
  return Scenes::LoadAsync(name, mode);
}

SceneLoader::Operation SceneLoader::LoadSceneAsync(int buildIndex, LoadMode mode) {
  if (mode == LoadMode::Single) OnBeforeLoadSingleScene(Scenes::ByIndex(buildIndex).Name());
  return Scenes::LoadAsync(buildIndex, mode);
}

SceneLoader::Operation SceneLoader::UnloadSceneAsync(const Scene& scene) {
  OnBeforeSceneUnload(scene);
  return Scenes::Unload(scene);
}

SceneLoader::Operation SceneLoader::UnloadSceneAsync(std::string_view name) {
  return UnloadSceneAsync(Scenes::ByName(name));
}

SceneLoader::Operation SceneLoader::UnloadSceneAsync(int buildIndex) {
  return UnloadSceneAsync(Scenes::ByIndex(buildIndex));
}

void SceneLoader::OnBeforeSceneUnload(const Scene& scene) {
  if (!state->scenesFlaggedPreDestroy.insert(scene).second) return;
  RaiseTier("PreUnloadSceneAction (" + scene.Name() + ")", PreUnloadSceneAction(), scene);
}

void SceneLoader::OnBeforeLoadSingleScene(std::string_view sceneToLoad) {
  for (const Scene& scene : Scenes::Loaded()) OnBeforeSceneUnload(scene);
  const SceneLoadInfo info{Scenes::Active().Name(), std::string(sceneToLoad)};
  RaiseTier("SceneLoadStartAction (from " + info.fromScene + ")", SceneLoadStartAction(), info);
}

void SceneLoader::OnSceneLoaded(const Scene& scene, LoadMode /*mode*/) {
  if (!IsSceneValid(scene)) return;
  if (!std::exchange(state->hasLoadedValidScene, true)) RaiseStartTiers(true);
  const std::string which = " (" + scene.Name() + ")";
  RaiseTier("EarlyLoadedSceneAction" + which, EarlyLoadedSceneAction(), scene);
  RaiseTier("LoadedSceneAction" + which, LoadedSceneAction(), scene);
  RaiseTier("LateLoadedSceneAction" + which, LateLoadedSceneAction(), scene);
  RaiseTier("SceneLoadCompleteAction" + which, SceneLoadCompleteAction(), SceneLoadInfo{"AppStart", scene.Name()});
}

void SceneLoader::OnResetGameProcessComplete() { RaiseStartTiers(false); }

void SceneLoader::RaiseStartTiers(bool isFirstScene) {
  const auto raise = [&](const std::string& rank, const engine::Event<>& once, const engine::Event<>& orAfterReset) {
    if (isFirstScene) RaiseTier(rank + "LoadedFirstValidSceneAction", once);
    RaiseTier(rank + "LoadedFirstValidSceneOrResetGameCompleteAction", orAfterReset);
  };
  raise("Early", EarlyLoadedFirstValidSceneAction(), EarlyLoadedFirstValidSceneOrResetGameCompleteAction());
  raise("", LoadedFirstValidSceneAction(), LoadedFirstValidSceneOrResetGameCompleteAction());
  raise("Late", LateLoadedFirstValidSceneAction(), LateLoadedFirstValidSceneOrResetGameCompleteAction());
}

void SceneLoader::OnSceneUnloaded(const Scene& scene) {
  if (!HasLoadedValidScene()) return;
  const bool wasAnnounced = state->scenesFlaggedPreDestroy.erase(scene) > 0;
  if (wasAnnounced || !Debugging::EnvironmentDetection::IsDevelopment() || !PreUnloadSceneAction().HasHandlers())
    return;
  Timing::TimeCallbackHandler::CallbackNextFrame([name = scene.Name()] {
    NativeDialog::Dialog::OpenDialog(
        "Zorv Engine Scene Load Error",
        name +
            " scene was unloaded but SceneLoader couldn't perform pre unload logic. Either load/unload scenes through "
            "the SceneLoader or call SceneLoader -> OnBeforeUnloadScene() before unloading a scene",
        "OK");
  });
}

bool SceneLoader::HasLoadedValidScene() { return state->hasLoadedValidScene; }

}  // namespace Zorv::Lifecycle
