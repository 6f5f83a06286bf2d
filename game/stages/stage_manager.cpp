#include "game/stages/stage_manager.h"

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/stages/mine_level_mapping.h"
#include "game/stages/runtime_scene_mapping.h"

namespace Gameplay::Stages {
namespace {

using Zorv::Lifecycle::SceneLoader;

using namespace Zorv::Save;

StaticSaved<StageManager, SaveValueInt> currentStage("Current Stage");
StaticSaved<StageManager, SaveValueInt> lastLoadedStage("Last Loaded Stage");

struct State {
  bool hasOpenedOnNewStage = false;
  bool isSessionFirstLoad = true;
};
constinit engine::Static<State> state;

}  // namespace

constexpr int kBootScene = 0;
constexpr int kInterfaceScene = 1;
constexpr int kFirstStageScene = 3;
constexpr float kBootSceneSeconds = 1;

template <class Mapping>
static const Mapping& LoadMapping(const std::string& path) {
  const auto mapping = engine::Resources::Load<Mapping>(path);
  if (!mapping) throw engine::Error("The asset " + path + " is missing.");
  return *mapping;
}

static const MineLevelMapping& MineData() { return LoadMapping<MineLevelMapping>("Runtime/MineLevelData"); }
static const RuntimeSceneMapping& SceneData() { return LoadMapping<RuntimeSceneMapping>("Runtime/RuntimeSceneData"); }

int StageManager::RawCurrentStage() { return currentStage->Value(); }

int StageManager::CurrentStage() {
  const int count = MineData().MineLevelCount();
  return count == 0 ? RawCurrentStage() : RawCurrentStage() % count;
}

int StageManager::CurrentMine() {
  const int count = MineData().MineLevelCount();
  return count == 0 ? 0 : engine::FloorToInt(static_cast<double>(RawCurrentStage()) / count);
}

std::string StageManager::CurrentStageId() { return MineData().GetStageIdForMineLevel(CurrentStage(), CurrentMine()); }

int StageManager::LastLoadedStage() { return lastLoadedStage->Value(); }
bool StageManager::HasOpenedOnNewStage() { return state->hasOpenedOnNewStage; }
bool StageManager::IsSessionFirstLoad() { return state->isSessionFirstLoad; }

void StageManager::ApplyStageComplete() {
  currentStage->SetValue(RawCurrentStage() + 1);
  OnStageComplete().Raise();
}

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
  if (!lastLoadedStage->IsPopulated()) lastLoadedStage->SetValue(CurrentStage());
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kBootSceneSeconds, &ContinueFromBoot);
}

void StageManager::ContinueFromBoot() {
  SceneLoader::LoadScene(kInterfaceScene);
  const bool hasPlace = currentStage->IsPopulated() && RawCurrentStage() >= 0;
  if (!hasPlace) currentStage->SetValue(0);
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
  lastLoadedStage->SetValue(CurrentStage());
  state->isSessionFirstLoad = false;
}

}  // namespace Gameplay::Stages
