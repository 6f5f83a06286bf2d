// Puts the hub's button where the remote settings want it.
#pragma once

#include <map>

#include "engine/scene/component.h"
#include "game/earnhub/game/game_earnings_hub_placement_handler.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace Game::EarningsHub {

// There is one button, and it stays once it is there. The cash-out screen has a second of its own.
class GameEarningsHubButtonSpawner : public engine::Component {
 public:
  bool HasSpawnedButton() const { return bool(buttonInstance); }
  void SpawnButton();
  void GetPlacements();
  void PlaceButtonAndEnable();

  static void Describe(engine::TypeOf<GameEarningsHubButtonSpawner>& type);

 private:
  void WhenStarted() override;
  void OnConditionEnableStateChange(bool isEnabled);

  Zorv::Conditions::DropdownConditionId spawnCondition;
  engine::Ref<engine::Object> buttonTemplate;
  engine::Ref<engine::Object> buttonInstance;
  std::map<EarningsHubPlacementLocation, engine::Ref<GameEarningsHubPlacementHandler>> placements;
};

}  // namespace Game::EarningsHub
