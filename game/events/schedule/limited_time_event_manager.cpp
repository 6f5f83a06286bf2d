/*
 * Supplies the major event's scheduler with its table, its way of clearing and its two saved
 * values, and decides when it refreshes. StartUp fills the saved values and subscribes to fetches
 * at once. The first valid scene, like each game reset, fills them again, refreshes and makes sure
 * that the timer runs.
 */
#include "game/events/schedule/limited_time_event_manager.h"

#include "engine/loop/hooks.h"
#include "game/events/schedule/event_scheduler_methods.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::LimitedTimeEvents {
namespace {

using Lifecycle::SceneLoader;
using Timing::SetTimer;

Save::StaticSaved<LimitedTimeEventManager, SaveValueEventState> lastState("LastSetEventState");
Save::StaticSaved<LimitedTimeEventManager, SaveValueEventStateTransition> lastTransition("LastEventStateTransition");

struct State {
  engine::Ref<SetTimer> timer;
};
constinit engine::Static<State> state;

}  // namespace

template <>
struct OwnParts<LimitedTimeEventManager> {
  using Table = DataAssetLimitedTimeEvent;
  using Clearing = ClearEventSaveValuesHandler;
  static SaveValueEventState& LastState() { return *lastState; }
  static SaveValueEventStateTransition& LastTransition() { return *lastTransition; }
};
// Has to follow the specialization of OwnParts: C++ wants that declared before anything would
// instantiate the general template.
template class EventScheduler<LimitedTimeEventManager>;

void LimitedTimeEventManager::Initialize() {
  RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += &LimitedTimeEventManager::Refresh;
  PopulateSaveValues();
  SetInitialized();
}

// A game reset has emptied the saved values; the timer still runs.
void LimitedTimeEventManager::OnLoadedFirstValidSceneOrReset() {
  PopulateSaveValues();
  // Stands before the check of the timer, so that a reset refreshes at once too.
  Refresh();
  // This handler runs after each reset. Without the check, every reset would add one more
  // repeating timer.
  if (state->timer) return;
  state->timer = &SetTimer::StartTimer(1, &LimitedTimeEventManager::Refresh, /*repeating=*/true,
                                       "TimerLimitedTimeEventManagerRefresh", /*keepAcrossScenes=*/true);
}

void LimitedTimeEventManager::StartUp() {
  Initialize();
  SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
      &LimitedTimeEventManager::OnLoadedFirstValidSceneOrReset;
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &LimitedTimeEventManager::OnFocusChange;
}
static const engine::StartupHook hook(&LimitedTimeEventManager::StartUp);

}  // namespace Zorv::LimitedTimeEvents
