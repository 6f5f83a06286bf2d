// For tests and benchmarks that want a stage with everything bought and opened.
#pragma once

#include "app/newcomer.h"
#include "app/player.h"
#include "engine/loop/loop.h"
#include "engine/navigation/crowd.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/scene.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/hider_object.h"

namespace app {

// Before the game starts: a player who knows that stage and the cavern and has given a review, so that nothing covers
// the floor.
inline void SettleOnStage(int rawStage) {
  for (const char* key : {"Current Stage", "Last Loaded Stage"})
    engine::Preferences::SetString(key, std::to_string(rawStage));
  for (const char* key : {"ReviewCompleted", "CCEventIntroShown"}) engine::Preferences::SetString(key, "true");
}

// Products rise only as far as their last spawner. One unlock may be left out.
inline void FillTheStage(const engine::Scene& scene, int leftOut = -1) {
  using namespace Gameplay::Economy;
  using Tables = CurrentLevelPropertiesAccessor;
  for (int product = 0; product < Tables::GetCurrentStageProductCount(); ++product) {
    while (Tables::GetProductSpawnerCount(product, UpgradeManager::GetProductUpgradeLevel(product)) <
           Tables::GetProductMaxSpawnerCount(product)) {
      UpgradeManager::AddProductLevels(product, 1);
    }
  }
  for (int unlock = 0; unlock < Tables::GetUnlockCount(); ++unlock) {
    if (unlock != leftOut) UnlockManager::AddUnlock(unlock);
  }
  constexpr int kLongerThanAnyWait = 86400;
  ProcessTimerManager::IncrementTimers(-kLongerThanAnyWait);
  Play({}, 1.5);
  for (Gameplay::HiderObject* cover : scene.All<Gameplay::HiderObject>()) {
    if (!cover->Revealed()) cover->Reveal(false);
  }
}

// Starts the game, and gives its stage everything.
inline engine::Scene OpenFullStage() {
  engine::Loop::Start();
  SendInNewcomer();
  Play({}, 5);
  const engine::Scene stage = engine::Scenes::Loaded().back();
  FillTheStage(stage);
  Play({}, 1);
  return stage;
}

inline bool HasWay(const engine::Object& from, const engine::Object& to) {
  constexpr float kThere = 0.15f;  // Nearer than a walker needs to come in order to have arrived.
  const engine::Vec2 goal = engine::OnGround(to.Position());
  engine::Path path;
  engine::Navigation::Walkers().Paths().Plan(engine::OnGround(from.Position()), goal, path);
  return engine::Navigation::NearestFloorPoint(from.Position(), kThere) &&
         engine::Distance(path.back().point, goal) < kThere;
}

}  // namespace app
