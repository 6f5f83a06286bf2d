#include "game/framework/lifecycle/app_focus_method_broadcaster.h"

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Lifecycle {

void AppFocusMethodBroadcaster::Initialize() {
  SceneLoader::LoadedFirstValidSceneAction() += [] {
    LifecycleEventBroadcaster::ApplicationFocusAction() +=
        [](bool hasFocus) { hasFocus ? OnFocusGained() : OnFocusLost(); };
  };
}
static const engine::StartupHook hook(&AppFocusMethodBroadcaster::Initialize);

void AppFocusMethodBroadcaster::SetAppFocusTriggerInfo(std::string triggerDescription) {
  state->lastMethodSet = AppFocusMethodInfo{std::move(triggerDescription)};
  state->lastMethodSetTime = engine::Time::Now();
}

void AppFocusMethodBroadcaster::OnFocusLost() {
  if (engine::Time::Now() - state->lastMethodSetTime > MethodSetExpireTime) state->lastMethodSet.reset();
  state->systemTriggeredAppFocus = LastMethodSet().has_value();
  if (!SystemTriggeredAppFocus()) OnUserRequestedAppFocusAction().RaiseGuarded(false);
  OnAppFocusAction().RaiseGuarded(false, Method(LastMethodSet()));
}

void AppFocusMethodBroadcaster::OnFocusGained() {
  if (const Method method = LastMethodSet()) {
    OnAppFocusAction().RaiseGuarded(true, method);
  } else {
    OnUserRequestedAppFocusAction().RaiseGuarded(true);
  }
}

}  // namespace Zorv::Lifecycle
