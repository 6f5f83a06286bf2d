/*
 * Counts down between two dates and, unless it stands still, takes what remains from the clock at
 * each query instead of adding up frames. The overloads that get a span, seconds or no start work
 * out the missing date and end in the one with two dates, which stores them and starts the run
 * through InitializeTimer. Both dates must be on the clock that useUtc and useSecureTime select,
 * because the remaining time is measured against it.
 */
#include "game/framework/time/real_time_countdown_timer.h"

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/numbers/math_helper.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/framework/time/time_helper.h"

namespace Zorv::Timing {

static std::int64_t WholeSeconds(engine::DateTime date) { return date.Ticks() / engine::TimeSpan::kTicksPerSecond; }

engine::DateTime RealTimeCountdownTimer::GetDateTimeNow(bool useUtc, bool useSecureTime) {
  if (useSecureTime) return useUtc ? engine::Time::TrustedUtcNow() : engine::Time::TrustedLocalNow();
  return useUtc ? engine::Time::UtcNow() : engine::Time::LocalNow();
}

RealTimeCountdownTimer& RealTimeCountdownTimer::CreateTimerInScene(const Options& options) {
  auto& timer =
      Helper::InstantiateHelper::InstantiateComponent<RealTimeCountdownTimer>(options.keepAcrossScenes, options.name);
  timer.useUtc = options.useUtc;
  timer.useSecureTime = options.useSecureTime;
  timer.SetRepeatTimerOnComplete(options.repeating);
  // DateTimeNow reads useUtc and useSecureTime, so both must be set before this.
  timer.startDate = timer.DateTimeNow();
  return timer;
}

RealTimeCountdownTimer& RealTimeCountdownTimer::StartTimer(DateTime startDate, DateTime endDate,
                                                           const Options& options) {
  RealTimeCountdownTimer& timer = CreateTimerInScene(options);
  // The option has to be passed on, since ActivateTimer overwrites useUtc and its default would
  // put a local timer on UTC. If the end has passed, the completion is raised before the caller
  // has the timer. To hear it, create the timer with CreateTimerInScene, subscribe, and then
  // activate it.
  timer.ActivateTimer(startDate, endDate, options.useUtc);
  return timer;
}

RealTimeCountdownTimer& RealTimeCountdownTimer::StartTimer(DateTime endDate, const Options& options) {
  return StartTimer(GetDateTimeNow(options.useUtc, options.useSecureTime), endDate, options);
}

RealTimeCountdownTimer& RealTimeCountdownTimer::StartTimer(DateTime startDate, TimeSpan timeSpanUntilComplete,
                                                           const Options& options) {
  return StartTimer(startDate, startDate + timeSpanUntilComplete, options);
}

RealTimeCountdownTimer& RealTimeCountdownTimer::StartTimer(TimeSpan timeSpanUntilComplete, const Options& options) {
  return StartTimer(GetDateTimeNow(options.useUtc, options.useSecureTime), timeSpanUntilComplete, options);
}

void RealTimeCountdownTimer::ActivateTimer(DateTime start, DateTime end, bool onUtc) {
  useUtc = onUtc;
  startDate = start;
  endDate = end;
  InitializeTimer();
}

void RealTimeCountdownTimer::ActivateTimer(DateTime endTime, bool onUtc) {
  // Now is read on the clock that the argument names, not on the one the timer used before, so
  // that start and end match.
  ActivateTimer(GetDateTimeNow(onUtc, useSecureTime), endTime, onUtc);
}

void RealTimeCountdownTimer::ActivateTimer(DateTime start, TimeSpan timeSpanUntilComplete, bool onUtc) {
  ActivateTimer(start, start + timeSpanUntilComplete, onUtc);
}

void RealTimeCountdownTimer::ActivateTimer(TimeSpan timeSpanUntilComplete, bool onUtc) {
  ActivateTimer(GetDateTimeNow(onUtc, useSecureTime), timeSpanUntilComplete, onUtc);
}

void RealTimeCountdownTimer::ActivateTimer(DateTime start, double durationSeconds, bool onUtc) {
  ActivateTimer(start, TimeSpan::FromSeconds(durationSeconds), onUtc);
}

void RealTimeCountdownTimer::ActivateTimer(double durationSeconds, bool onUtc) {
  ActivateTimer(TimeSpan::FromSeconds(durationSeconds), onUtc);
}

void RealTimeCountdownTimer::InitializeTimer() {
  standsStill = false;
  timerDuration = static_cast<float>((endDate - startDate).TotalSeconds());
  // All the state must be in place before the activation, which reports the time at once and may
  // find the run already over.
  timerIsInitialized = true;
  ActivateTimer(true);
}

void RealTimeCountdownTimer::DeactivateTimer() {
  timerIsInitialized = false;
  ActivateTimer(false);
}

void RealTimeCountdownTimer::CancelTimer() {
  // An active timer isn't switched off here. Its next frame reports 0 seconds left, and the check
  // for completion then deactivates it without an announcement, because HasRun is false.
  timerIsInitialized = false;
  completedCycles = 0;
}

// Its dates begin where it stopped, so what is left is their whole length.
void RealTimeCountdownTimer::SetStandsStill(bool value) {
  if (value == standsStill || !TimerIsActive()) return;
  // Restarts from now with what is left: a timer with 4 of 10 seconds to go gets dates 4 seconds
  // apart. The flag is set afterwards because the activation clears it.
  ActivateTimer(TimeRemaining(), useUtc);
  standsStill = value;
}

// This doesn't activate the timer, so one that has completed also needs an activation before
// frames move it again.
void RealTimeCountdownTimer::ResetTimer() { endDate = DateTimeNow().AddSeconds(timerDuration); }

double RealTimeCountdownTimer::TimeRemaining() const {
  return timerIsInitialized ? std::max(0.0, (endDate - CountedUntil()).TotalSeconds()) : 0;
}

float RealTimeCountdownTimer::CompleteFraction() const {
  // The interpolation below works in whole seconds and has no range when start and end are equal,
  // so a finished run is answered here.
  if (Helper::MathHelper::Approximately(TimeRemaining(), 0)) return 1;
  return TimeHelper::InverseLerpUnixTime(WholeSeconds(startDate), WholeSeconds(endDate), WholeSeconds(CountedUntil()));
}

void RealTimeCountdownTimer::OnTimerRepeatReset() {
  // A cycle without length would make the division below divide by zero.
  if (timerDuration <= 0) return;
  // The next run keeps the phase. Its start comes from whole cycles, so no rounding loses one or counts it twice.
  const TimeSpan cycle = TimeSpan::FromSeconds(timerDuration);
  // The division drops the cycle that is under way. With a cycle of 10 seconds and 34 seconds
  // since the start, 3 cycles are added and the next run starts at second 30, with 6 seconds left.
  const std::int64_t cycles = (DateTimeNow() - startDate).Ticks() / cycle.Ticks();
  completedCycles = engine::TruncateToInt(static_cast<double>(completedCycles + cycles));
  // This reports the new run's time before BaseTimer raises the completion of the old one, which
  // comes once however many cycles have passed.
  ActivateTimer(startDate + TimeSpan::FromTicks(cycles * cycle.Ticks()), cycle, useUtc);
}

void RealTimeCountdownTimer::Describe(engine::TypeOf<RealTimeCountdownTimer>& type) {
  // ActivateTimer is overloaded, and a member pointer can't supply the default of onUtc. The
  // lambda picks the overload in seconds and runs it on UTC.
  type.Base<BaseTimer>()
      .Field("useUtc", &RealTimeCountdownTimer::useUtc)
      .Field("useSecureTime", &RealTimeCountdownTimer::useSecureTime)
      .Operation("ActivateTimer", [](RealTimeCountdownTimer& timer, double seconds) { timer.ActivateTimer(seconds); })
      .Operation("DeactivateTimer", &RealTimeCountdownTimer::DeactivateTimer)
      .Operation("CancelTimer", &RealTimeCountdownTimer::CancelTimer)
      .Operation("ClearCompletedCycles", &RealTimeCountdownTimer::ClearCompletedCycles);
}
static const engine::Registered<RealTimeCountdownTimer> registered;

}  // namespace Zorv::Timing
