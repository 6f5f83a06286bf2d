// Shows how far something has come: as a fill, or as a colour.
#pragma once

#include "engine/math/gradient.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/image.h"

namespace Game::UI {

class ProgressDisplay : public engine::Component {
 public:
  void SetFill(float amount) { fillObject->SetFillAmount(amount); }

  static void Describe(engine::TypeOf<ProgressDisplay>& type);

 private:
  engine::Ref<engine::Image> fillObject;
};

class TimerGradientEvaluator : public engine::Component {
 public:
  // From 0 to 1.
  void Evaluate(float percentage) { onColorEvaluated.Raise(gradient.Evaluate(percentage)); }

  engine::SceneEvent<engine::Color> onColorEvaluated;

  static void Describe(engine::TypeOf<TimerGradientEvaluator>& type);

 private:
  engine::Gradient gradient;
};

}  // namespace Game::UI
