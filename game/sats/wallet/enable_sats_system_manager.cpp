#include "game/sats/wallet/enable_sats_system_manager.h"

#include "engine/loop/hooks.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace Game::Vuz {
namespace {

using Zorv::Conditions::ConditionManager;
using Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled;

void OnSatsSystemEnabledStateChange(bool isEnabled) {
  EnableSatsSystemManager::SatsSystemEnabledAction().Raise(isEnabled);
}

void Initialize() {
  ConditionManager::InitializedAction() += [] {
    if (!ConditionManager::TryGetCondition(SatsSystemEnabled)) return;
    ConditionManager::SubscribeToConditionEnableStateChange(SatsSystemEnabled, &OnSatsSystemEnabledStateChange, true);
  };
}
const engine::StartupHook hook(&Initialize);

}  // namespace

bool EnableSatsSystemManager::IsSatsSystemEnabled() { return ConditionManager::IsConditionEnabled(SatsSystemEnabled); }

}  // namespace Game::Vuz
