#include "game/adverts/remove_adverts_manager.h"

#include "engine/loop/hooks.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Adverts {
namespace {

using Conditions::ConditionManager;
using Conditions::ConditionIdConstants::AdvertsRemoved;

void Announce(bool /*isRemoved*/) { RemoveAdvertsManager::RemoveAdvertsUpdateStateAction().RaiseGuarded(); }

void InitializeSystem() {
  if (!ConditionManager::TryGetCondition(AdvertsRemoved)) return;
  ConditionManager::SubscribeToConditionEnableStateChange(AdvertsRemoved, &Announce);
}

const engine::StartupHook hook([] { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializeSystem; });

}  // namespace

bool RemoveAdvertsManager::IsAdvertTypeRemoved(AdType /*adType*/) {
  return ConditionManager::IsConditionEnabled(AdvertsRemoved);
}

}  // namespace Zorv::Adverts
