/*
 * Sorts focus changes by whether the game announced them. SetAppFocusTriggerInfo records an
 * announcement, the next loss keeps it or drops it as stale, and the return follows what is left.
 * All of this works on one shared state, so a new announcement replaces the previous one.
 */
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Lifecycle {
namespace {

struct State {
  AppFocusMethodBroadcaster::Method lastMethodSet;
  float lastMethodSetTime = 0;
  bool (*isAwaited)() = nullptr;
  bool systemTriggeredAppFocus = false;
};
constinit engine::Static<State> state;

}  // namespace

void AppFocusMethodBroadcaster::Initialize() {
  // Focus changes are listened to only once the first valid scene has loaded; earlier ones raise
  // nothing here.
  SceneLoader::LoadedFirstValidSceneAction() += [] {
    LifecycleEventBroadcaster::ApplicationFocusAction() +=
        [](bool hasFocus) { hasFocus ? OnFocusGained() : OnFocusLost(); };
  };
}
static const engine::StartupHook hook(&AppFocusMethodBroadcaster::Initialize);

void AppFocusMethodBroadcaster::SetAppFocusTriggerInfo(std::string triggerDescription, bool (*isAwaited)()) {
  state->lastMethodSet = AppFocusMethodInfo{std::move(triggerDescription)};
  state->lastMethodSetTime = engine::Time::Now();
  // Stored even when null, so that an earlier announcement's check can't keep this one alive.
  state->isAwaited = isAwaited;
}

void AppFocusMethodBroadcaster::OnFocusLost() {
  const bool isAwaited = state->isAwaited && state->isAwaited();
  // Announced at 10.0, a loss at 10.8 is recent, but one at 11.5 isn't and needs isAwaited to say
  // true.
  const bool isRecent = engine::Time::Now() - state->lastMethodSetTime <= MethodSetExpireTime;
  // Must come before the lines below, which take a remaining method to mean that the game caused
  // the loss.
  if (!isAwaited && !isRecent) state->lastMethodSet.reset();
  state->systemTriggeredAppFocus = LastMethodSet().has_value();
  if (!SystemTriggeredAppFocus()) OnUserRequestedAppFocusAction().RaiseGuarded(false);
  OnAppFocusAction().RaiseGuarded(false, Method(LastMethodSet()));
}

void AppFocusMethodBroadcaster::OnFocusGained() {
  // The method isn't cleared here; it stays until a later loss finds it stale or something
  // replaces it.
  if (const Method method = LastMethodSet()) {
    OnAppFocusAction().RaiseGuarded(true, method);
  } else {
    OnUserRequestedAppFocusAction().RaiseGuarded(true);
  }
}

const AppFocusMethodBroadcaster::Method& AppFocusMethodBroadcaster::LastMethodSet() { return state->lastMethodSet; }

void AppFocusMethodBroadcaster::SetLastMethodSet(Method method) { state->lastMethodSet = std::move(method); }

bool AppFocusMethodBroadcaster::SystemTriggeredAppFocus() { return state->systemTriggeredAppFocus; }

void AppFocusMethodBroadcaster::SetSystemTriggeredAppFocus(bool value) { state->systemTriggeredAppFocus = value; }

}  // namespace Zorv::Lifecycle
