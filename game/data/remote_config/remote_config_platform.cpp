/*
 * Puts fixed entry points before a service's own ProcessInitialize and ProcessFetchValues. A
 * fetched table is logged on its way to the caller, while failures go straight through.
 */
#include "game/data/remote_config/remote_config_platform.h"

#include "game/data/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::RemoteConfig {

constexpr Debugging::CategoryLog<Debugging::RemoteConfigLogs> kLog;

void RemoteConfigPlatform::Initialize(engine::Action<> onComplete) {
  // Captures this, so the platform must outlive the service's calls.
  ProcessInitialize(std::move(onComplete), [this] { fetchCompleteAction.Raise(); });
}

void RemoteConfigPlatform::FetchValues(engine::Action<RemoteFetchInfo> onComplete, engine::Action<> onFail) {
  const auto onFetchedValues = [onComplete](const RemoteFetchInfo& info) {
    kLog.Info("Base RemoteConfigPlatform receives onFetchedValues");
    onComplete(info);
  };
  ProcessFetchValues(onFetchedValues, std::move(onFail));
}

}  // namespace Zorv::RemoteConfig
