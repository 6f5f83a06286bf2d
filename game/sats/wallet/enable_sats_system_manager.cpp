/*
 * Passes the state of one condition on to scene components and to the listeners of a static event.
 * A startup hook waits for the condition manager, then subscribes to the condition. Scenes that
 * load later are served by a second path, which tells only their components, as the switch itself
 * hasn't changed.
 */
#include "game/sats/wallet/enable_sats_system_manager.h"

#include "engine/loop/hooks.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Lifecycle;
using Zorv::Conditions::ConditionManager;
using Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled;

void RefreshSceneHandlers() {
  // Read from the condition rather than passed in, so that the same function can also serve
  // LateLoadedSceneAction.
  const bool isEnabled = EnableSatsSystemManager::IsSatsSystemEnabled();
  for (auto* handler : SceneHelper::GetComponentsInAllScenes<IEnableSatsSystemSceneHandler>()) {
    handler->SetSatsSystemToEnabled(isEnabled);
  }
}

void OnSatsSystemEnabledStateChange(bool isEnabled) {
  // Scene components are told before the listeners of the event.
  RefreshSceneHandlers();
  EnableSatsSystemManager::SatsSystemEnabledAction().Raise(isEnabled);
}

void FollowCondition() {
  if (!ConditionManager::TryGetCondition(SatsSystemEnabled)) return;
  ConditionManager::SubscribeToConditionEnableStateChange(SatsSystemEnabled, &OnSatsSystemEnabledStateChange, true);
}

// The first scene has been told by the condition.
void FollowLaterScenes() {
  // Takes itself off, so that a later scene start doesn't add RefreshSceneHandlers a second time.
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() -= &FollowLaterScenes;
  SceneLoader::LateLoadedSceneAction() += &RefreshSceneHandlers;
}

void Initialize() {
  ConditionManager::WhenReady(&FollowCondition);
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += &FollowLaterScenes;
}
const engine::StartupHook hook(&Initialize);

}  // namespace

bool EnableSatsSystemManager::IsSatsSystemEnabled() { return ConditionManager::IsConditionEnabled(SatsSystemEnabled); }

}  // namespace Game::Vuz
