/*
 * Keeps one saved counter of stages and works out the mine and the stage within it by dividing
 * that counter by the number of levels in a mine. A startup hook subscribes to scene loads; the
 * boot scene then starts a timer, after which the interface and the stage's scene are loaded and
 * the events of the change are raised. Completing a stage advances the counter and tells the
 * listeners, but loads nothing: the next pass through the boot scene brings the stage up.
 */
#include "game/stages/stage_manager.h"

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/data/remote_config/remote_values.h"
#include "game/floor/economy/current_level_properties_accessor.h"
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
  Zorv::RemoteConfig::RemoteDouble mineResetMultiplier{"mineResetMultiplier", 0.1};
  const MineLevelMapping* mineData = nullptr;  // Every price asks for it.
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

// Looked up on the first call and then kept, while SceneData goes to the resources on each call.
static const MineLevelMapping& MineData() {
  if (!state->mineData) state->mineData = &LoadMapping<MineLevelMapping>("Runtime/MineLevelData");
  return *state->mineData;
}

static const RuntimeSceneMapping& SceneData() { return LoadMapping<RuntimeSceneMapping>("Runtime/RuntimeSceneData"); }

int StageManager::RawCurrentStage() { return currentStage->Value(); }

// With a count of 5, index 7 folds to 2. A count of 0 hands the index back, as a remainder by 0 is
// undefined. A negative index stays negative: -1 % 5 is -1.
static int Folded(int index, int count) { return count == 0 ? index : index % count; }

int StageManager::CurrentStage() { return Folded(RawCurrentStage(), MineData().MineLevelCount()); }
int StageManager::NextStage() { return Folded(RawCurrentStage() + 1, MineData().MineLevelCount()); }

int StageManager::CurrentMine() {
  const int count = MineData().MineLevelCount();
  // Floored, where a division of integers would cut towards zero: with 5 levels, 7 gives mine 1,
  // and -1 gives mine -1 rather than 0.
  return count == 0 ? 0 : engine::FloorToInt(static_cast<double>(RawCurrentStage()) / count);
}

int StageManager::ClampedCurrentMine() {
  return Folded(CurrentMine(), Economy::CurrentLevelPropertiesAccessor::MineCount());
}

std::string StageManager::CurrentStageId() {
  // The economy asks before the boot has set a negative place back to the start.
  return RawCurrentStage() < 0 ? GetIdForStage(0, 0) : GetIdForStage(ClampedCurrentMine(), CurrentStage());
}

double StageManager::GetMineDepthCostMultiplier() {
  // At a multiplier of 0.1, mine 3 gives 1.3. The lower bound matters for a negative mine or a
  // negative remote value.
  return std::max(state->mineResetMultiplier.Value() * CurrentMine() + 1, 1.0);
}

int StageManager::GetOverallStageIndex(int mineIndex, int stageIndex) {
  // The reverse of the folding: with 5 levels, stage 2 of mine 1 is 7. It needs the mine as
  // CurrentMine counts it, as a clamped one has lost the rounds already made.
  return stageIndex + mineIndex * MineData().MineLevelCount();
}

std::string StageManager::GetIdForStage(int mineIndex, int levelIndex) {
  return MineData().GetStageIdForMineLevel(levelIndex, mineIndex);
}

int StageManager::LastLoadedStage() { return lastLoadedStage->Value(); }
bool StageManager::HasOpenedOnNewStage() { return state->hasOpenedOnNewStage; }
bool StageManager::IsSessionFirstLoad() { return state->isSessionFirstLoad; }

void StageManager::ApplyStageComplete() {
  // Advanced before the event, so that its listeners already read the new stage.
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
  // With nothing saved, the present stage counts as the last loaded one, so the comparison in
  // ContinueFromBoot finds no step forward.
  if (!lastLoadedStage->IsPopulated()) lastLoadedStage->SetValue(CurrentStage());
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kBootSceneSeconds, &ContinueFromBoot);
}

void StageManager::ContinueFromBoot() {
  SceneLoader::LoadScene(kInterfaceScene);
  const bool hasPlace = currentStage->IsPopulated() && RawCurrentStage() >= 0;
  // Done before the scene is chosen, since CurrentStage and ClampedCurrentMine would pass a
  // negative place on to the draw.
  if (!hasPlace) currentStage->SetValue(0);
  SceneLoader::LoadSceneAsync(SceneData().GetSceneForStage(CurrentStageId(), CurrentStage(), ClampedCurrentMine()),
                              engine::LoadMode::Additive);

  if (hasPlace && LastLoadedStage() < CurrentStage()) {
    state->hasOpenedOnNewStage = true;
    OnStageChanged().Raise();
  }
  if (!state->isSessionFirstLoad) {
    OnReloadGame().Raise();
    OnStageChangeComplete().Raise();
  }
  // Written after the events, so that their listeners still get the earlier stage from
  // LastLoadedStage.
  lastLoadedStage->SetValue(CurrentStage());
  state->isSessionFirstLoad = false;
}

}  // namespace Gameplay::Stages
