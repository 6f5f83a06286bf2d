// The cover over something that the player has paid for but not yet opened.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/localisation/formats/timer_display.h"

namespace Gameplay {

// Locked while its timer runs, then waiting for a tap, then revealed. The scene says what each step shows.
class HiderObject : public engine::Component {
 public:
  // Those that have started, in any scene.
  static const std::vector<HiderObject*>& All();
  // While a lesson shows the player how to open them, nobody else does.
  static void LeaveToPlayer(bool value);
  static bool AreLeftToPlayer();

  bool Locked() const { return locked; }
  bool Revealed() const { return revealed; }
  Zorv::Timing::TimerDisplay* TimerDisplay() const { return timerDisplay.Get(); }

  void Unlock();
  void Reveal(bool withClickEffects);
  // Shows that process timer, if it runs, and answers a tap while locked with the offer to skip it.
  void FollowUnlockTimer(const std::string& timerId);
  // Whoever pays to skip that timer is spared the tap.
  void RevealWhenSkipped(const std::string& timerId);

  engine::SceneEvent<> onReveal;
  engine::SceneEvent<> onClick;
  engine::SceneEvent<> onUnlock;
  engine::SceneEvent<float> OnUnlockProgressChanged;
  engine::SceneEvent<> OnLockedClick;
  static inline engine::StaticEvent<> OnHiderRevealed;

  static void Describe(engine::TypeOf<HiderObject>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;

  void OnTapped();
  void ShowSecondsRemaining(double seconds);
  void RequestSkip() const;

  engine::Ref<Zorv::Timing::TimerDisplay> timerDisplay;
  bool locked = true;
  bool revealed = false;
  std::string unlockTimerId;
};

}  // namespace Gameplay
