// The keen player leaves a completed stage, and takes each level-up.
#include "app/keen/habit.h"
#include "game/economy/place/stage_manager.h"
#include "game/stages/completion/stage_helper.h"
#include "game/stages/player/player_level_manager.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Stages;

// That screen can't be dismissed, so its show and the fade after it are sat out.
bool LeaveCompletedStage() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  if (!screen || !screen->Owner().Get<StageHelper>()) return false;
  Tap(screen->Owner(), "LeaveStage");
  return true;
}

void WatchStages() {
  StageManager::OnStageComplete() += [] { Note("completes stage " + std::to_string(StageManager::RawCurrentStage())); };
}

bool TakeLevelUp() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  return screen && Tap(screen->Owner(), "TakeLevel");
}

void WatchLevels() {
  PlayerLevelManager::OnIncrementPlayerLevel() +=
      [](int) { Note("reaches level " + std::to_string(PlayerLevelManager::Instance().CurrentLevel() + 1)); };
}

const Habit leave(Rank::Screen, &LeaveCompletedStage, &WatchStages);
const Habit levelUp(Rank::Screen, &TakeLevelUp, &WatchLevels);

}  // namespace
}  // namespace app::Keen
