/*
 * Answers requests for remote values from a list of key and value pairs in an asset. The pairs are
 * searched in order, with no index beside them, so the list may be read or edited without any
 * further step.
 */
#include "game/data/remote_config/remote_config_dummy_settings.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::RemoteConfig {

std::shared_ptr<RemoteConfigDummySettings> RemoteConfigDummySettings::GetSettings() {
  return Lifecycle::ZorvResourcesHelper::LoadObject<RemoteConfigDummySettings>();
}

std::string RemoteConfigDummySettings::GetValue(std::string_view key) const {
  const auto pair = std::ranges::find(configs, key, &ConfigPair::key);
  // A missing key and a pair whose value is empty give the same result, so a caller can't tell
  // them apart.
  return pair == configs.end() ? "" : pair->remoteValue;
}

void RemoteConfigDummySettings::ConfigPair::Describe(engine::TypeOf<ConfigPair>& type) {
  type.Field("key", &ConfigPair::key).Field("remoteValue", &ConfigPair::remoteValue);
}

void RemoteConfigDummySettings::Describe(engine::TypeOf<RemoteConfigDummySettings>& type) {
  type.Base<engine::Asset>().Field("configs", &RemoteConfigDummySettings::configs);
}
static const engine::Registered<RemoteConfigDummySettings> registered;

}  // namespace Zorv::RemoteConfig
