// Keeps looping animators in step, and their parameters across a time in which they are switched off.
#pragma once

#include <map>
#include <string>

#include "engine/animation/animator.h"

namespace Game::UI {

// Plays a looping state at the phase of the game's clock.
class SyncAnimatorClip : public engine::Component {
 public:
  void PlaySynchronized();
  // Only after PlaySynchronized.
  void Resynchronise();
  void StopSync() { hasStarted = false; }

  static void Describe(engine::TypeOf<SyncAnimatorClip>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Animator> animator;  // Else the one on its object.
  std::string animationStateName = "YourLoopingState";
  float clipLength = 1;
  bool syncContinuously = false;
  bool hasStarted = false;
};

struct AnimatorParameterValue {
  engine::AnimatorParameterType type = engine::AnimatorParameterType::Float;
  float floatValue = 0;
  int intValue = 0;
  bool boolValue = false;
};

// Triggers aren't kept.
class AnimatorParameterPreserver : public engine::Component {
 public:
  void CacheParameters();
  void RestoreParameters();

  static void Describe(engine::TypeOf<AnimatorParameterPreserver>& type);

 private:
  void WhenCreated() override;

  engine::Ref<engine::Animator> animator;  // Else the one on its object.
  std::map<std::string, AnimatorParameterValue> parameterCache;
};

// For all that is on at and below its object: the first before it is hidden, the second when it is shown again.
class AnimatorClipResyncRequest : public engine::Component {
 public:
  void CacheAllAnimatorStates();
  void ResynchroniseAnimators();

  static void Describe(engine::TypeOf<AnimatorClipResyncRequest>& type);
};

}  // namespace Game::UI
