#include "game/data/remote_config/remote_dates.h"

#include <algorithm>
#include <string>

#include "engine/base/ordered_map.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::RemoteConfig {
namespace {

using engine::Time;

constexpr float kSecondsBetweenFetches = 300;
constexpr double kSecondsUntilNextTable = 5;  // One week ends just before the other begins.

struct State {
  engine::OrderedMap<std::string, engine::DateTime> nextChanges;
  float lastFetch = -kSecondsBetweenFetches;
};
constinit engine::Static<State> state;

void FetchWhenDue() {
  if (Time::UnscaledNow() < state->lastFetch + kSecondsBetweenFetches) return;
  const engine::DateTime past = Time::UtcNow().AddSeconds(-kSecondsUntilNextTable);
  const bool isDue = std::ranges::any_of(state->nextChanges, [past](const auto& of) { return of.second <= past; });
  if (!isDue) return;
  state->lastFetch = Time::UnscaledNow();
  RemoteConfigManager::FetchValues();
}

const engine::StartupHook hook([] { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &FetchWhenDue; });

}  // namespace

void RemoteDates::Await(std::string_view what, engine::DateTime start, engine::DateTime end) {
  state->nextChanges.insert_or_assign(what, Time::UtcNow() < start ? start : end);
}

}  // namespace Zorv::RemoteConfig
