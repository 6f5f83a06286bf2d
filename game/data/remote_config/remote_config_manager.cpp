#include "game/data/remote_config/remote_config_manager.h"

#include <utility>

#include "engine/base/static.h"
#include "game/data/log_categories.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::RemoteConfig {
namespace {

using Lifecycle::LifecycleEventBroadcaster;
using Timing::TimeCallbackHandler;

constexpr int kRetrySeconds = 3;

struct State {
  std::shared_ptr<RemoteConfigPlatform> remoteConfigPlatform;
  bool isInitialized = false;
  bool hasFetchedValues = false;
  bool isFetchingValues = false;
  bool isPerformingFirstFetch = false;
  bool firstFetchIsComplete = false;
  engine::Guid retryTimer;
  engine::OrderedMap<std::string, std::string> lastFetchedParameters;
  engine::OrderedMap<std::string, engine::Any> cachedValuesAsObjects;
};
constinit engine::Static<State> state;

void Log(std::string_view line) {
  Debugging::DebugLogger::Log<Debugging::RemoteConfigLogs>(line, typeid(RemoteConfigManager));
}

// An error of a caller's must not leave the fetch running for good, or none could start again.
void CallBack(const engine::Action<>& callback) { engine::Guarded("RemoteConfigManager", callback); }

// Its handlers end with the first outcome of a fetch.
class FetchWaiter : public engine::Trackable {
 public:
  using Trackable::Expire;
};

}  // namespace

void RemoteConfigManager::InitializeSystem(std::shared_ptr<RemoteConfigPlatform> platform) {
  if (state->remoteConfigPlatform) return;
  state->remoteConfigPlatform = std::move(platform);
  state->remoteConfigPlatform->Initialize([] {
    if (LifecycleEventBroadcaster::HasStartedFirstScene()) return OnPlatformAndSceneReady();
    LifecycleEventBroadcaster::FirstSceneStartAction() += &OnPlatformAndSceneReady;
  });
}

void RemoteConfigManager::OnPlatformAndSceneReady() {
  state->isInitialized = true;
  PerformFirstFetch();
  InitializedAction().Raise();
}

void RemoteConfigManager::EnsureInitialized(engine::Action<> onIsInitialized) {
  Log("EnsureInitialized Called");
  if (state->isInitialized) {
    Log("Is already initialized so callback immediately");
    return onIsInitialized();
  }
  InitializedAction() += [onIsInitialized] {
    Log("EnsureInitialized receives initialized callback. Confirmed initialized");
    onIsInitialized();
  };
}

void RemoteConfigManager::PerformFirstFetch() {
  if (state->isPerformingFirstFetch || state->firstFetchIsComplete) return;
  state->isPerformingFirstFetch = true;
  // A success that comes after its time-out ends the retries too.
  state->remoteConfigPlatform->fetchCompleteAction += &OnFirstFetchComplete;
  Log("First fetch directly calls ProcessFetchValues");
  ProcessFetchValues(&OnFirstFetchComplete, &OnFirstFetchFailed);
}

void RemoteConfigManager::OnFirstFetchComplete() {
  Log("Completed first fetch");
  state->isPerformingFirstFetch = false;
  state->firstFetchIsComplete = true;
  state->remoteConfigPlatform->fetchCompleteAction -= &OnFirstFetchComplete;
  TimeCallbackHandler::CancelCallback(state->retryTimer);
}

void RemoteConfigManager::OnFirstFetchFailed() {
  Log("First RemoteConfig fetch failed. Will try fetch again in " + std::to_string(kRetrySeconds) + " seconds");
  state->retryTimer = TimeCallbackHandler::CallbackAfterUnscaledTime(kRetrySeconds, [] {
    Log("Retry first fetch timer is complete. PerformFirstFetch again");
    state->isPerformingFirstFetch = false;
    state->remoteConfigPlatform->fetchCompleteAction -= &OnFirstFetchComplete;
    PerformFirstFetch();
  });
}

void RemoteConfigManager::FetchValues(engine::Action<> onComplete, engine::Action<> onFail) {
  if (!state->isFetchingValues && state->firstFetchIsComplete) {
    return ProcessFetchValues(std::move(onComplete), std::move(onFail));
  }
  const auto waiter = std::make_shared<FetchWaiter>();
  const auto once = [&](const engine::Action<>& callback) {
    return engine::Action<>(waiter.get(), [waiter, callback] {
      waiter->Expire();
      callback();
    });
  };
  FetchValuesCompleteAction() += once(onComplete);
  FetchValuesFailAction() += once(onFail);
}

void RemoteConfigManager::ProcessFetchValues(engine::Action<> onComplete, engine::Action<> onFail) {
  Log("ProcessFetchValues called. Will ensure system is initialized before continuing");
  state->isFetchingValues = true;
  EnsureInitialized([onComplete, onFail] {
    Log("System confirmed as initialized. Will now request the RemoteConfigPlatform calls FetchValues");
    FetchValuesStartAction().RaiseGuarded();
    state->remoteConfigPlatform->FetchValues([onComplete](const RemoteFetchInfo& info) { OnFetched(info, onComplete); },
                                             [onFail] { OnFetchFailed(onFail); });
  });
}

void RemoteConfigManager::OnFetched(const RemoteFetchInfo& info, const engine::Action<>& onComplete) {
  state->lastFetchedParameters = info.Parameters;
  state->cachedValuesAsObjects.clear();
  const bool isFirst = !std::exchange(state->hasFetchedValues, true);
  Log("Remote values fetched");
  Log("On remote values fetched, ab_variant is: " + state->remoteConfigPlatform->ABVariant());
  CallBack(onComplete);
  state->isFetchingValues = false;
  if (isFirst) FetchInitialValuesCompleteAction().Raise();
  FetchValuesCompleteAction().Raise();
}

void RemoteConfigManager::OnFetchFailed(const engine::Action<>& onFail) {
  Log("RemoteConfig fetch process failed");
  CallBack(onFail);
  state->isFetchingValues = false;
  FetchValuesFailAction().Raise();
}

std::optional<std::string> RemoteConfigManager::TryGetValue(std::string_view key) {
  const auto found = state->lastFetchedParameters.find(key);
  if (found == state->lastFetchedParameters.end()) return std::nullopt;
  return found->second;
}

engine::Any RemoteConfigManager::TryGetCachedValueAsObject(std::string_view key) {
  const auto found = state->cachedValuesAsObjects.find(key);
  return key.empty() || found == state->cachedValuesAsObjects.end() ? engine::Any() : found->second;
}

void RemoteConfigManager::CacheValueAsObject(std::string_view key, engine::Any valueAsObject) {
  state->cachedValuesAsObjects.insert_or_assign(key, std::move(valueAsObject));
}

bool RemoteConfigManager::IsInitialized() { return state->isInitialized; }

bool RemoteConfigManager::IsFetchingValues() { return state->isFetchingValues; }

bool RemoteConfigManager::HasFetchedValues() { return state->hasFetchedValues; }

}  // namespace Zorv::RemoteConfig
