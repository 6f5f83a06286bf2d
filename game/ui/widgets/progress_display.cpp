#include "game/ui/widgets/progress_display.h"

#include "engine/types/describe.h"

namespace Game::UI {

void ProgressDisplay::Describe(engine::TypeOf<ProgressDisplay>& type) {
  type.Base<engine::Component>()
      .Field("fillObject", &ProgressDisplay::fillObject)
      .Operation("SetFill", &ProgressDisplay::SetFill);
}
static const engine::Registered<ProgressDisplay> progressDisplay;

void TimerGradientEvaluator::Describe(engine::TypeOf<TimerGradientEvaluator>& type) {
  type.Base<engine::Component>()
      .Field("gradient", &TimerGradientEvaluator::gradient)
      .Field("onColorEvaluated", &TimerGradientEvaluator::onColorEvaluated)
      .Operation("Evaluate", &TimerGradientEvaluator::Evaluate);
}
static const engine::Registered<TimerGradientEvaluator> timerGradientEvaluator;

}  // namespace Game::UI
