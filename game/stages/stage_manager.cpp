#include "game/stages/stage_manager.h"

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/stages/mine_level_mapping.h"
#include "game/stages/runtime_scene_mapping.h"

namespace Gameplay::Stages {

using Zorv::Lifecycle::SceneLoader;

constexpr int kBootScene = 0;
constexpr int kInterfaceScene = 1;
constexpr int kFirstStageScene = 3;
constexpr float kBootSceneSeconds = 1;

struct StageManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> currentStage;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> lastLoadedStage;
  bool hasOpenedOnNewStage = false;
  bool isSessionFirstLoad = true;
  engine::Event<> onStageChanged;
  engine::Event<> onReloadGame;
  engine::Event<> onStageChangeComplete;
  engine::Event<> onStageSceneLoaded;
};
constinit engine::Static<StageManager::State> StageManager::state;

engine::Event<>& StageManager::OnStageChanged() { return state->onStageChanged; }
engine::Event<>& StageManager::OnReloadGame() { return state->onReloadGame; }
engine::Event<>& StageManager::OnStageChangeComplete() { return state->onStageChangeComplete; }
engine::Event<>& StageManager::OnStageSceneLoaded() { return state->onStageSceneLoaded; }

template <class Mapping>
static const Mapping& LoadMapping(const std::string& path) {
  const auto mapping = engine::Resources::Load<Mapping>(path);
  if (!mapping) throw engine::Error("The asset " + path + " is missing.");
  return *mapping;
}

static const MineLevelMapping& MineData() { return LoadMapping<MineLevelMapping>("Runtime/MineLevelData"); }
static const RuntimeSceneMapping& SceneData() { return LoadMapping<RuntimeSceneMapping>("Runtime/RuntimeSceneData"); }

int StageManager::RawCurrentStage() { return state->currentStage->Value(); }

int StageManager::CurrentStage() {
  const int count = MineData().MineLevelCount();
  return count == 0 ? RawCurrentStage() : RawCurrentStage() % count;
}

int StageManager::CurrentMine() {
  const int count = MineData().MineLevelCount();
  return count == 0 ? 0 : engine::FloorToInt(static_cast<double>(RawCurrentStage()) / count);
}

std::string StageManager::CurrentStageId() { return MineData().GetStageIdForMineLevel(CurrentStage(), CurrentMine()); }

int StageManager::LastLoadedStage() { return state->lastLoadedStage->Value(); }
bool StageManager::HasOpenedOnNewStage() { return state->hasOpenedOnNewStage; }
bool StageManager::IsSessionFirstLoad() { return state->isSessionFirstLoad; }

void StageManager::ApplyStageComplete() { state->currentStage->SetValue(RawCurrentStage() + 1); }

static void ReportStage(engine::Json& figures) { figures.Set("stage", StageManager::RawCurrentStage()); }

void StageManager::Initialise() {
  SceneLoader::LoadedSceneAction() += &OnLoadScene;
  engine::RunFigures::Collecting() += &ReportStage;
}
static const engine::StartupHook hook(&StageManager::Initialise);

void StageManager::OnLoadScene(const engine::Scene& scene) {
  if (scene.BuildIndex() >= kFirstStageScene) return OnStageSceneLoaded().Raise();
  if (scene.BuildIndex() != kBootScene) return;
  state->hasOpenedOnNewStage = false;
  if (!state->lastLoadedStage->IsPopulated()) state->lastLoadedStage->SetValue(CurrentStage());
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kBootSceneSeconds, &ContinueFromBoot);
}

void StageManager::ContinueFromBoot() {
  SceneLoader::LoadScene(kInterfaceScene);
  const bool hasPlace = state->currentStage->IsPopulated() && RawCurrentStage() >= 0;
  if (!hasPlace) state->currentStage->SetValue(0);
  SceneLoader::LoadSceneAsync(SceneData().GetSceneForStage(CurrentStageId(), CurrentStage(), CurrentMine()),
                              engine::LoadMode::Additive);

  if (hasPlace && LastLoadedStage() < CurrentStage()) {
    state->hasOpenedOnNewStage = true;
    OnStageChanged().Raise();
  }
  if (!state->isSessionFirstLoad) {
    OnReloadGame().Raise();
    OnStageChangeComplete().Raise();
  }
  state->lastLoadedStage->SetValue(CurrentStage());
  state->isSessionFirstLoad = false;
}

void StageManager::Describe(engine::TypeOf<StageManager>& type) {
  type.StaticField("currentStage", state, &State::currentStage, Zorv::Save::ManagedSaveValueAttribute("Current Stage"))
      .StaticField("lastLoadedStage", state, &State::lastLoadedStage,
                   Zorv::Save::ManagedSaveValueAttribute("Last Loaded Stage"));
}
static const engine::Registered<StageManager> registered;

}  // namespace Gameplay::Stages
