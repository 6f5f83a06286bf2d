// A place where the hub's button may stand.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "game/earnhub/game/remote_game_earnings_hub.h"

namespace Game::EarningsHub {

class GameEarningsHubPlacementHandler : public engine::Component {
 public:
  EarningsHubPlacementLocation Placement() const { return placementLocation; }
  // Where the button goes: the first container. Null without any.
  virtual engine::Object* GetAnchorTransform() const;
  virtual void OnButtonSpawned() {}

  static void Describe(engine::TypeOf<GameEarningsHubPlacementHandler>& type);

 protected:
  const engine::OrderedMap<std::string, engine::Ref<engine::Object>>& Containers() const { return containers; }

 private:
  EarningsHubPlacementLocation placementLocation = EarningsHubPlacementLocation::Unassigned;
  engine::OrderedMap<std::string, engine::Ref<engine::Object>> containers;
};

}  // namespace Game::EarningsHub
