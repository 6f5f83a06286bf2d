/*
 * Runs one fetch at a time and keeps its result for the game to read. The first valid scene hands
 * over the platform, and once that is initialized and the first scene has started,
 * PerformFirstFetch tries until a table has been applied. OnFetched swaps in the new table, saves
 * it and tells the listeners, in an order that its callers rely on. Requests made before the first
 * success or during a fetch wait for the next outcome instead of starting another. All of it
 * shares the one State.
 */
#include "game/data/remote_config/remote_config_manager.h"

#include <utility>

#include "engine/loop/hooks.h"
#include "engine/loop/loop.h"
#include "engine/time/time.h"
#include "game/data/log_categories.h"
#include "game/data/remote_config/remote_config_platform.h"
#include "game/data/remote_config/remote_rollout_handler.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/reset/reset_persistent_data_handlers.h"
#include "game/save/reset/reset_persistent_data_manager.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::RemoteConfig {
namespace {

using Lifecycle::LifecycleEventBroadcaster;
using Timing::TimeCallbackHandler;
using Manager = RemoteConfigManager;

constexpr Debugging::CategoryLog<Debugging::RemoteConfigLogs> kLog;

constexpr int kRetrySeconds = 3;
// The service takes a moment to learn of a new user property.
constexpr float kFetchAgainSeconds = 2;

// Saved, so that a wish for a second fetch outlives the run: if the game closes before any fetch
// succeeds, the next run's first success honours it.
Save::StaticSaved<Manager, Save::SaveValueBool> savedFetchAgainOnSuccessfulFetch(
    "RemoteConfigManagerFetchAgainOnSuccessfulFetch", CloudSave::ExcludeSaveValueFromCloudAttribute());

using Texts = engine::OrderedMap<std::string, std::string>;

// The table of the last fetch: until this run has its own, the game goes on as the player left it. So nobody earns what
// he may not have, or loses what was promised, while the network is slow or away.
// Phones have it under this name, from when only the values of weekly events were kept.
Save::StaticSaved<Manager, Save::SaveValueOf<Texts>> savedTable("RemoteValuesOfWeeks",
                                                                CloudSave::ExcludeSaveValueFromCloudAttribute());

struct State {
  std::shared_ptr<RemoteConfigPlatform> remoteConfigPlatform;
  bool isInitialized = false;
  // Set by the first success and not reset afterwards. It decides whether reads use this run's
  // table or the saved one.
  bool hasFetchedValues = false;
  // True from the request until the caller's callback has returned, but already false when the
  // complete and fail events are raised.
  bool isFetchingValues = false;
  // Stays true through the wait between two attempts, when isFetchingValues is false.
  bool isPerformingFirstFetch = false;
  bool firstFetchIsComplete = false;
  // Moves only on success, so a failed fetch doesn't put off the one on the player's return.
  double lastFetchTime = 0;
  Texts lastFetchedParameters;
  engine::OrderedMap<std::string, engine::Any> cachedValuesAsObjects;
};
constinit engine::Static<State> state;

// Its handlers end with the first outcome of a fetch.
class FetchWaiter : public engine::Trackable {
 public:
  using Trackable::Expire;
};

// An error of a caller's must not leave the fetch running for good, or none could start again.
void CallBack(const engine::Action<>& callback) { engine::Guarded("RemoteConfigManager", callback); }

// Everything that can be read is replaced before anyone is told, so callbacks and listeners see
// only the new table.
void OnFetched(const RemoteFetchInfo& info, const engine::Action<>& onComplete) {
  state->lastFetchTime = engine::Clock::UnscaledSeconds();
  state->lastFetchedParameters = info.Parameters;
  // Must come before the save, so that the table which the next run starts from has the rollouts'
  // values too.
  RemoteRolloutHandler::UpdateFetchedParameters(state->lastFetchedParameters);
  savedTable->SetValue(state->lastFetchedParameters);
  // These objects were parsed from the previous table and would hide the new values.
  state->cachedValuesAsObjects.clear();
  const bool isFirst = !std::exchange(state->hasFetchedValues, true);
  kLog.Info("Remote values fetched");
  kLog.Info("On remote values fetched, ab_variant is: " + Manager::ABVariant());
  // Still counts as fetching here: a FetchValues call made inside the callback joins this fetch
  // and is answered by the event below. For the first fetch this callback also sets
  // firstFetchIsComplete, which must be true before listeners ask for more.
  CallBack(onComplete);
  // Cleared before the events, so that a listener can start a fetch of its own.
  state->isFetchingValues = false;
  if (isFirst) Manager::FetchInitialValuesCompleteAction().RaiseGuarded();
  Manager::FetchValuesCompleteAction().RaiseGuarded();

  if (!Manager::FetchAgainOnSuccessfulFetch()) return;
  TimeCallbackHandler::CallbackAfterUnscaledTime(kFetchAgainSeconds, [] { Manager::FetchValues(); });
  // Cleared as soon as the follow-up is scheduled, or that one's success would schedule another,
  // and so on without end.
  Manager::SetFetchAgainOnSuccessfulFetch(false);
}

// Leaves the table, the parsed objects and lastFetchTime as they were, so the game goes on with
// its earlier values.
void OnFetchFailed(const engine::Action<>& onFail) {
  kLog.Info("RemoteConfig fetch process failed");
  CallBack(onFail);
  state->isFetchingValues = false;
  Manager::FetchValuesFailAction().RaiseGuarded();
}

// Both callers get here only when isInitialized is set, so EnsureInitialized runs the lambda at
// once.
void ProcessFetchValues(const engine::Action<>& onComplete, const engine::Action<>& onFail) {
  kLog.Info("ProcessFetchValues called. Will ensure system is initialized before continuing");
  state->isFetchingValues = true;
  Manager::EnsureInitialized([onComplete, onFail] {
    kLog.Info("System confirmed as initialized. Will now request the RemoteConfigPlatform calls FetchValues");
    // Guarded because isFetchingValues is already set: an error let through here would keep the
    // platform from being asked, and no outcome would ever clear the flag.
    Manager::FetchValuesStartAction().RaiseGuarded();
    state->remoteConfigPlatform->FetchValues([onComplete](const RemoteFetchInfo& info) { OnFetched(info, onComplete); },
                                             [onFail] { OnFetchFailed(onFail); });
  });
}

// Only a table that was applied ends it: an answer after its time-out brings none, so the retries go on.
void PerformFirstFetch() {
  if (state->isPerformingFirstFetch || state->firstFetchIsComplete) return;
  state->isPerformingFirstFetch = true;

  const auto complete = [] {
    kLog.Info("Completed first fetch");
    state->isPerformingFirstFetch = false;
    state->firstFetchIsComplete = true;
  };
  const auto retry = [] {
    kLog.Info("First RemoteConfig fetch failed. Will try fetch again in " + std::to_string(kRetrySeconds) + " seconds");
    TimeCallbackHandler::CallbackAfterUnscaledTime(kRetrySeconds, [] {
      kLog.Info("Retry first fetch timer is complete. PerformFirstFetch again");
      // Has to be cleared before the call, or the check at the top of PerformFirstFetch would
      // return and end the retries.
      state->isPerformingFirstFetch = false;
      PerformFirstFetch();
    });
  };
  kLog.Info("First fetch directly calls ProcessFetchValues");
  ProcessFetchValues(complete, retry);
}

// The flag comes first, or the fetch would wait for InitializedAction. As the fetch is started
// before that event is raised, listeners hear FetchValuesStartAction before InitializedAction.
void OnPlatformAndSceneReady() {
  state->isInitialized = true;
  PerformFirstFetch();
  Manager::InitializedAction().Raise();
}

void OnUserRequestedAppFocusAction(bool hasFocus) {
  if (!hasFocus || !state->hasFetchedValues) return;
  // After a success at second 100, a return at 159 does nothing and one at 160 fetches.
  if (engine::Clock::UnscaledSeconds() - state->lastFetchTime >= Manager::RepeatFetchDelay) Manager::FetchValues();
}

void OnEarlyLoadedFirstValidScene() {
  const auto platforms = Helper::AssemblyHelper::CreateInstancesOf<RemoteConfigPlatform>();
  // Exactly one is required: front() needs an element, and with two the service in use would hang
  // on their order.
  if (platforms.empty()) throw engine::Error("No implementations of RemoteConfigPlatform found in assembly");
  if (platforms.size() > 1)
    throw engine::Error("More than one implementation of RemoteConfigPlatform found in assembly");

  // Subscribed here and not in InitializeSystem, so it also happens when a platform was set
  // earlier and the call below does nothing.
  Lifecycle::AppFocusMethodBroadcaster::OnUserRequestedAppFocusAction() += &OnUserRequestedAppFocusAction;
  Manager::InitializeSystem(platforms.front());
}

void RuntimeInitialize() {
  Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() += &OnEarlyLoadedFirstValidScene;
}
const engine::StartupHook hook(&RuntimeInitialize);

}  // namespace

