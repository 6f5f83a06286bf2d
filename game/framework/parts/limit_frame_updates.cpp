/*
 * Counts frames after each update and turns a switch on for one frame in every cycle of
 * inactiveFramesBeforeUpdate. The frame that reaches the limit raises both events and calls the
 * virtual OnEnableFrameUpdate with true; the next frame takes that back with false.
 * LimitComponentUpdateFrames builds on that virtual call to switch its component.
 */
#include "game/framework/parts/limit_frame_updates.h"

#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Zorv::General::Optimisation {

void LimitFrameUpdates::WhenCreated() {
  // So that many limited components don't all take the same frame.
  if (useRandomStartSeed) currentFrameCounter = engine::Random::Range(1, inactiveFramesBeforeUpdate + 1);
}

void LimitFrameUpdates::AfterUpdate() {
  // With a limit of 3, the third frame switches on and resets the counter, and the fourth switches
  // off at count 1. With a limit of 1 or less every frame lands here, so false is never sent.
  if (++currentFrameCounter >= inactiveFramesBeforeUpdate) {
    enableFrameUpdateEvent.Raise(true);
    hitProcessFrameEvent.Raise();
    OnEnableFrameUpdate(true);
    currentFrameCounter = 0;
    justUpdated = true;
  } else if (justUpdated) {
    enableFrameUpdateEvent.Raise(false);
    OnEnableFrameUpdate(false);
    justUpdated = false;
  }
}

void LimitFrameUpdates::Describe(engine::TypeOf<LimitFrameUpdates>& type) {
  type.Base<engine::Component>()
      .Field("hitProcessFrameEvent", &LimitFrameUpdates::hitProcessFrameEvent)
      .Field("enableFrameUpdateEvent", &LimitFrameUpdates::enableFrameUpdateEvent)
      .Field("inactiveFramesBeforeUpdate", &LimitFrameUpdates::inactiveFramesBeforeUpdate)
      .Field("currentFrameCounter", &LimitFrameUpdates::currentFrameCounter)
      .Field("useRandomStartSeed", &LimitFrameUpdates::useRandomStartSeed)
      .Field("justUpdated", &LimitFrameUpdates::justUpdated);
}
static const engine::Registered<LimitFrameUpdates> registered;

void LimitComponentUpdateFrames::Describe(engine::TypeOf<LimitComponentUpdateFrames>& type) {
  type.Base<LimitFrameUpdates>().Field("limitComponent", &LimitComponentUpdateFrames::limitComponent);
}
static const engine::Registered<LimitComponentUpdateFrames> registeredForComponent;

}  // namespace Zorv::General::Optimisation
