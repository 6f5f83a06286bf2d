// Colours what shows how far a timer is.
#pragma once

#include "engine/math/gradient.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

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
