// The game's client of the remote-configuration service. Most code reads typed remote values instead (remote_values.h).
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/storage/guid.h"
#include "engine/types/any.h"
#include "game/data/remote_config/remote_config_platform.h"

namespace Zorv::RemoteConfig {

// Holds the table of the latest fetch of this run, and the values parsed from it. Until it is given a platform that
// answers, there is no table and whoever asks for a fetch goes on waiting.
class RemoteConfigManager {
 public:
  // Once a run. The first fetch starts when the platform is ready and the first scene has started.
  static void InitializeSystem(std::shared_ptr<RemoteConfigPlatform> platform);
  static void EnsureInitialized(engine::Action<> onIsInitialized);

  // Starts a fetch, or joins the one that is running or still to come. One of the two is called, once.
  static void FetchValues(engine::Action<> onComplete = {}, engine::Action<> onFail = {});

  static std::optional<std::string> TryGetValue(std::string_view key);
  // Parsed values last until the next successful fetch. The empty key is never found.
  static engine::Any TryGetCachedValueAsObject(std::string_view key);
  static void CacheValueAsObject(std::string_view key, engine::Any valueAsObject);

  static bool IsInitialized();
  static bool IsFetchingValues();
  static bool HasFetchedValues();

  static inline engine::StaticEvent<> InitializedAction;
  static inline engine::StaticEvent<> FetchValuesStartAction;
  // Just before the run's first FetchValuesCompleteAction.
  static inline engine::StaticEvent<> FetchInitialValuesCompleteAction;
  static inline engine::StaticEvent<> FetchValuesCompleteAction;
  static inline engine::StaticEvent<> FetchValuesFailAction;

 private:
  static void OnPlatformAndSceneReady();
  static void PerformFirstFetch();
  static void OnFirstFetchComplete();
  static void OnFirstFetchFailed();
  static void ProcessFetchValues(engine::Action<> onComplete, engine::Action<> onFail);
  static void OnFetched(const RemoteFetchInfo& info, const engine::Action<>& onComplete);
  static void OnFetchFailed(const engine::Action<>& onFail);
};

}  // namespace Zorv::RemoteConfig
