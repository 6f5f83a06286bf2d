// Which purchases on the floor pay a sat.
#pragma once

#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace Game::Vuz {

// TODO(sats): none does.
class MarrowfenSatHelper {
 public:
  static bool ConnectedToInternet() {
    return Zorv::Conditions::ConditionManager::IsConditionEnabled(
        Zorv::Conditions::ConditionIdConstants::IsConnectedToInternet);
  }
  static bool ShouldAwardSatForUpgradeTier(int /*upgradeTier*/, int /*generatorOffset*/) { return false; }
  static bool ShouldAwardSatForUnlock(int /*unlockIndex*/) { return false; }
  static void RequestAddSatFromUpgrade() {}
  static void RequestAddSatFromUnlock() {}
};

}  // namespace Game::Vuz
