// Reports the stages that a player reaches.
#include "engine/loop/hooks.h"
#include "game/attribution/partners/milestones.h"
#include "game/economy/place/stage_manager.h"

namespace Game::Analytics {
namespace {

using Gameplay::Stages::StageManager;

// The stage has already moved on.
void OnStageComplete() {
  if (StageManager::CurrentStage() == 0) Milestones::Report("MineComplete");
  Milestones::Report("Stage" + std::to_string(StageManager::RawCurrentStage()) + "Unlocked");
}

const engine::StartupHook hook([] { StageManager::OnStageComplete() += &OnStageComplete; });

}  // namespace
}  // namespace Game::Analytics
