#include "game/framework/lifecycle/reset_game_handler.h"

#include "engine/base/static.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/tier.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Lifecycle {
namespace {

struct State {
  bool resetProcessActive = false;
  int resetGameSceneIndex = 0;
};
constinit engine::Static<State> state;

}  // namespace

void ResetGameHandler::ResetGame(const std::optional<ResetGameOptions>& options, engine::Action<> onComplete,
                                 engine::Action<> onPreLoadFirstScene) {
  state->resetProcessActive = true;
  const bool showsLoadingScreen = options && options->displayLoadingDuration > 0;
  RaiseTier("ResetGameCalledAction", ResetGameCalledAction());

  const auto reset = [=] {
    SceneLoader::LoadedSceneAction() += showsLoadingScreen ? &OnResetSceneLoaded<true> : &OnResetSceneLoaded<false>;
    onPreLoadFirstScene();
    SceneLoader::LoadScene(ResetGameSceneIndex());
    onComplete();
  };
  if (!showsLoadingScreen) return reset();
  UI::LoadingScreenController::Display(true, typeid(ResetGameHandler), options->displayLoadingMessage.value_or(""));
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(options->displayLoadingDuration, reset);
}

template <bool HidesLoadingScreen>
void ResetGameHandler::OnResetSceneLoaded() {
  if (HidesLoadingScreen) UI::LoadingScreenController::Display(false, typeid(ResetGameHandler));
  SceneLoader::LoadedSceneAction() -= &OnResetSceneLoaded<HidesLoadingScreen>;
  state->resetProcessActive = false;
  RaiseTier("ResetGameProcessCompleteAction", ResetGameProcessCompleteAction());
}

void ResetGameHandler::SetResetGameSceneIndex(int sceneIndex) { state->resetGameSceneIndex = sceneIndex; }

int ResetGameHandler::ResetGameSceneIndex() { return state->resetGameSceneIndex; }

bool ResetGameHandler::ResetProcessActive() { return state->resetProcessActive; }

}  // namespace Zorv::Lifecycle
