/*
 * Creates the hub's button once the spawn condition holds, and hangs it under the anchor that the
 * scene offers for the location in the remote settings. Each time the condition turns on, the
 * button is made if there is none, the scene's placements are collected afresh, and the button is
 * placed and shown. The order matters: placing relies on the instance and on the map that the two
 * earlier steps fill.
 */
#include "game/earnhub/game/game_earnings_hub_button_spawner.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/logging/category_log.h"

namespace Game::EarningsHub {

using Zorv::Conditions::ConditionManager;

constexpr Zorv::Debugging::CategoryLog<Zorv::EarningHub::EarningHubLogs> kLog(typeid(GameEarningsHubButtonSpawner));

void GameEarningsHubButtonSpawner::WhenStarted() {
  // The immediate call covers a condition that is already on by now and may not change again.
  ConditionManager::SubscribeToConditionEnableStateChange(
      spawnCondition, {this, &GameEarningsHubButtonSpawner::OnConditionEnableStateChange},
      /*triggerActionOnSubscribe=*/true);
}

void GameEarningsHubButtonSpawner::OnConditionEnableStateChange(bool isEnabled) {
  if (!isEnabled) return;
  if (!HasSpawnedButton()) SpawnButton();
  GetPlacements();
  PlaceButtonAndEnable();
}

void GameEarningsHubButtonSpawner::SpawnButton() {
  buttonInstance = buttonTemplate->Copy(&Owner());
  buttonInstance->SetName(buttonTemplate->Name());
  // Hidden until PlaceButtonAndEnable has found an anchor, so that it doesn't show up under the
  // spawner itself.
  buttonInstance->SetActive(false);
}

void GameEarningsHubButtonSpawner::GetPlacements() {
  placements.clear();
  for (auto* place :
       Zorv::Lifecycle::SceneHelper::GetComponentsInScene<GameEarningsHubPlacementHandler>(Owner().GetScene())) {
    // Of two placements with the same location, emplace keeps the first and ignores the second.
    placements.emplace(place->Placement(), *place);
  }
}

void GameEarningsHubButtonSpawner::PlaceButtonAndEnable() {
  if (!ConditionManager::IsConditionEnabled(spawnCondition)) return;
  const auto settings = RemoteGameEarningsHub::Data();
  if (!settings->HasPlacement()) return kLog.Warning("Invalid placement id, cannot place button in scene.");
  const auto place = placements.find(settings->Placement());
  // Null stands both for a location that the scene lacks and for a placement without containers.
  engine::Object* anchor = place == placements.end() ? nullptr : place->second->GetAnchorTransform();
  if (anchor) {
    // Only once: the layout has moved it since, and the condition turns on again after each lost line.
    if (buttonInstance->Parent() != anchor) {
      buttonInstance->SetParent(anchor, engine::Keep::LocalPlacement);
      buttonInstance->SetLocalPosition({});
      buttonInstance->SetLocalScale({1, 1, 1});
    }
    buttonInstance->SetActive(true);
    place->second->OnButtonSpawned();
  } else {
    kLog.Warning("The scene has no place for the hub's button at that location.");
  }
  // Told whether or not the main button found its anchor. If the settings chose this very
  // location, this may be its second call, which does nothing once the section holds a button.
  const auto cashOut = placements.find(EarningsHubPlacementLocation::WithdrawScreen);
  if (cashOut != placements.end()) cashOut->second->OnButtonSpawned();
}

void GameEarningsHubButtonSpawner::Describe(engine::TypeOf<GameEarningsHubButtonSpawner>& type) {
  type.Base<engine::Component>()
      .Field("spawnCondition", &GameEarningsHubButtonSpawner::spawnCondition)
      .Field("buttonTemplate", &GameEarningsHubButtonSpawner::buttonTemplate);
}
static const engine::Registered<GameEarningsHubButtonSpawner> registered;

}  // namespace Game::EarningsHub
