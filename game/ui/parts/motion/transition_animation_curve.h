// Shows and hides by running a value along a curve, for listeners to make something of.
#pragma once

#include "engine/math/curve.h"
#include "game/ui/transitions/base_transition.h"

namespace Zorv::UI {

// A start goes on from where the last one stands. The component is enabled only while it runs.
class TransitionAnimationCurve : public BaseTransition {
 public:
  float StartTime() const { return transitionCurve.StartTime(); }
  float EndTime() const { return transitionCurve.EndTime(); }
  void UpdateTime(float time);

  engine::Event<float> valueUpdatedAction;

  static void Describe(engine::TypeOf<TransitionAnimationCurve>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;
  void StartTransitionIn(bool instant, engine::Action<> onComplete) override;
  void StartTransitionOut(bool instant, engine::Action<> onComplete) override;
  void RunTo(float time, bool instant, engine::Action<> onComplete);

  engine::Curve transitionCurve = engine::Curve::Linear(0, 0, 1, 1);
  float transitionSpeed = 1;
  float valueMultiplier = 1;
  bool useUnscaledTime = true;
  engine::SceneEvent<float> valueUpdatedEvent;

  float currentCurveTime = 0;
  float targetCurveTime = 0;
  engine::Action<> completeAction;
};

}  // namespace Zorv::UI
