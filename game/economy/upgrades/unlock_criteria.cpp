// Criteria on the stage's unlocks.
#include <limits>

#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Economy::UnlockManager;

// While the stage has an unlock that is neither bought nor on its way. What sells coins for unlocks asks this.
class CriterionUnlockForSale : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Gameplay::Stages::StageManager::OnStageSceneLoaded() += {this, &CriterionUnlockForSale::Check};
    UnlockManager::PendingUnlockAdded() += {this, [this](int) { Check(); }};
    UnlockManager::UnlockAdded() += {this, [this](int) { Check(); }};
  }

  void Check() {
    isEnabled = UnlockManager::GetHasAffordableUnlock(std::numeric_limits<double>::infinity());
    OnRefreshState();
  }

  bool isEnabled = false;
};
const engine::Registered<CriterionUnlockForSale> unlockForSale;

}  // namespace

}  // namespace Zorv::Conditions
