// What follows from how fast the machine drives: effects and wheels.
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"

namespace Events::CrystalCavern {

using namespace engine;

// Passes the machine's start and stop on as scene events, and adds two more for crossing a chosen
// speed. The movement handler must be assigned before WhenCreated, which subscribes to it.
class CCDiggerSpeedListener : public Component {
 public:
  static void Describe(TypeOf<CCDiggerSpeedListener>& type) {
    type.Base<Component>()
        .Field("movementHandler", &CCDiggerSpeedListener::movementHandler)
        .Field("onMovementStart", &CCDiggerSpeedListener::onMovementStart)
        .Field("onMovementEnd", &CCDiggerSpeedListener::onMovementEnd)
        .Field("targetSpeed", &CCDiggerSpeedListener::targetSpeed)
        .Field("onReachedTargetSpeed", &CCDiggerSpeedListener::onReachedTargetSpeed)
        .Field("onDroppedTargetSpeed", &CCDiggerSpeedListener::onDroppedTargetSpeed);
  }

 private:
  void WhenCreated() override {
    movementHandler->MovementStartedEvent() += {this, [this] { onMovementStart.Raise(); }};
    movementHandler->MovementEndedEvent() += {this, [this] { onMovementEnd.Raise(); }};
    movementHandler->currentSpeedUpdatedEvent += {this, &CCDiggerSpeedListener::OnSpeedUpdated};
  }
  void OnSpeedUpdated(float speed) {
    // Reaching the target exactly counts as above it.
    const bool isAbove = speed >= targetSpeed;
    // Stores the new side and goes on only if it differs from the old one, so a steady speed
    // raises nothing. With a target of 1, the speeds 0.5, 1.2, 1.5 and 0.8 raise reached at 1.2
    // and dropped at 0.8.
    if (isAbove == std::exchange(wasAboveTargetSpeed, isAbove)) return;
    (isAbove ? onReachedTargetSpeed : onDroppedTargetSpeed).Raise();
  }

  Ref<CCDiggerMovementHandler> movementHandler;
  SceneEvent<> onMovementStart;
  SceneEvent<> onMovementEnd;
  float targetSpeed = 1;
  SceneEvent<> onReachedTargetSpeed;
  SceneEvent<> onDroppedTargetSpeed;
  bool wasAboveTargetSpeed = false;
};
static const Registered<CCDiggerSpeedListener> registeredSpeed;

// Asks for the speed in each frame instead of listening for events, so the wheels stand still as
// soon as the handler's Rest has set it to 0.
class CCDiggerWheelRotationHandler : public Component {
 public:
  static void Describe(TypeOf<CCDiggerWheelRotationHandler>& type) {
    type.Base<Component>()
        .Field("movementHandler", &CCDiggerWheelRotationHandler::movementHandler)
        .Field("rotationSpeedPerMovementSpeedUnit", &CCDiggerWheelRotationHandler::rotationSpeedPerMovementSpeedUnit)
        .Field("axis", &CCDiggerWheelRotationHandler::axis);
  }

 private:
  void EachFrame() override {
    // Scaled by the frame's length to be independent of the frame rate: speed 3 at 100 degrees a
    // unit turns 6 degrees in a frame of 0.02 seconds.
    const float degrees = movementHandler->CurrentSpeed() * rotationSpeedPerMovementSpeedUnit * Time::Delta();
    // Normalising leaves only the axis's direction to matter; a longer one doesn't spin the wheel
    // faster.
    Owner().Turn(Normalized(axis) * degrees);
  }

  Ref<CCDiggerMovementHandler> movementHandler;
  float rotationSpeedPerMovementSpeedUnit = 100;
  Vec3 axis{1, 0, 0};
};
static const Registered<CCDiggerWheelRotationHandler> registeredWheel;

}  // namespace Events::CrystalCavern
