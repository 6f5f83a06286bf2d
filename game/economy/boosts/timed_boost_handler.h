// A boost that runs for a time on the wall clock, once the stage earns something.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Scene;
}

namespace Zorv::Timing {
class RealTimeCountdownTimer;
}

namespace Gameplay::Economy {

// It only keeps the time, also while the game is closed; the effect is the business of whoever listens. Until the
// first station of a mine's stage stands, the time of every boost stands still: there is nothing to boost. A running
// boost expires when its scene goes, and is activated again by the next scene's handler with the same id. What is won
// away from the mine begins there.
class TimedBoostHandler : public engine::Component {
 public:
  // Starts it, or makes it longer as far as the cap.
  void ActivateBoost();
  // The same for that many seconds, without OnActivateBoost.
  void ActivateBoost(int overrideDuration);
  // Only announces the end: the timer goes on.
  void EndBoost() const { onBoostExpired.Raise(boostValue); }

  void SetBoostDuration(float seconds) { boostDuration = seconds; }
  // A factor on every activation.
  void SetDurationMultiplier(float multiplier);
  float GetDuration() const { return boostDuration * durationMultiplier; }

  const std::string& BoostID() const { return boostID; }
  float BoostValue() const { return boostValue; }
  float BoostCap() const { return boostCap; }
  int CachedSecondsRemaining() const { return cachedSecondsRemaining; }

  engine::Event<int> OnSecondsRemainingUpdated;
  engine::Event<> DurationMultiplierChanged;
  // With the boost's id.
  static inline engine::StaticEvent<std::string> OnActivateBoost;

  // Both with the boost's value.
  engine::SceneEvent<float> onBoostActivated;
  engine::SceneEvent<float> onBoostExpired;

  static void Describe(engine::TypeOf<TimedBoostHandler>& type);

 private:
  using Timer = Zorv::Timing::RealTimeCountdownTimer;

  void WhenStarted() override;
  bool IsAwayFromMine() const;
  void BeginWhatWaited();
  void RefreshTimerState();
  void Hold(Timer& timer);
  void Run(float seconds);
  void OnFocusChanged(bool hasFocus);
  void OnPreUnloadScene(const engine::Scene& scene);
  void ForwardFraction(float fraction) const { onFractionCompleteUpdated.Raise(fraction); }
  void ForwardSeconds(int seconds);
  std::string TimerKey() const;

  engine::Ref<Timer> boostTimer;
  std::string boostID;
  float boostValue = 0;
  float boostDuration = 0;
  float boostCap = 3600;
  bool waitsForMine = false;     // It stands where no boost has an effect.
  bool showTimerEvents = false;  // For tools.
  engine::SceneEvent<int> onSecondsRemainingUpdated;
  engine::SceneEvent<float> onFractionCompleteUpdated;
  int cachedSecondsRemaining = 0;
  float durationMultiplier = 1;
};

}  // namespace Gameplay::Economy
