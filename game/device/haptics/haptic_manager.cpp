/*
 * Forwards haptic requests to one controller and keeps the on-off choice in the save. A startup
 * hook waits for the first valid scene, and then InitializeSystem creates the controller,
 * initialises it and gives it the saved choice. Requests made before that do nothing, but the
 * choice can already be read and set.
 */
#include "game/device/haptics/haptic_manager.h"

#include "engine/loop/hooks.h"
#include "engine/text/values.h"
#include "game/device/haptics/haptic_controller.h"
#include "game/device/log_categories.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Haptic {
namespace {

constexpr Debugging::CategoryLog<HapticLogs> kLog;

// Absent until it is first read or set, so that no save can turn "never set" into "off".
Save::StaticSaved<HapticManager, Save::SaveValueOf<std::optional<bool>>> savedHapticEnabled(
    "HapticManagerHapticEnabled", CloudSave::ExcludeSaveValueFromCloudAttribute());

struct State {
  std::shared_ptr<HapticController> controller;  // Set once it is initialised.
};
constinit engine::Static<State> state;

void InitializeSystem() {
  const auto controllers = Helper::AssemblyHelper::CreateInstancesOf<HapticController>();
  if (controllers.empty()) {
    return kLog.Error(
        "No classes found in assembly that implement HapticController. Enable one of the controllers under the Haptic "
        "module in the Zorv Module window");
  }
  if (controllers.size() > 1) {
    kLog.Warning("More than one HapticController found in assembly. Will use the first one found in the assembly");
  }
  // Initialize runs before the pointer is stored, because IsInitialized tests just that pointer.
  // If it throws, the manager stays uninitialised and requests go on doing nothing.
  controllers.front()->Initialize();
  state->controller = controllers.front();

  const bool isEnabled = HapticManager::HapticEnabled();
  // Goes through the manager and not straight to the controller, so listeners that subscribed
  // earlier hear the state as well.
  HapticManager::SetHapticEnabled(isEnabled);
  kLog.Info("Haptic system initialized. Haptics enabled: " + engine::ToText(isEnabled));
}

void RuntimeInitialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializeSystem; }
const engine::StartupHook hook(&RuntimeInitialize);

}  // namespace

bool HapticManager::IsInitialized() { return state->controller != nullptr; }

void HapticManager::Haptic(HapticType hapticType) {
  if (IsInitialized()) state->controller->Haptic(hapticType);
}

void HapticManager::Haptic(std::string_view hapticId) {
  if (IsInitialized()) state->controller->Haptic(hapticId);
}

void HapticManager::TransientHaptic(float amplitude, float frequency) {
  if (IsInitialized()) state->controller->TransientHaptic(amplitude, frequency);
}

void HapticManager::StartContinuousHaptic(float amplitude, float frequency, float duration) {
  if (IsInitialized()) state->controller->StartContinuousHaptic(amplitude, frequency, duration);
}

void HapticManager::StopAllHaptic() {
  if (IsInitialized()) state->controller->StopAllHaptic();
}

bool HapticManager::HapticEnabled() {
  // The first read stores true, so haptics start switched on and the value below is there to
  // dereference.
  if (!savedHapticEnabled->Value()) savedHapticEnabled->SetValue(true);
  return *savedHapticEnabled->Value();
}

void HapticManager::SetHapticEnabled(bool enabled) {
  // Saved even without a controller, so an early choice isn't lost: InitializeSystem reads it back
  // later. The event is raised only once there is a controller.
  savedHapticEnabled->SetValue(enabled);
  if (!IsInitialized()) return;
  // The controller learns of the change before the listeners do, so a handler that plays a haptic
  // on being switched on is heard.
  state->controller->SetHapticEnabled(enabled);
  HapticEnabledStateChangeAction().Raise(enabled);
}

}  // namespace Zorv::Haptic
