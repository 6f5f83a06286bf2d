/*
 * Runs an action in a coroutine on the runner, waiting first if the delay is positive; without an
 * action or a runner the call does nothing.
 */
#include "game/adverts/ovaro/ovaro_retry_scheduler.h"

#include "engine/scene/routine.h"

namespace Zorv::Adverts {

static engine::Routine RunAfterDelay(float delaySeconds, engine::Action<> action) {
  if (delaySeconds > 0) co_await engine::RealSeconds{delaySeconds};
  action();
}

void OvaroRetryScheduler::Schedule(float delaySeconds, engine::Action<> action) {
  if (action && runner) runner->StartRoutine(RunAfterDelay(delaySeconds, std::move(action)));
}

}  // namespace Zorv::Adverts
