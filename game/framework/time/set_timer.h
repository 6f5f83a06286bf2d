// A countdown of frames: its time passes only while the game runs.
#pragma once

#include "game/framework/time/base_timer.h"

namespace Zorv::Timing {

// Activating it half way resumes it; after its end, or after a deactivation, it begins a full run.
class SetTimer : public BaseTimer {
 public:
  // On a new object, not yet running.
  static SetTimer& CreateTimerInScene(std::string name = {}, bool keepAcrossScenes = false,
                                      bool useUnscaledTime = true);
  // Unless it repeats, its object is destroyed when it completes.
  static SetTimer& StartTimer(float duration, engine::Action<> onComplete, bool repeating = false,
                              std::string objectName = {}, bool keepAcrossScenes = false, bool useUnscaledTime = true);

  double TimeRemaining() const override { return timeRemaining; }
  float GetTimerDuration() const override { return timerDuration; }
  float GetTimeElapsed() const { return timerDuration - timeRemaining; }
  void SetTimerDuration(float seconds) { timerDuration = seconds; }
  // More than the duration lengthens that too.
  void SetTimeRemaining(double seconds);
  // Only while it is active.
  void IncrementRemainingTime(float seconds);
  // Back to the full duration, running or not.
  void ResetTimer() override { timeRemaining = timerDuration; }

  void SetToUseUnscaledTime(bool value) { useUnscaledTime = value; }
  float DeltaTimeMultiplier() const { return deltaTimeMultiplier; }
  void SetDeltaTimeMultiplier(float value) { deltaTimeMultiplier = value; }

  static void Describe(engine::TypeOf<SetTimer>& type);

 protected:
  void Initialize() override;
  void WhenStarted() override;
  void UpdateTimer() override;

 private:
  void WhenEnabled() override;
  void WhenFocusChanged(bool hasFocus) override;
  void OnActivateTimer(bool activate) override;
  void OnTimerRepeatReset() override;
  bool HasRun() const override { return TimerIsInitialized(); }

  float timerDuration = 0;
  float timeRemaining = 0;
  bool resetAndActivateOnEnable = false;
  bool useUnscaledTime = false;
  bool hasActivateBeenCalled = false;
  bool activateTimerOnStart = false;
  bool isAppResumingFromBackground = false;
  float deltaTimeMultiplier = 1;
};

}  // namespace Zorv::Timing
