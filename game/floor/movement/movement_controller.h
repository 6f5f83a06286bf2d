// How customers, workers and pets get about.
#pragma once

#include "engine/base/action.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

class MovementController : public engine::Component {
 public:
  // How near people come to where they are sent.
  static constexpr float kUsualTolerance = 0.25f;

  // One who is there already arrives inside the call. Progress runs from 0 to 1.
  virtual engine::RoutineHandle MoveToPosition(engine::Vec3 targetPosition, float tolerance,
                                               engine::Action<> arrivedAtDestinationCallback = {},
                                               engine::Action<float> progressCallback = {}) = 0;
  virtual void StopMovement() = 0;
  // Only the heading turns.
  virtual engine::RoutineHandle RotateToFaceTarget(const engine::Object& target, float time);
  virtual void SetPosition(engine::Vec3 worldPosition) = 0;

  virtual void SetDefaultSpeed(float speed) = 0;
  virtual void SetSpeedMultiplier(double speedMod) = 0;
  virtual double GetMaxSpeed() const = 0;
  virtual float GetCurrentSpeed() const = 0;
  // Switched off, its object can be moved by others.
  virtual void SetEnabled(bool value) = 0;

  static void Describe(engine::TypeOf<MovementController>& type);

 protected:
  engine::Routine TurnTowards(engine::Vec3 point, float time);
};
