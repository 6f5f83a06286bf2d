// Stops and resumes the game's world; what runs on unscaled time goes on.
#pragma once

namespace Game::UI {

class PauseGameplayManager {
 public:
  static void Pause(bool pause);
  // Slows to a halt, or comes up to speed.
  static void PauseWithTransition(bool pause);
  // A transition under way goes on from there.
  static void ApplyTimescale(float scale);

  static bool IsTransitioningTime();
  static float TargetTimeScale();
  // How far the time scale moves in a real second.
  static float PauseTransitionSpeed();
  static void SetPauseTransitionSpeed(float speed);

  static void Initialize();
};

}  // namespace Game::UI
