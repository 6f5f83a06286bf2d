// What every countdown shares: it reports its time while it runs, completes once a run, and may start itself again.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Timing {

class BaseTimer : public engine::Component {
 public:
  // Activating also reports the time at once.
  void ActivateTimer(bool activate);
  virtual void ResetTimer() = 0;

  // In seconds.
  virtual double TimeRemaining() const = 0;
  virtual float GetTimerDuration() const = 0;
  // Rounded up.
  int SecondsRemaining() const;
  // From 0 at the start to 1 at the end.
  virtual float CompleteFraction() const;
  bool IsComplete() const;
  // Whether it has a duration; without one no frame moves it.
  bool TimerIsInitialized() const;

  bool TimerIsActive() const { return timerIsActive; }
  void SetTimerIsActive(bool value) { timerIsActive = value; }
  bool RepeatTimerOnComplete() const { return repeatTimerOnComplete; }
  void SetRepeatTimerOnComplete(bool value) { repeatTimerOnComplete = value; }
  bool IsPaused() const { return isPaused; }
  void SetIsPaused(bool value) { isPaused = value; }
  const std::string& Description() const { return description; }
  void SetDescription(std::string value) { description = std::move(value); }

  // A repeating timer has already started again.
  engine::Event<>& TimerCompleteAction() { return timerCompleteAction; }
  engine::Event<int>& SecondsRemainingUpdatedAction() { return secondsRemainingUpdatedAction; }

  static void Describe(engine::TypeOf<BaseTimer>& type);

  engine::SceneEvent<> timerCompleteEvent;
  engine::SceneEvent<int> secondsRemainingUpdatedEvent;
  // These two come in every frame in which it runs.
  engine::SceneEvent<float> fractionCompleteUpdatedEvent;
  engine::SceneEvent<double> timeUpdatedEvent;

 protected:
  virtual void Initialize() {}
  virtual void OnActivateTimer(bool /*activate*/) {}
  virtual void UpdateTimer() {}
  virtual void OnTimerComplete() {}
  virtual void OnTimerRepeatReset() = 0;
  // False while there is no run whose end could be announced.
  virtual bool HasRun() const = 0;

  void Refresh();

 private:
  void WhenCreated() override { Initialize(); }
  void EachFrame() override;
  void CheckForCompletion();

  std::string description;
  engine::Event<> timerCompleteAction;
  engine::Event<int> secondsRemainingUpdatedAction;
  int lastBroadcastSecondsRemainingValue = 0;
  bool timerIsActive = false;
  bool repeatTimerOnComplete = false;
  bool canCallTimerComplete = true;
  bool isPaused = false;
};

}  // namespace Zorv::Timing
