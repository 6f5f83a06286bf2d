/*
 * Ties an idle-time handler to the life of a component: starting creates it, and destruction
 * stores a leaving before ending it. A later component with the same variant finds that leaving in
 * the save.
 */
#include "game/save/timers/idle_time_handler_component.h"

#include "engine/types/describe.h"

namespace Zorv::Timing {

void IdleTimeHandlerComponent::WhenStarted() {
  // Without a delay the event is raised during emplace, so listeners must have subscribed before,
  // and RecordIdleTime still does nothing then.
  idleTimeHandler.emplace(processOptions, saveVariant,
                          [this](int secondsAway) { idleDetectedEvent.Raise(secondsAway); });
}

void IdleTimeHandlerComponent::WhenDestroyed() {
  RecordIdleTime();
  if (idleTimeHandler) idleTimeHandler->DestroyHandler();
}

void IdleTimeHandlerComponent::RecordIdleTime() {
  if (idleTimeHandler) idleTimeHandler->BeginIdle();
}

void IdleTimeHandlerComponent::Describe(engine::TypeOf<IdleTimeHandlerComponent>& type) {
  type.Base<engine::Component>()
      .Field("processOptions", &IdleTimeHandlerComponent::processOptions)
      .Field("saveVariant", &IdleTimeHandlerComponent::saveVariant)
      .Field("idleDetectedEvent", &IdleTimeHandlerComponent::idleDetectedEvent)
      .Operation("RecordIdleTime", &IdleTimeHandlerComponent::RecordIdleTime);
}
static const engine::Registered<IdleTimeHandlerComponent> registered;

}  // namespace Zorv::Timing
