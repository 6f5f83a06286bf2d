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
  engine::DateTime passedAtLastFetch;  // The dates up to this one have been asked about.
};
constinit engine::Static<State> state;

// A date that has just passed is asked about at once, whatever else has ended shortly before.
void FetchWhenDue() {
  const engine::DateTime passed = Time::UtcNow().AddSeconds(-kSecondsUntilNextTable);
  const bool asksAgain = Time::UnscaledNow() >= state->lastFetch + kSecondsBetweenFetches;
  const bool isDue = std::ranges::any_of(state->nextChanges, [&](const auto& of) {
    return of.second <= passed && (asksAgain || of.second > state->passedAtLastFetch);
  });
  if (!isDue) return;
  state->lastFetch = Time::UnscaledNow();
  state->passedAtLastFetch = passed;
  RemoteConfigManager::FetchValues();
}

const engine::StartupHook hook([] { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &FetchWhenDue; });

}  // namespace

void RemoteDates::Await(std::string_view what, engine::DateTime start, engine::DateTime end) {
  state->nextChanges.insert_or_assign(what, Time::UtcNow() < start ? start : end);
}

}  // namespace Zorv::RemoteConfig
