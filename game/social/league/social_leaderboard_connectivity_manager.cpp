/*
 * Asks the device in each update whether the network is there and keeps the answer, so that the
 * getters merely read it. The time without a connection is summed up beside it, and listeners hear
 * of a change when the answer differs from the last one.
 */
#include "game/social/league/social_leaderboard_connectivity_manager.h"

#include <optional>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/platform/reachability.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Game::Social {
namespace {

struct State {
  std::optional<bool> lastConnectedCheck;
  float totalDisconnectedTime = 0;
};
constinit engine::Static<State> state;

void Check() {
  const bool isReachable = engine::Platform::Get<engine::Reachability>().IsConnected();
  if (isReachable) state->totalDisconnectedTime = 0;
  // An empty optional equals neither true nor false, which is why the first check counts as a
  // change. The answer is stored before the event, so listeners already read the new one.
  if (state->lastConnectedCheck != isReachable) {
    state->lastConnectedCheck = isReachable;
    SocialLeaderboardConnectivityManager::OnConnectivityChanged().Raise();
  } else if (!isReachable) {
    // Counting starts with the check after the one that noticed the loss.
    state->totalDisconnectedTime += engine::Time::Delta();
  }
}

}  // namespace

void SocialLeaderboardConnectivityManager::RuntimeInitialize() {
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &Check;
}
static const engine::StartupHook hook(&SocialLeaderboardConnectivityManager::RuntimeInitialize);

bool SocialLeaderboardConnectivityManager::IsConnected() { return state->lastConnectedCheck.value_or(false); }
float SocialLeaderboardConnectivityManager::TotalDisconnectedTime() { return state->totalDisconnectedTime; }
void SocialLeaderboardConnectivityManager::ResetDisconnectedTime() { state->totalDisconnectedTime = 0; }

}  // namespace Game::Social
