/*
 * Drives a countdown timer through the stages of a run and asks for the run's end when it reaches
 * zero. The tank is filled before the first move, starts to drain when play begins, and stands
 * still during a pause. A resume after the end fills it again, while a resume from a pause goes on
 * with what was left. The display is refreshed by the timer's own updates and after each change
 * made here.
 */
#include "game/cavern/run/cc_gameplay_handler_timer.h"

#include "engine/math/scalar.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/formats/timer_display.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCGameplayHandlerTimer::WhenCreated() {
  gameplayTimer->SecondsRemainingUpdatedAction() += {this, &CCGameplayHandlerTimer::RefreshDisplay};
  gameplayTimer->TimerCompleteAction() += {this, &CCGameplayHandlerTimer::OnTimerComplete};
}

void CCGameplayHandlerTimer::IncrementTimeRemaining(float seconds) {
  const double room = gameplayTimer->GetTimerDuration() - gameplayTimer->TimeRemaining();
  // With a limit of 30 and 25 left there is room for 5, so a gain of 10 adds 5. A loss of 10 is
  // below the room and passes unchanged.
  gameplayTimer->IncrementRemainingTime(Min(seconds, static_cast<float>(room)));
  RefreshDisplay();
}

void CCGameplayHandlerTimer::SetTimeLimit(double seconds) {
  timeLimit = seconds;
  Refill();
}

void CCGameplayHandlerTimer::PauseTimer(bool pause) {
  gameplayTimer->SetIsPaused(pause);
  // Remembered because OnGameplayResume would otherwise set the timer going again after a pause of
  // the run.
  temporaryPauseActive = pause;
}

float CCGameplayHandlerTimer::FractionRemaining() const { return 1 - gameplayTimer->CompleteFraction(); }

void CCGameplayHandlerTimer::OnEnterPreGameplay() { Refill(); }

void CCGameplayHandlerTimer::OnEnterGameplay() {
  didRunOutOfTime = false;
  gameplayTimer->SetIsPaused(false);
  gameplayTimer->ResetTimer();
  gameplayTimer->ActivateTimer(true);
}

void CCGameplayHandlerTimer::OnTimerComplete() {
  // Set before the request, so that handlers told of the end can already ask CalledComplete.
  didRunOutOfTime = true;
  requestGameplayComplete.Raise();
}

void CCGameplayHandlerTimer::OnGameplayPause() { gameplayTimer->SetIsPaused(true); }

void CCGameplayHandlerTimer::OnGameplayComplete() {
  if (gameplayTimer->TimerIsActive()) gameplayTimer->SetIsPaused(true);
}

// Whoever goes on after the end has paid for a full tank.
void CCGameplayHandlerTimer::OnGameplayResume(CCGameplayStage resumedFrom) {
  gameplayTimer->SetIsPaused(temporaryPauseActive);
  // A plain pause ends here and keeps the time that was left.
  if (resumedFrom != CCGameplayStage::Concluded) return;
  // Activated before the time is set, since only a running timer takes a change.
  gameplayTimer->ActivateTimer(true);
  gameplayTimer->SetTimeRemaining(timeLimit);
  gameplayTimer->SetIsPaused(false);
  RefreshDisplay();
  didRunOutOfTime = false;
}

void CCGameplayHandlerTimer::Refill() {
  // The duration goes first, so that the reset fills the tank to the new limit and not the old
  // one.
  gameplayTimer->SetTimerDuration(static_cast<float>(timeLimit));
  gameplayTimer->ResetTimer();
  RefreshDisplay();
}

void CCGameplayHandlerTimer::RefreshDisplay() const {
  if (timerDisplay) timerDisplay->UpdateDisplay(gameplayTimer->SecondsRemaining());
}

void CCGameplayHandlerTimer::Describe(TypeOf<CCGameplayHandlerTimer>& type) {
  type.Base<CCGameplayHandler>()
      .Field("timerDisplay", &CCGameplayHandlerTimer::timerDisplay)
      .Field("gameplayTimer", &CCGameplayHandlerTimer::gameplayTimer)
      .Field("timeLimit", &CCGameplayHandlerTimer::timeLimit);
}
static const Registered<CCGameplayHandlerTimer> registered;

}  // namespace Events::CrystalCavern
