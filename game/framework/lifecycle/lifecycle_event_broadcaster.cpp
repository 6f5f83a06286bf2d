/*
 * Turns the callbacks of one engine component into static events. Each scene load creates a
 * short-lived trigger object, whose start raises the scene start events and sets a flag that the
 * next EachFrame uses up. Pause, focus and quit each go through early, normal and late tiers in
 * that order. The shared state also records quitting, which silences the update events, and the
 * time of the last focus loss.
 */
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/tier.h"
#include "game/framework/objects/instantiate_helper.h"

namespace Zorv::Lifecycle {
namespace {

constexpr int kBeforeAllOthers = -1'000'000;

struct State {
  engine::Ref<LifecycleEventBroadcaster> instance;
  bool isQuitting = false;
  bool hasStartedFirstScene = false;
  bool hasJustStartedScene = false;
  float timeFocusLost = 0;
};
constinit engine::Static<State> state;

// Starts together with the components of the scene that has just loaded.
class SceneStartTrigger : public engine::Component {
 public:
  explicit SceneStartTrigger(engine::Action<> startAction) : startAction(std::move(startAction)) {}

 private:
  void WhenStarted() override {
    // The action below is a member of this component, so this relies on the object outliving the
    // call to Destroy.
    Owner().Destroy();
    startAction();
  }

  engine::Action<> startAction;
};

}  // namespace

void LifecycleEventBroadcaster::Initialize() {
  SceneLoader::LoadedSceneAction() += &OnSceneLoaded;
  state->instance = Helper::InstantiateHelper::InstantiateComponent<LifecycleEventBroadcaster>(true);
}
static const engine::StartupHook hook(&LifecycleEventBroadcaster::Initialize);

void LifecycleEventBroadcaster::OnSceneLoaded() {
  // Loading only plants the trigger; the start events wait until it starts.
  engine::Object::Create("SceneStartTrigger").Add<SceneStartTrigger>(&OnSceneStart);
}

void LifecycleEventBroadcaster::OnSceneStart() {
  // The exchange returns the old value and stores true, so the first scene's event is raised once,
  // and its handlers already see HasStartedFirstScene as true.
  if (!std::exchange(state->hasStartedFirstScene, true)) RaiseTier("FirstSceneStartAction", FirstSceneStartAction());
  RaiseTier("SceneStartAction", SceneStartAction());
  // Set after the start handlers have run, for EachFrame to pick up.
  state->hasJustStartedScene = true;
}

void LifecycleEventBroadcaster::EachFrame() {
  if (IsQuitting()) return;
  UpdateAction().RaiseGuarded();
  // Cleared before the event is raised, so a scene that starts during its handlers can set it
  // again for a later frame. Two scenes that start before the same frame share one event.
  if (std::exchange(state->hasJustStartedScene, false)) {
    RaiseTier("FirstFrameAfterSceneStartAction", FirstFrameAfterSceneStartAction());
  }
}

void LifecycleEventBroadcaster::AfterUpdate() {
  if (!IsQuitting()) LateUpdateAction().RaiseGuarded();
}

void LifecycleEventBroadcaster::FixedStep() {
  if (!IsQuitting()) FixedUpdateAction().RaiseGuarded();
}

void LifecycleEventBroadcaster::GuiPass() { OnGUIAction().RaiseGuarded(); }

void LifecycleEventBroadcaster::WhenPauseChanged(bool isPaused) {
  // Only the name passed to RaiseTier gets this suffix; handlers receive the bool.
  const std::string change = isPaused ? " (paused)" : " (resumed)";
  RaiseTier("ApplicationPauseEarlyAction" + change, ApplicationPauseEarlyAction(), isPaused);
  RaiseTier("ApplicationPauseAction" + change, ApplicationPauseAction(), isPaused);
  RaiseTier("ApplicationPauseLateAction" + change, ApplicationPauseLateAction(), isPaused);
}

void LifecycleEventBroadcaster::WhenFocusChanged(bool hasFocus) {
  const std::string change = hasFocus ? " (gained)" : " (lost)";
  RaiseTier("ApplicationFocusEarlyAction" + change, ApplicationFocusEarlyAction(), hasFocus);
  RaiseTier("ApplicationFocusAction" + change, ApplicationFocusAction(), hasFocus);
  RaiseTier("ApplicationFocusLateAction" + change, ApplicationFocusLateAction(), hasFocus);

  // Taken after the focus tiers have run, so time away leaves out the handlers of the loss but
  // includes those of the gain.
  const float now = engine::Time::RealSinceStart();
  if (!hasFocus) {
    state->timeFocusLost = now;
    return;
  }
  // Lost at 100.0 and regained at 130.5 gives 30.5 seconds.
  const ApplicationGainFocusInfo info{now - state->timeFocusLost};
  RaiseTier(engine::FormatInvariant("ApplicationGainFocusAction ({0:0.#} s away)", info.timeAway),
            ApplicationGainFocusAction(), info);
}

void LifecycleEventBroadcaster::WhenQuitting() {
  // Set before the tiers, so quit handlers see IsQuitting as true and no later step raises the
  // update events.
  state->isQuitting = true;
  RaiseTier("ApplicationQuitEarlyAction", ApplicationQuitEarlyAction());
  RaiseTier("ApplicationQuitAction", ApplicationQuitAction());
  RaiseTier("ApplicationQuitLateAction", ApplicationQuitLateAction());
}

void LifecycleEventBroadcaster::Describe(engine::TypeOf<LifecycleEventBroadcaster>& type) {
  // The order far below zero puts this component's steps ahead of the others, so UpdateAction
  // handlers run before other components' frame steps.
  type.Base<engine::Component>().Mark(engine::StepOrder{kBeforeAllOthers});
}
static const engine::Registered<LifecycleEventBroadcaster> registered;

bool LifecycleEventBroadcaster::HasStartedFirstScene() { return state->hasStartedFirstScene; }

void LifecycleEventBroadcaster::SetHasStartedFirstScene(bool value) { state->hasStartedFirstScene = value; }

bool LifecycleEventBroadcaster::IsQuitting() { return state->isQuitting; }

engine::Ref<LifecycleEventBroadcaster> LifecycleEventBroadcaster::Instance() { return state->instance; }

}  // namespace Zorv::Lifecycle
