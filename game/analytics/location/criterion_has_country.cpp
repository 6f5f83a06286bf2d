// Holds once the player's location is known.
#include "engine/types/describe.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

using PlayerInfo::Location::PlayerLocationManager;

class CriterionHasCountry : public Criterion {
  bool IsEnabled() const override { return PlayerLocationManager::HasPlayerLocationInfo(); }
  std::string CriterionSearchGroupCategory() const override { return "Location"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    PlayerLocationManager::PlayerLocationInfoRetrievalProcessCompleteAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionHasCountry> hasCountry;

}  // namespace Zorv::Conditions
