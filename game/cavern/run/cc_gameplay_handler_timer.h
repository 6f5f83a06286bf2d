// The run's time, which is the fuel in the machine's tank.
#pragma once

#include "game/cavern/run/cc_gameplay_handler.h"

namespace Zorv::Timing {
class SetTimer;
class TimerDisplay;
}  // namespace Zorv::Timing

namespace Events::CrystalCavern {

class CCGameplayHandlerTimer : public CCGameplayHandler {
 public:
  // Takes time away when it is negative. The tank never holds more than its limit, and none but a running timer
  // changes.
  void IncrementTimeRemaining(float seconds);
  // Starts over with a full tank of that size.
  void SetTimeLimit(double seconds);
  double TimeLimit() const { return timeLimit; }
  // Outlasts a pause of the run.
  void PauseTimer(bool pause);
  // The share of the tank that is left.
  float FractionRemaining() const;
  // Whether the run ended because the time was up.
  bool CalledComplete() const { return didRunOutOfTime; }

  void OnEnterPreGameplay() override;
  void OnEnterGameplay() override;
  void OnGameplayPause() override;
  void OnGameplayResume(CCGameplayStage resumedFrom) override;
  void OnGameplayComplete() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerTimer>& type);

 private:
  void WhenCreated() override;
  void Refill();
  void OnTimerComplete();
  void RefreshDisplay() const;

  bool temporaryPauseActive = false;
  bool didRunOutOfTime = false;
  engine::Ref<Zorv::Timing::TimerDisplay> timerDisplay;
  engine::Ref<Zorv::Timing::SetTimer> gameplayTimer;
  double timeLimit = 30;
};

}  // namespace Events::CrystalCavern