void RemoteConfigManager::InitializeSystem(std::shared_ptr<RemoteConfigPlatform> platform) {
  if (state->remoteConfigPlatform) return;
  state->remoteConfigPlatform = std::move(platform);
  // The platform is stored before this call, because its callback leads to the first fetch, which
  // uses the stored one.
  state->remoteConfigPlatform->Initialize([] {
    // Whichever comes last, the platform or the first scene, starts the fetching.
    if (LifecycleEventBroadcaster::HasStartedFirstScene()) return OnPlatformAndSceneReady();
    LifecycleEventBroadcaster::FirstSceneStartAction() += &OnPlatformAndSceneReady;
  });
}

void RemoteConfigManager::EnsureInitialized(engine::Action<> onIsInitialized) {
  kLog.Info("EnsureInitialized Called");
  if (state->isInitialized) {
    kLog.Info("Is already initialized so callback immediately");
    return onIsInitialized();
  }
  InitializedAction() += [onIsInitialized] {
    kLog.Info("EnsureInitialized receives initialized callback. Confirmed initialized");
    onIsInitialized();
  };
}

// A request that waits is given the next outcome, whatever it is. One made before the first fetch
// is therefore told of a failed first attempt, although the retries go on.
void RemoteConfigManager::FetchValues(engine::Action<> onComplete, engine::Action<> onFail) {
  if (!state->isFetchingValues && state->firstFetchIsComplete) return ProcessFetchValues(onComplete, onFail);

  // One waiter owns both handlers, so expiring it silences the other one as well. The handlers
  // hold it by shared pointer, since nothing else keeps it alive after this method returns.
  const auto waiter = std::make_shared<FetchWaiter>();
  const auto once = [&](const engine::Action<>& callback) {
    return engine::Action<>(waiter.get(), [waiter, callback] {
      // Comes before the callback, so the request counts as answered even if the callback throws.
      waiter->Expire();
      callback();
    });
  };
  FetchValuesCompleteAction() += once(onComplete);
  FetchValuesFailAction() += once(onFail);
}

