#include "game/cavern/digger/cc_digger_motion_listeners.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCDiggerSpeedListener::WhenCreated() {
  movementHandler->MovementStartedEvent() += {this, [this] { onMovementStart.Raise(); }};
  movementHandler->MovementEndedEvent() += {this, [this] { onMovementEnd.Raise(); }};
  movementHandler->currentSpeedUpdatedEvent += {this, &CCDiggerSpeedListener::OnSpeedUpdated};
}

void CCDiggerSpeedListener::OnSpeedUpdated(float speed) {
  const bool isAbove = speed >= targetSpeed;
  if (isAbove == std::exchange(wasAboveTargetSpeed, isAbove)) return;
  (isAbove ? onReachedTargetSpeed : onDroppedTargetSpeed).Raise();
}

void CCDiggerSpeedListener::Describe(TypeOf<CCDiggerSpeedListener>& type) {
  type.Base<Component>()
      .Field("movementHandler", &CCDiggerSpeedListener::movementHandler)
      .Field("onMovementStart", &CCDiggerSpeedListener::onMovementStart)
      .Field("onMovementEnd", &CCDiggerSpeedListener::onMovementEnd)
      .Field("targetSpeed", &CCDiggerSpeedListener::targetSpeed)
      .Field("onReachedTargetSpeed", &CCDiggerSpeedListener::onReachedTargetSpeed)
      .Field("onDroppedTargetSpeed", &CCDiggerSpeedListener::onDroppedTargetSpeed);
}
static const Registered<CCDiggerSpeedListener> registeredSpeed;

void CCDiggerWheelRotationHandler::EachFrame() {
  const float degrees = movementHandler->CurrentSpeed() * rotationSpeedPerMovementSpeedUnit * Time::Delta();
  Owner().Turn(Normalized(axis) * degrees);
}

void CCDiggerWheelRotationHandler::Describe(TypeOf<CCDiggerWheelRotationHandler>& type) {
  type.Base<Component>()
      .Field("movementHandler", &CCDiggerWheelRotationHandler::movementHandler)
      .Field("rotationSpeedPerMovementSpeedUnit", &CCDiggerWheelRotationHandler::rotationSpeedPerMovementSpeedUnit)
      .Field("axis", &CCDiggerWheelRotationHandler::axis);
}
static const Registered<CCDiggerWheelRotationHandler> registeredWheel;

}  // namespace Events::CrystalCavern
