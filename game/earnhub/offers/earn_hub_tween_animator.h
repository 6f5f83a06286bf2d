// Lets a panel of the hub drop in with a bounce, and fall out again.
#pragma once

#include "engine/animation/tween.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Zorv::EarningHub::UI {

class EarnHubTweenAnimator : public engine::Component {
 public:
  // Each begins where the other ends.
  void PlayInTween();
  void PlayOutTween();

  engine::Event<> InTweenCompletedAction;
  engine::Event<> OutTweenCompletedAction;

  static void Describe(engine::TypeOf<EarnHubTweenAnimator>& type);

 private:
  void GenerateInTween();
  void GenerateOutTween();
  void SetOpen(bool isOpen);
  engine::TweenStep MoveTo(float y, float seconds) const;

  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::UiRect> target;
  float startYPosition = 0;   // Hidden.
  float targetYPosition = 0;  // Shown.
  // How far the bounces go beyond that, one after the other.
  float bounceA = 80;
  float bounceB = -50;
  float bounceC = 10;
  float bounceD = -10;
  float speedMulti = 2;

  engine::Tween inSequence;
  engine::Tween outSequence;
  bool hasInSequence = false;
  bool hasOutSequence = false;
};

}  // namespace Zorv::EarningHub::UI
