/*
 * Moves a time along a curve towards one of its ends and raises the curve's value there, times a
 * multiplier. A start sets the target in RunTo, EachFrame steps towards it, and both go through
 * UpdateTime. That raises the value and, once the target is reached, disables the component and
 * runs the completion.
 */
#include "game/ui/parts/motion/transition_animation_curve.h"

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Zorv::UI {

void TransitionAnimationCurve::WhenCreated() {
  BaseTransition::WhenCreated();
  // A transition that was already called needs its frames, so it must not be switched off here.
  if (!TransitionHasBeenCalled() && StartSyncState == SyncState::NoSync) SetEnabled(false);
}

void TransitionAnimationCurve::StartTransitionIn(bool instant, engine::Action<> onComplete) {
  RunTo(EndTime(), instant, std::move(onComplete));
}

void TransitionAnimationCurve::StartTransitionOut(bool instant, engine::Action<> onComplete) {
  RunTo(StartTime(), instant, std::move(onComplete));
}

void TransitionAnimationCurve::RunTo(float time, bool instant, engine::Action<> onComplete) {
  SetEnabled(true);
  targetCurveTime = time;
  completeAction = std::move(onComplete);
  // This comes last because it may finish at once: when instant, or when the time already stands
  // at the target.
  UpdateTime(instant ? targetCurveTime : currentCurveTime);
}

void TransitionAnimationCurve::EachFrame() {
  const float seconds = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
  UpdateTime(engine::MoveTowards(currentCurveTime, targetCurveTime, seconds * transitionSpeed));
}

void TransitionAnimationCurve::UpdateTime(float time) {
  currentCurveTime = time;
  const float value = transitionCurve.Evaluate(time) * valueMultiplier;
  valueUpdatedEvent.Raise(value);
  valueUpdatedAction.Raise(value);

  const bool isGoingIn = engine::Approximately(targetCurveTime, EndTime());
  // Going in ends at or above the target, going out at or below it: 0.4 on the way to 0 goes on.
  if (isGoingIn ? time < targetCurveTime : time > targetCurveTime) return;
  // Disabled before the call, so that a new run started by the completion is not switched off
  // here.
  SetEnabled(false);
  completeAction();
}

void TransitionAnimationCurve::Describe(engine::TypeOf<TransitionAnimationCurve>& type) {
  type.Base<BaseTransition>()
      .Field("transitionCurve", &TransitionAnimationCurve::transitionCurve)
      .Field("transitionSpeed", &TransitionAnimationCurve::transitionSpeed)
      .Field("valueMultiplier", &TransitionAnimationCurve::valueMultiplier)
      .Field("useUnscaledTime", &TransitionAnimationCurve::useUnscaledTime)
      .Field("valueUpdatedEvent", &TransitionAnimationCurve::valueUpdatedEvent)
      .Operation("UpdateTime", &TransitionAnimationCurve::UpdateTime);
}
static const engine::Registered<TransitionAnimationCurve> registered;

}  // namespace Zorv::UI
