// An idle game is watched more than it is touched, so the screen stays on.
#include "engine/loop/hooks.h"
#include "engine/platform/device_settings.h"

namespace Zorv::Lifecycle::PreventScreenSleep {

static void TurnOffScreenSleep() { engine::DeviceSettings::SetScreenSleep(engine::ScreenSleep::Never); }
static const engine::StartupHook hook(&TurnOffScreenSleep, engine::HookPhase::AfterFirstScene);

}  // namespace Zorv::Lifecycle::PreventScreenSleep
