#include "app/first_scene.h"

#include "engine/base/errors.h"
#include "engine/loop/loop.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace app {

using engine::Scenes;

// The scene to go back to while a reset is under way.
static constinit engine::Static<std::string> wayBack;

void StartIn(const std::string& scene) {
  engine::Loop::Start({.firstScene = scene});
  if (Scenes::Loaded().empty()) throw engine::Error("The game has no scene to start in.");
  if (Scenes::Active().BuildIndex() >= 0) return;

  // No sooner: the boot scene leaves a timer behind that would lead away again.
  Zorv::Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += [scene] { *wayBack = scene; };
  Gameplay::Stages::StageManager::OnStageSceneLoaded() += [] {
    if (!wayBack->empty()) Zorv::Lifecycle::SceneLoader::LoadScene(std::exchange(*wayBack, {}));
  };
}

}  // namespace app
