#include "game/data/remote_config/remote_config_platform.h"

#include "game/data/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::RemoteConfig {

void RemoteConfigPlatform::Initialize(engine::Action<> onComplete) {
  ProcessInitialize(std::move(onComplete), [this] { fetchCompleteAction.Raise(); });
}

void RemoteConfigPlatform::FetchValues(engine::Action<RemoteFetchInfo> onComplete, engine::Action<> onFail) {
  const auto onFetchedValues = [onComplete](const RemoteFetchInfo& info) {
    Debugging::DebugLogger::Log<Debugging::RemoteConfigLogs>("Base RemoteConfigPlatform receives onFetchedValues");
    onComplete(info);
  };
  ProcessFetchValues(onFetchedValues, std::move(onFail));
}

}  // namespace Zorv::RemoteConfig
