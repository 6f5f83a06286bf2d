// Joins remote configuration and analytics: each has user properties to tell the other of.
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::Analytics {
namespace {

using RemoteConfig::RemoteConfigManager;

void SetProperty(const RemoteConfig::RemoteUserProperty& property) {
  const auto value = std::visit([](const auto& held) { return ParameterValue(held); }, property.value);
  AnalyticsManager::SetUserProperties({{property.key, value, /*OnlySetOnce=*/false, property.couldChangeSegment}});
}

void Join() {
  RemoteConfigManager::SetUserPropertyAction() += &SetProperty;
  AnalyticsManager::UserPropertiesSetThatCouldImmediatelyChangeUserSegmentAction() +=
      &RemoteConfigManager::OnAnalyticsUserPropertiesSetThatCouldImmediatelyChangeUserSegment;
}
const engine::StartupHook hook(&Join);

}  // namespace
}  // namespace Zorv::Analytics
