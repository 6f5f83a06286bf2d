/*
 * Hooks into the scene loader at startup and passes a scene's loading and coming unloading on to
 * the components in it that ask for them, found by interface and on inactive objects too.
 */
#include "game/ui/services/initialise_on_scene_load.h"

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Game::UI {

using engine::Include;
using Zorv::Lifecycle::SceneLoader;

void InitialiseOnSceneLoadHandler::Initialise() {
  SceneLoader::LoadedSceneAction().Resubscribe(&OnSceneLoaded);
  SceneLoader::PreUnloadSceneAction().Resubscribe(&OnSceneUnload);
}
static const engine::StartupHook hook(&InitialiseOnSceneLoadHandler::Initialise);

void InitialiseOnSceneLoadHandler::OnSceneLoaded(const engine::Scene& scene) {
  for (auto* component : scene.All<IInitialiseOnSceneLoad>(Include::Inactive)) component->InitialiseOnSceneLoad();
}

// Runs from the action before the unload, while the scene's components can still be found and
// called.
void InitialiseOnSceneLoadHandler::OnSceneUnload(const engine::Scene& scene) {
  for (auto* component : scene.All<IInitialiseOnSceneLoad>(Include::Inactive)) component->OnSceneUnload();
}

}  // namespace Game::UI
