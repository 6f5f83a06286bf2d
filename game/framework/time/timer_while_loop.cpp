/*
 * Polls a condition at intervals: each completion of one SetTimer asks again, and either ends the
 * timer or starts it once more.
 */
#include "game/framework/time/timer_while_loop.h"

#include "engine/scene/object.h"

namespace Zorv::Timing::TimerWhileLoop {

SetTimer& Create(std::function<bool()> completeCondition, float checkFrequency, engine::Action<> onComplete,
                 engine::Action<> onLoop, bool keepAcrossScenes, std::string timerName) {
  SetTimer& timer = SetTimer::CreateTimerInScene(std::move(timerName), keepAcrossScenes);
  timer.TimerCompleteAction() += [=, &timer] {
    if (completeCondition()) {
      timer.Owner().Destroy();
      onComplete();
    } else {
      onLoop();
      // Completion leaves the timer inactive, so the next wait has to be started here, once onLoop
      // has returned.
      timer.ActivateTimer(true);
    }
  };
  timer.SetTimerDuration(checkFrequency);
  timer.ActivateTimer(true);
  return timer;
}

}  // namespace Zorv::Timing::TimerWhileLoop
