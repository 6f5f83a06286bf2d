// A countdown to a date on the device's clock, or on the trusted one: its time passes whether or not the game runs.
#pragma once

#include "engine/time/date_time.h"
#include "game/framework/time/base_timer.h"

namespace Zorv::Timing {

// How a timer on a new object is set up:  StartTimer(end, {.keepAcrossScenes = true, .name = "Boost"})
struct RealTimeTimerOptions {
  bool keepAcrossScenes = false;
  bool useUtc = true;
  std::string name = {};
  bool repeating = false;
  bool useSecureTime = false;
};

class RealTimeCountdownTimer : public BaseTimer {
 public:
  using DateTime = engine::DateTime;
  using TimeSpan = engine::TimeSpan;
  using Options = RealTimeTimerOptions;

  // Secure time is the trusted clock, which the player can't set.
  static DateTime GetDateTimeNow(bool useUtc = true, bool useSecureTime = false);

  // Makes a timer that doesn't run yet.
  static RealTimeCountdownTimer& CreateTimerInScene(const Options& options = {});
  static RealTimeCountdownTimer& StartTimer(DateTime startDate, DateTime endDate, const Options& options = {});
  static RealTimeCountdownTimer& StartTimer(DateTime endDate, const Options& options = {});
  static RealTimeCountdownTimer& StartTimer(DateTime startDate, TimeSpan timeSpanUntilComplete,
                                            const Options& options = {});
  static RealTimeCountdownTimer& StartTimer(TimeSpan timeSpanUntilComplete, const Options& options = {});

  // Without a start they start now. An end that has passed completes the timer inside the call.
  using BaseTimer::ActivateTimer;
  void ActivateTimer(DateTime start, DateTime end, bool onUtc = true);
  void ActivateTimer(DateTime endTime, bool onUtc = true);
  void ActivateTimer(DateTime start, TimeSpan timeSpanUntilComplete, bool onUtc = true);
  void ActivateTimer(TimeSpan timeSpanUntilComplete, bool onUtc = true);
  void ActivateTimer(DateTime start, double durationSeconds, bool onUtc = true);
  void ActivateTimer(double durationSeconds, bool onUtc = true);
  // Runs it between the dates that it has.
  void InitializeTimer();
  void DeactivateTimer();
  // Ends the run without a completion.
  void CancelTimer();
  // While it stands still it keeps the time that it has left. Starting it anew ends that.
  void SetStandsStill(bool value);
  bool StandsStill() const { return standsStill; }
  // The end moves to a full duration from now; the start stays.
  void ResetTimer() override;

  double TimeRemaining() const override;
  float GetTimerDuration() const override { return timerDuration; }
  float CompleteFraction() const override;
  DateTime DateTimeNow() const { return GetDateTimeNow(useUtc, useSecureTime); }

  DateTime StartDate() const { return startDate; }
  void SetStartDate(DateTime value) { startDate = value; }
  DateTime EndDate() const { return endDate; }
  void SetEndDate(DateTime value) { endDate = value; }
  // Of a repeating timer; those that passed while the game was closed count too.
  int CompletedCycles() const { return completedCycles; }
  void ClearCompletedCycles() { completedCycles = 0; }

  static void Describe(engine::TypeOf<RealTimeCountdownTimer>& type);

 private:
  void OnTimerRepeatReset() override;
  bool HasRun() const override { return timerIsInitialized; }
  DateTime CountedUntil() const { return standsStill ? startDate : DateTimeNow(); }

  DateTime endDate;
  float timerDuration = 0;
  bool timerIsInitialized = false;
  bool standsStill = false;
  int completedCycles = 0;
  bool useUtc = false;
  bool useSecureTime = false;
  DateTime startDate;
};

}  // namespace Zorv::Timing
