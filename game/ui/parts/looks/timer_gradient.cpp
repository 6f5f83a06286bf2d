/*
 * Turns how far a timer has come into a colour of the gradient and raises it as an event, so that
 * scene listeners do the colouring.
 */
#include "game/ui/parts/looks/timer_gradient.h"

#include "engine/types/describe.h"

namespace Game::UI {

void TimerGradientEvaluator::Describe(engine::TypeOf<TimerGradientEvaluator>& type) {
  type.Base<engine::Component>()
      .Field("gradient", &TimerGradientEvaluator::gradient)
      .Field("onColorEvaluated", &TimerGradientEvaluator::onColorEvaluated)
      .Operation("Evaluate", &TimerGradientEvaluator::Evaluate);
}
static const engine::Registered<TimerGradientEvaluator> timerGradientEvaluator;

}  // namespace Game::UI
