// Shows by playing a clip, and hides by playing it backwards or by playing a second one.
#pragma once

#include <memory>

#include "game/ui/transitions/base_transition.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace Zorv::UI {

// It poses the clip by hand, so a clip's calls are not made.
class TransitionAnimationForwardBackward : public BaseTransition {
 public:
  engine::Event<> animationReachedEndAction;
  engine::Event<> transitionRequestedAction;

  static void Describe(engine::TypeOf<TransitionAnimationForwardBackward>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;
  void StartTransitionIn(bool instant, engine::Action<> onComplete) override;
  void StartTransitionOut(bool instant, engine::Action<> onComplete) override;

  void Initialize();
  void Play(const std::shared_ptr<engine::Clip>& clip, bool backwards, bool instant, engine::Action<> onComplete);
  void Pose(float seconds);

  bool manuallyAssignAnimationComponent = false;  // Or else it is the one on its own object.
  engine::Ref<engine::ClipPlayer> animationComponent;
  std::shared_ptr<engine::Clip> animationClip;  // None is the player's default clip.
  bool useSeparateOutAnimation = false;
  std::shared_ptr<engine::Clip> outAnimationClip;
  bool useUnscaledTime = true;

  bool isInitialized = false;
  bool isTransitioning = false;
  float currentAnimationTime = 0;
  float targetAnimationTime = 0;
  engine::Action<> completeAction;
};

}  // namespace Zorv::UI
