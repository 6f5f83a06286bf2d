// Shows and hides by fading a canvas group.
#pragma once

#include "game/ui/transitions/base_transition.h"

namespace engine {
class CanvasGroup;
}

namespace Zorv::UI {

// On unscaled time. The group takes input from the first moment of a fade in to the last of a fade out.
class TransitionCanvasGroupFade : public BaseTransition {
 public:
  bool IsTransitioning() const;
  void UpdateAlpha(float alpha);
  void MakeInteractable(bool interactable);

  engine::Event<> transitionedFullyInAction;
  engine::Event<> transitionedFullyOutAction;

  static void Describe(engine::TypeOf<TransitionCanvasGroupFade>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;
  void StartTransitionIn(bool instant, engine::Action<> onComplete) override;
  void StartTransitionOut(bool instant, engine::Action<> onComplete) override;
  void FadeTo(float alpha, bool instant, engine::Action<> onComplete);
  void Arrive();

  engine::Ref<engine::CanvasGroup> canvasGroup;
  float transitionSpeed = 3;  // Of the opacity, in a second.

  float targetAlpha = 0;
  engine::Action<> completeAction;
};

}  // namespace Zorv::UI
