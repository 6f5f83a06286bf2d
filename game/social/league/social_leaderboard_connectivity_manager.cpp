#include "game/social/league/social_leaderboard_connectivity_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/platform/reachability.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Game::Social {
namespace {

struct State {
  std::optional<bool> lastConnectedCheck;
};
constinit engine::Static<State> state;

}  // namespace

void SocialLeaderboardConnectivityManager::RuntimeInitialize() {
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &Check;
}
static const engine::StartupHook hook(&SocialLeaderboardConnectivityManager::RuntimeInitialize);

void SocialLeaderboardConnectivityManager::Check() {
  const bool isReachable = engine::Platform::Get<engine::Reachability>().IsConnected();
  if (state->lastConnectedCheck == isReachable) return;
  state->lastConnectedCheck = isReachable;
  OnConnectivityChanged().Raise();
}

bool SocialLeaderboardConnectivityManager::IsConnected() { return state->lastConnectedCheck.value_or(false); }

}  // namespace Game::Social
