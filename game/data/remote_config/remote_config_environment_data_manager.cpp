// Tells the service that this is a real player's phone, and clears away what a development run left of its values.
#include "engine/loop/hooks.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/debug_logger.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::RemoteConfig {

// Waits for the first valid scene, since the startup hook only subscribes. Outside development the
// property is then raised, whether or not a development run came before.
class RemoteConfigEnvironmentDataManager {
 public:
  static void RuntimeInitialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &SetUserProperty; }

 private:
  static constexpr char UserPropertyKey[] = "remote_player_state";
  static constexpr char ProductionDefaultValue[] = "production";

  static void SetUserProperty();
};

static const engine::StartupHook hook(&RemoteConfigEnvironmentDataManager::RuntimeInitialize);
// Saved, so that it outlives the run that set it, and kept out of the cloud save because the cache
// it speaks of belongs to this device.
static Save::StaticSaved<RemoteConfigEnvironmentDataManager, Save::SaveValueBool> lastEnvironmentWasDev(
    "RemoteConfigLastEnvironmentWasDev", CloudSave::ExcludeSaveValueFromCloudAttribute());

void RemoteConfigEnvironmentDataManager::SetUserProperty() {
  if (Debugging::EnvironmentDetection::IsDevelopment()) return;
  if (lastEnvironmentWasDev->Value()) {
    // Cleared together with the cache, so that later production runs keep what they have fetched.
    lastEnvironmentWasDev->SetValue(false);
    RemoteConfigManager::DeleteRemoteConfigCache();
  }
  RemoteConfigManager::SetUserPropertyAction().Raise(
      {UserPropertyKey, ProductionDefaultValue, /*couldChangeSegment=*/true});
}

}  // namespace Zorv::RemoteConfig
