// What follows from how fast the machine drives: effects and wheels.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Events::CrystalCavern {

class CCDiggerMovementHandler;

// Lets a scene attach effects to the machine's motion. Start and end are passed on as they come,
// while the crossings of targetSpeed are worked out here.
class CCDiggerSpeedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCDiggerSpeedListener>& type);

 private:
  void WhenCreated() override;
  void OnSpeedUpdated(float speed);

  engine::Ref<CCDiggerMovementHandler> movementHandler;
  engine::SceneEvent<> onMovementStart;
  engine::SceneEvent<> onMovementEnd;
  // In units a second, like the handler's CurrentSpeed.
  float targetSpeed = 1;
  engine::SceneEvent<> onReachedTargetSpeed;
  engine::SceneEvent<> onDroppedTargetSpeed;
  // The side of the last update. It starts below, so a first update at or above the target raises
  // onReachedTargetSpeed.
  bool wasAboveTargetSpeed = false;
};

class CCDiggerWheelRotationHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCDiggerWheelRotationHandler>& type);

 private:
  void EachFrame() override;

  engine::Ref<CCDiggerMovementHandler> movementHandler;
  // Degrees for each unit driven: 100 at speed 3 makes 300 degrees a second.
  float rotationSpeedPerMovementSpeedUnit = 100;
  engine::Vec3 axis{1, 0, 0};
};

}  // namespace Events::CrystalCavern
