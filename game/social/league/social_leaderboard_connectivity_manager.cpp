#include "game/social/league/social_leaderboard_connectivity_manager.h"

#include "engine/loop/hooks.h"
#include "engine/platform/reachability.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Game::Social {

void SocialLeaderboardConnectivityManager::RuntimeInitialize() {
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &Check;
}
static const engine::StartupHook hook(&SocialLeaderboardConnectivityManager::RuntimeInitialize);

void SocialLeaderboardConnectivityManager::Check() {
  const bool isReachable = engine::Platform::Get<engine::Reachability>().IsConnected();
  if (state->lastConnectedCheck == isReachable) return;
  state->lastConnectedCheck = isReachable;
  state->onConnectivityChanged.Raise();
}

}  // namespace Game::Social
