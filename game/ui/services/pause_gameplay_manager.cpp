/*
 * Drives the engine's time scale between 0 and 1, either at once or gradually. A gradual change
 * only sets a target and a flag in the shared static state; MoveTimeScale, called by the
 * lifecycle's update action, then does the moving. Startup must have run Initialize for that to
 * happen.
 */
#include "game/ui/services/pause_gameplay_manager.h"

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Game::UI {
namespace {

using engine::Time;

struct State {
  float pauseTransitionSpeed = 3;
  bool isTransitioningTime = false;
  float targetTimeScale = 1;
};
constinit engine::Static<State> state;

void MoveTimeScale() {
  if (!state->isTransitioningTime) return;
  // Unscaled time is needed here: at scale 0 the scaled delta is 0 too, and a resume would never
  // get going. At speed 3 and 60 updates a second the step is 0.05, so a full change takes 20
  // updates.
  const float step = state->pauseTransitionSpeed * Time::UnscaledDelta();
  Time::SetScale(engine::MoveTowards(Time::Scale(), state->targetTimeScale, step));
  state->isTransitioningTime = !engine::Approximately(Time::Scale(), state->targetTimeScale);
}

const engine::StartupHook hook(&PauseGameplayManager::Initialize);

}  // namespace

void PauseGameplayManager::Initialize() {
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction().Resubscribe(&MoveTimeScale);
}

void PauseGameplayManager::Pause(bool pause) {
  // Ends a transition under way, so the next update leaves the scale alone.
  state->isTransitioningTime = false;
  state->targetTimeScale = pause ? 0 : 1;
  ApplyTimescale(state->targetTimeScale);
}

// Turning round halfway goes on from the current scale, since only the target changes.
void PauseGameplayManager::PauseWithTransition(bool pause) {
  state->isTransitioningTime = true;
  state->targetTimeScale = pause ? 0 : 1;
}

void PauseGameplayManager::ApplyTimescale(float scale) { Time::SetScale(scale); }

bool PauseGameplayManager::IsTransitioningTime() { return state->isTransitioningTime; }
float PauseGameplayManager::TargetTimeScale() { return state->targetTimeScale; }
float PauseGameplayManager::PauseTransitionSpeed() { return state->pauseTransitionSpeed; }
void PauseGameplayManager::SetPauseTransitionSpeed(float speed) { state->pauseTransitionSpeed = speed; }

}  // namespace Game::UI
