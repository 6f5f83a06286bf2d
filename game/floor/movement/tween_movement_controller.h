// Hops in a straight line, over whatever is in the way.
#pragma once

#include "game/floor/movement/movement_controller.h"

namespace Gameplay {

// A hop that has begun runs to its end, and lands exactly.
class TweenMovementController : public MovementController {
 public:
  engine::RoutineHandle MoveToPosition(engine::Vec3 targetPosition, float tolerance,
                                       engine::Action<> arrivedAtDestinationCallback = {},
                                       engine::Action<float> progressCallback = {}) override;
  void StopMovement() override {}
  void SetPosition(engine::Vec3 worldPosition) override;

  void SetDefaultSpeed(float speed) override { defaultSpeed = speed; }
  void SetSpeedMultiplier(double speedMod) override { speedMultiplier = speedMod; }
  double GetMaxSpeed() const override { return speedMultiplier * defaultSpeed; }
  float GetCurrentSpeed() const override { return currentSpeed; }
  void SetEnabled(bool value) override { Component::SetEnabled(value); }

  static void Describe(engine::TypeOf<TweenMovementController>& type);

 private:
  engine::Routine Hop(engine::Vec3 target, engine::Action<> onArrival, engine::Action<float> onProgress);

  float heightOffsetPerUnit = 0;
  float defaultSpeed = 1;
  double speedMultiplier = 1;
  float currentSpeed = 0;
};

}  // namespace Gameplay
