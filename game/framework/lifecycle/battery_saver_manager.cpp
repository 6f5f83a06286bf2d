/*
 * Sets the quality level and target frame rate as a pair and remembers which mode is on. At
 * startup the first choice is left to a condition, through ConditionManager::WhenReady; later
 * calls to SetBatterySaverMode override it.
 */
#include "game/framework/lifecycle/battery_saver_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/platform/device_settings.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace Zorv::Lifecycle {
namespace {

using Conditions::ConditionManager;

struct State {
  bool enabled = false;
};
constinit engine::Static<State> state;

}  // namespace

static void SuitDevice() {
  BatterySaverManager::SetBatterySaverMode(
      ConditionManager::IsConditionEnabled(Conditions::ConditionIdConstants::CrappyDevice));
}

void BatterySaverManager::Initialise() { ConditionManager::WhenReady(&SuitDevice); }
static const engine::StartupHook hook(&BatterySaverManager::Initialise);

void BatterySaverManager::SetBatterySaverMode(bool batterySaveEnabled) {
  // Saving means level 0 at 30 frames a second, otherwise level 1 at 45.
  engine::DeviceSettings::SetQualityLevel(batterySaveEnabled ? 0 : 1);
  engine::DeviceSettings::SetTargetFrameRate(batterySaveEnabled ? 30 : 45);
  // Enabled() returns this record and doesn't ask the device, so change both settings through this
  // method to keep it true.
  state->enabled = batterySaveEnabled;
}

bool BatterySaverManager::Enabled() { return state->enabled; }

}  // namespace Zorv::Lifecycle
