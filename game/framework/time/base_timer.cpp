/*
 * Runs a countdown whose remaining time and duration a subclass supplies. While the timer is
 * active and has a duration, each frame lets the subclass update and then goes through Refresh,
 * which raises the time and the fraction, the whole seconds if they have changed, and then looks
 * for the end. Activation goes through Refresh too, so a run that is already over completes inside
 * that call.
 */
#include "game/framework/time/base_timer.h"

#include "engine/math/scalar.h"
#include "engine/types/describe.h"

namespace Zorv::Timing {

void BaseTimer::ActivateTimer(bool activate) {
  timerIsActive = activate;
  OnActivateTimer(activate);
  if (activate) Refresh();
}

int BaseTimer::SecondsRemaining() const { return engine::CeilToInt(TimeRemaining()); }

float BaseTimer::CompleteFraction() const {
  // The range runs backwards, from the duration down to 0: with 4 of 10 seconds left the result is
  // 0.6.
  return engine::InverseLerp(GetTimerDuration(), 0, static_cast<float>(TimeRemaining()));
}

bool BaseTimer::IsComplete() const {
  const auto remaining = static_cast<float>(TimeRemaining());
  return remaining < 0 || engine::Approximately(remaining, 0);
}

bool BaseTimer::TimerIsInitialized() const { return !engine::Approximately(GetTimerDuration(), 0); }

void BaseTimer::EachFrame() {
  if (!timerIsActive || !TimerIsInitialized()) return;
  UpdateTimer();
  Refresh();
}

void BaseTimer::Refresh() {
  timeUpdatedEvent.Raise(TimeRemaining());
  fractionCompleteUpdatedEvent.Raise(CompleteFraction());
  if (const int seconds = SecondsRemaining(); seconds != lastBroadcastSecondsRemainingValue) {
    lastBroadcastSecondsRemainingValue = seconds;  // First, since a listener that activates the timer comes back here.
    secondsRemainingUpdatedAction.Raise(seconds);
    secondsRemainingUpdatedEvent.Raise(seconds);
  }
  CheckForCompletion();
}

void BaseTimer::CheckForCompletion() {
  if (!IsComplete()) {
    // Time left arms the announcement and the exchange below disarms it, so a finished run isn't
    // announced again until a check has found time left.
    canCallTimerComplete = true;
    return;
  }
  // Cleared before OnTimerRepeatReset, which may activate the timer again. Cleared later, it would
  // stop the new run.
  timerIsActive = false;
  if (!HasRun() || !std::exchange(canCallTimerComplete, false)) return;
  OnTimerComplete();
  if (repeatTimerOnComplete) OnTimerRepeatReset();
  timerCompleteAction.Raise();
  timerCompleteEvent.Raise();
}

void BaseTimer::Describe(engine::TypeOf<BaseTimer>& type) {
  type.Base<engine::Component>()
      .Field("description", &BaseTimer::description)
      .Field("timerCompleteEvent", &BaseTimer::timerCompleteEvent)
      .Field("secondsRemainingUpdatedEvent", &BaseTimer::secondsRemainingUpdatedEvent)
      .Field("fractionCompleteUpdatedEvent", &BaseTimer::fractionCompleteUpdatedEvent)
      .Field("timeUpdatedEvent", &BaseTimer::timeUpdatedEvent)
      .Field("RepeatTimerOnComplete", &BaseTimer::repeatTimerOnComplete)
      .Field("IsPaused", &BaseTimer::isPaused)
      .Operation("ActivateTimer", &BaseTimer::ActivateTimer)
      .Operation("ResetTimer", &BaseTimer::ResetTimer)
      .Operation("SetIsPaused", &BaseTimer::SetIsPaused);
}
static const engine::Registered<BaseTimer> registered;

}  // namespace Zorv::Timing
