/*
 * Supplies the mini event's scheduler with its table, its way of clearing and its two saved
 * values, and starts it. StartUp only subscribes; all else waits for the first valid scene, when
 * Initialize fills the saved values and hooks up focus and fetches. Each game reset runs
 * Initialize again.
 */
#include "game/events/schedule/mini_event_manager.h"

#include "engine/loop/hooks.h"
#include "game/events/schedule/event_scheduler_methods.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace {

using Gameplay::Events::MiniEventManager;
using namespace Zorv::LimitedTimeEvents;

Zorv::Save::StaticSaved<MiniEventManager, SaveValueEventState> lastMiniEventState("LastSetMiniEventState");
Zorv::Save::StaticSaved<MiniEventManager, SaveValueEventStateTransition> lastMiniEventTransition(
    "LastMiniEventStateTransition");

}  // namespace

namespace Zorv::LimitedTimeEvents {

template <>
struct OwnParts<MiniEventManager> {
  using Table = Gameplay::Events::DataAssetMiniEventStatus;
  using Clearing = Gameplay::Events::MiniEventCleanSaveValuesHolder;
  static SaveValueEventState& LastState() { return *lastMiniEventState; }
  static SaveValueEventStateTransition& LastTransition() { return *lastMiniEventTransition; }
};
template class EventScheduler<MiniEventManager>;

}  // namespace Zorv::LimitedTimeEvents

namespace Gameplay::Events {

// With the first valid scene, and again after each game reset, which has emptied the saved values.
void MiniEventManager::Initialize() {
  // Outside the check below, because a reset needs the values filled anew.
  PopulateSaveValues();
  // Keeps a reset from subscribing a second time, which would make each fetch refresh twice.
  if (!IsInitialized()) {
    Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &MiniEventManager::OnFocusChange;
    Zorv::RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += &MiniEventManager::Refresh;
    SetInitialized();
  }
  // Without a network the week that is known goes on.
  if (GetEventStatusInfo()->EventState() != EventState::Disabled) Refresh();
}

void MiniEventManager::StartUp() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &MiniEventManager::Initialize;
}
static const engine::StartupHook hook(&MiniEventManager::StartUp);

}  // namespace Gameplay::Events
