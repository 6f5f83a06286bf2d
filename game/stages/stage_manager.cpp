#include "game/stages/stage_manager.h"

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/save/saved.h"
#include "game/stages/mine_level_mapping.h"

namespace Gameplay::Stages {

struct StageManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> currentStage;
  engine::Event<> onStageChanged;
  engine::Event<> onStageChangeComplete;
  engine::Event<> onStageSceneLoaded;
};
constinit engine::Static<StageManager::State> StageManager::state;

engine::Event<>& StageManager::OnStageChanged() { return state->onStageChanged; }
engine::Event<>& StageManager::OnStageChangeComplete() { return state->onStageChangeComplete; }
engine::Event<>& StageManager::OnStageSceneLoaded() { return state->onStageSceneLoaded; }

static int MineLevelCount() {
  const auto mineData = engine::Resources::Load<MineLevelMapping>("Runtime/MineLevelData");
  return mineData ? mineData->MineLevelCount() : 0;
}

int StageManager::RawCurrentStage() { return state->currentStage->Value(); }

int StageManager::CurrentStage() {
  const int count = MineLevelCount();
  return count == 0 ? RawCurrentStage() : RawCurrentStage() % count;
}

int StageManager::CurrentMine() {
  const int count = MineLevelCount();
  return count == 0 ? 0 : engine::FloorToInt(static_cast<double>(RawCurrentStage()) / count);
}

void StageManager::ApplyStageComplete() { state->currentStage->SetValue(RawCurrentStage() + 1); }

static void ReportStage(engine::Json& figures) { figures.Set("stage", StageManager::RawCurrentStage()); }
static const engine::StartupHook hook([] { engine::RunFigures::Collecting() += &ReportStage; });

void StageManager::Describe(engine::TypeOf<StageManager>& type) {
  type.StaticField("currentStage", state, &State::currentStage, Zorv::Save::ManagedSaveValueAttribute("Current Stage"));
}
static const engine::Registered<StageManager> registered;

}  // namespace Gameplay::Stages
