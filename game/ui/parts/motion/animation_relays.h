// Small components by which scene events and the calls of clips start other animations.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

// Plays the default clip of the ClipPlayer beside it: now, or once, when its object is next shown.
class QuickAnimationPlay : public engine::Component {
 public:
  void PlayAnimation();
  void PlayAnimationOnEnable() { playOnEnable = true; }

  static void Describe(engine::TypeOf<QuickAnimationPlay>& type);

 private:
  void WhenEnabled() override;

  bool playOnEnable = false;
};

class QuickAnimationEventHandler : public engine::Component {
 public:
  struct AnimationEventData {
    std::string id;
    engine::SceneEvent<> animationEvent;

    static void Describe(engine::TypeOf<AnimationEventData>& type);
  };

  // Raises the first event with that id, if there is one.
  void TriggerEvent(const std::string& id);

  static void Describe(engine::TypeOf<QuickAnimationEventHandler>& type);

 private:
  std::vector<AnimationEventData> animationEvents;
};

// Sets a trigger on one animator after the other.
class TriggerMultipleAnimators : public engine::Component {
 public:
  void TriggerAll() { StartRoutine(TriggerInTurn()); }

  static void Describe(engine::TypeOf<TriggerMultipleAnimators>& type);

 private:
  engine::Routine TriggerInTurn();

  std::vector<engine::Ref<engine::Animator>> animators;
  float delayBetween = 0.1f;
  std::string triggerName = "PlayEffect";
};

// Finds particles by their object's name in any case, or by their place from 1. What it doesn't have is an error.
class AnimParticleHelper : public engine::Component {
 public:
  void PlayParticles(const std::string& particleName);
  void StopParticles(const std::string& particleName);
  void PlayParticlesIndex(int indexInList);
  void StopParticlesIndex(int indexInList);

  static void Describe(engine::TypeOf<AnimParticleHelper>& type);

 private:
  engine::Particles& Named(const std::string& particleName) const;

  std::vector<engine::Ref<engine::Particles>> particles;
};

// Only keeps the two.
class SetAnimatorSpeedFromMovement : public engine::Component {
 public:
  void SetAnimator(engine::Ref<engine::Animator> toUse) { animator = std::move(toUse); }

  static void Describe(engine::TypeOf<SetAnimatorSpeedFromMovement>& type);

 private:
  engine::Ref<engine::Component> movement;
  engine::Ref<engine::Animator> animator;
};

namespace Gameplay::Castle::Extensions {

class AnimationBoolSetter : public engine::Component {
 public:
  void SetValue(bool value);

  static void Describe(engine::TypeOf<AnimationBoolSetter>& type);

 private:
  engine::Ref<engine::Animator> animator;
  std::string targetBool;
};

}  // namespace Gameplay::Castle::Extensions