void RemoteConfigManager::OnAnalyticsUserPropertiesSetThatCouldImmediatelyChangeUserSegment() {
  if (!state->hasFetchedValues) return;
  // Set before the fetch because that may only join a running one, which was perhaps sent before
  // the service knew of the property. The follow-up makes up for it.
  SetFetchAgainOnSuccessfulFetch(true);
  FetchValues();
}

bool RemoteConfigManager::FetchAgainOnSuccessfulFetch() { return savedFetchAgainOnSuccessfulFetch->Value(); }
void RemoteConfigManager::SetFetchAgainOnSuccessfulFetch(bool value) {
  savedFetchAgainOnSuccessfulFetch->SetValue(value);
}

std::optional<std::string> RemoteConfigManager::TryGetValue(std::string_view key) {
  // Scenes that are only read ask too, and then nothing was saved.
  if (!state->hasFetchedValues && !engine::Loop::IsGameRunning()) return std::nullopt;
  // The two tables are never mixed. If the last run saved a=1 and b=1 and this run fetched only
  // a=2, then b isn't found.
  const Texts& texts = state->hasFetchedValues ? state->lastFetchedParameters : savedTable->Value();
  const auto found = texts.find(key);
  if (found == texts.end()) return std::nullopt;
  return found->second;
}

std::string RemoteConfigManager::ABVariant() {
  if (!state->remoteConfigPlatform) return RemoteConfigPlatform::kUnassignedVariant;
  return state->remoteConfigPlatform->ABVariant();
}

engine::Any RemoteConfigManager::TryGetCachedValueAsObject(std::string_view key) {
  const auto found = state->cachedValuesAsObjects.find(key);
  return key.empty() || found == state->cachedValuesAsObjects.end() ? engine::Any() : found->second;
}

void RemoteConfigManager::CacheValueAsObject(std::string_view key, engine::Any valueAsObject) {
  state->cachedValuesAsObjects.insert_or_assign(key, std::move(valueAsObject));
}

void RemoteConfigManager::DeleteRemoteConfigCache() {
  const auto handler = std::make_shared<Save::ResetPersistentDataHandlerRemoteConfigCache>();
  Save::ResetPersistentDataManager::ResetData({handler}, {}, {});
}

bool RemoteConfigManager::IsInitialized() { return state->isInitialized; }
bool RemoteConfigManager::IsFetchingValues() { return state->isFetchingValues; }
bool RemoteConfigManager::HasFetchedValues() { return state->hasFetchedValues; }

}  // namespace Zorv::RemoteConfig
