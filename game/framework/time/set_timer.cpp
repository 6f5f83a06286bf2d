/*
 * Counts a remaining time down by each frame's seconds while the timer is active and not paused.
 * Activation decides where a run begins: it keeps what is left of a run that was under way, or
 * fills up from the duration. A timer can be made idle on a new object, or made, set up and
 * started in one call. When it repeats, the time by which one run went over is taken off the next.
 */
#include "game/framework/time/set_timer.h"

#include "engine/math/scalar.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/framework/time/time_helper.h"

namespace Zorv::Timing {

SetTimer& SetTimer::CreateTimerInScene(std::string name, bool keepAcrossScenes, bool useUnscaledTime) {
  auto& timer = Helper::InstantiateHelper::InstantiateComponent<SetTimer>(keepAcrossScenes, std::move(name));
  timer.useUnscaledTime = useUnscaledTime;
  return timer;
}

SetTimer& SetTimer::StartTimer(float duration, engine::Action<> onComplete, bool repeating, std::string objectName,
                               bool keepAcrossScenes, bool useUnscaledTime) {
  if (objectName.empty()) objectName = "Timer " + engine::ToText(duration) + "s";
  SetTimer& timer = CreateTimerInScene(std::move(objectName), keepAcrossScenes, useUnscaledTime);
  timer.SetRepeatTimerOnComplete(repeating);
  // Must come before the activation, which fills the remaining time from the duration.
  timer.SetTimerDuration(duration);
  // The repeat setting is read at completion, so a change made while the timer runs still counts.
  timer.TimerCompleteAction() += [&timer, onComplete = std::move(onComplete)] {
    // It goes at the end of the frame, also when onComplete fails.
    if (!timer.RepeatTimerOnComplete()) timer.Owner().Destroy();
    onComplete();
  };
  timer.ActivateTimer(true);
  return timer;
}

// With a duration of 10, setting 15 makes both 15, so the elapsed time is 0 and not -5; setting 4
// leaves the duration at 10.
void SetTimer::SetTimeRemaining(double seconds) {
  timeRemaining = static_cast<float>(seconds);
  timerDuration = engine::Max(timerDuration, timeRemaining);
}

void SetTimer::IncrementRemainingTime(float seconds) {
  if (TimerIsActive()) timeRemaining += seconds;
}

// A timer activated before this runs stays active; the flag keeps it from being switched off here.
void SetTimer::Initialize() {
  if (!hasActivateBeenCalled) ActivateTimer(false);
}

void SetTimer::WhenEnabled() {
  if (!resetAndActivateOnEnable) return;
  timeRemaining = timerDuration;
  ActivateTimer(true);
}

void SetTimer::WhenStarted() {
  if (activateTimerOnStart) ActivateTimer(true);
}

void SetTimer::WhenFocusChanged(bool hasFocus) {
  if (hasFocus) isAppResumingFromBackground = true;
}

// The 0 left by a deactivation makes the next activation start in full. With 4 of 10 seconds left,
// an activation changes nothing and the run goes on from 4.
void SetTimer::OnActivateTimer(bool activate) {
  hasActivateBeenCalled = true;
  if (!activate) {
    timeRemaining = 0;
  } else if (engine::Approximately(CompleteFraction(), 1)) {
    timeRemaining = GetTimerDuration();
  }
}

// The flag is tested last, so only a frame that would have counted uses it up: a timer paused on
// return skips its first frame after the pause instead.
void SetTimer::UpdateTimer() {
  if (!TimerIsActive() || IsPaused() || std::exchange(isAppResumingFromBackground, false)) return;
  timeRemaining -= TimeHelper::GetDeltaTimeButIgnoreIncreasedTimeFromSceneLoad(useUnscaledTime) * deltaTimeMultiplier;
}

// A run of 1 second that ends at -0.1 has an overshoot of 0.1, so the next one starts at 0.9 and
// the error doesn't add up over the repeats. The overshoot is read before the activation, which
// may refill timeRemaining, and applied after it.
void SetTimer::OnTimerRepeatReset() {
  const float overshoot = -timeRemaining;
  ActivateTimer(true);
  SetTimeRemaining(timerDuration - overshoot);
}

void SetTimer::Describe(engine::TypeOf<SetTimer>& type) {
  type.Base<BaseTimer>()
      .Field("timerDuration", &SetTimer::timerDuration)
      .Field("timeRemaining", &SetTimer::timeRemaining)
      .Field("resetAndActivateOnEnable", &SetTimer::resetAndActivateOnEnable)
      .Field("useUnscaledTime", &SetTimer::useUnscaledTime)
      .Field("activateTimerOnStart", &SetTimer::activateTimerOnStart)
      .Field("DeltaTimeMultiplier", &SetTimer::deltaTimeMultiplier)
      .Operation("SetTimerDuration", &SetTimer::SetTimerDuration)
      .Operation("SetTimeRemaining", &SetTimer::SetTimeRemaining)
      .Operation("IncrementRemainingTime", &SetTimer::IncrementRemainingTime)
      .Operation("SetToUseUnscaledTime", &SetTimer::SetToUseUnscaledTime)
      .Operation("SetDeltaTimeMultiplier", &SetTimer::SetDeltaTimeMultiplier);
}
static const engine::Registered<SetTimer> registered;

}  // namespace Zorv::Timing
